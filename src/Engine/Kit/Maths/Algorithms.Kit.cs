namespace Engine;

public static partial class Algorithms
{
    /// <summary>Gives a number to the cell and to all cells that are connected to it and have none yet.</summary>
    public static void DepthFirstSearch<T>(T[,] source, int[,] cellIds, Func<T, bool> predicate, Vector2Int position, int cellId, bool includeDiagonals) =>
        Fill(source, cellIds, predicate, position, cellId, includeDiagonals, []);
}
