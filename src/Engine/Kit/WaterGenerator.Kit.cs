namespace Engine;

public sealed partial class WaterGenerator
{
    /// <summary>The depth of this water at each height of the terrain, [x, y]; negative on land.</summary>
    public float[,] GenerateDensities(TerrainData terrainData) => DepthsOver(terrainData, waterHeight);
}
