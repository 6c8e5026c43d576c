namespace Engine;

public partial class TerrainTextureUpdater
{
    /// <summary>Creates an empty rule for each layer of the terrain.</summary>
    public void PopulateFromTerrain() => textureParameters = [.. terrain.data.Layers.Select(layer => new TerrainAutoTextureParameters(layer))];

    /// <summary>Clears the weights for the next painting. The terrain itself changes only then.</summary>
    public void Clear() => Array.Clear(alphamaps);
}
