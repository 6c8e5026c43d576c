/*
 * Duplicates terrain data so that painting or reshaping the copy leaves the maps of the source as
 * they are.
 */
namespace Engine;

public static class TerrainDataExtensions
{
    /// <summary>Copies the maps and trees. The types of paint, plants and trees are shared.</summary>
    public static TerrainData Clone(this TerrainData terrainData)
    {
        var copy = new TerrainData
        {
            Size = terrainData.Size, Heights = (float[,])terrainData.Heights.Clone(),
            Weights = (float[,,])terrainData.Weights.Clone()
        };
        copy.Layers.AddRange(terrainData.Layers);
        // Each layer needs a new object with its own Counts; adding the layer itself would make
        // both terrains share one map of plants.
        copy.Details.AddRange(terrainData.Details.Select(layer => new DetailLayer { Prototype = layer.Prototype, Counts = (byte[,])layer.Counts.Clone() }));
        copy.TreePrototypes.AddRange(terrainData.TreePrototypes);
        copy.Trees.AddRange(terrainData.Trees);
        return copy;
    }
}
