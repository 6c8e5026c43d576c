namespace Engine;

public partial class TerrainTextureUpdater
{
    /// <summary>True if it paints again whenever the trees have changed.</summary>
    public bool autoRegenerate;
    public bool autoNormalize;

    /// <summary>If false, earlier paint remains where no rule applies any more.</summary>
    public bool autoClear;

    public void Normalize() => terrain.data.NormalizeAlphaMaps();

    partial void BeforePainting()
    {
        if (autoClear) alphamaps = new float[0, 0, 0];
    }

    partial void AfterPainting()
    {
        if (autoNormalize) Normalize();
    }

    partial void Follow() => HearWhileOn(terrain.Changed, changes =>
    {
        if (autoRegenerate && changes.HasFlag(TerrainChanges.Trees)) Regenerate();
    });

    /// <summary>Creates an empty rule for each layer of the terrain.</summary>
    public void PopulateFromTerrain() => textureParameters = [.. terrain.data.Layers.Select(layer => new TerrainAutoTextureParameters(layer))];

    /// <summary>Clears the weights for the next painting. The terrain itself changes only then.</summary>
    public void Clear() => Array.Clear(alphamaps);
}
