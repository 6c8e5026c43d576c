namespace Engine;

/// <summary>Access to the whole maps of a terrain, for tools. They are the terrain's own data, not copies.</summary>
public static partial class TerrainExtensions
{
    /// <summary>Copies weights into the terrain, starting at a cell.</summary>
    public static void ApplyAlphaMapsWithUndo(this TerrainData terrain, float[,,] alphamaps, int xBase, int yBase)
    {
        var weights = terrain.Weights;
        for (int row = 0; row < alphamaps.GetLength(0); row++)
            for (int column = 0; column < alphamaps.GetLength(1); column++)
                for (int layer = 0; layer < alphamaps.GetLength(2); layer++)
                    weights[yBase + row, xBase + column, layer] = alphamaps[row, column, layer];
    }
}
