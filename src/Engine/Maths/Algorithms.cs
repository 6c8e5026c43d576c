namespace Engine;

public static class Algorithms
{
    /// <summary>
    /// Numbers the connected regions of a grid from 1 on, in the order in which they are met row by row. Cells that fail the
    /// predicate are 0. Cells touch along their edges, on demand also at their corners.
    /// </summary>
    public static int[,] GenerateConnectivityArray<T>(T[,] source, Func<T, bool> predicate, out int cellIdCount, bool includeDiagonals = false)
    {
        int sizeX = source.GetLength(0), sizeY = source.GetLength(1);
        var ids = new int[sizeX, sizeY];
        cellIdCount = 0;
        var next = new Stack<Vector2Int>();
        for (int y = 0; y < sizeY; y++)
            for (int x = 0; x < sizeX; x++)
                if (ids[x, y] == 0 && predicate(source[x, y])) Fill(source, ids, predicate, new(x, y), ++cellIdCount, includeDiagonals, next);
        return ids;
    }

    /// <summary>Gives the cell, and all that hang together with it and have no number yet, this one.</summary>
    public static void DepthFirstSearch<T>(T[,] source, int[,] cellIds, Func<T, bool> predicate, Vector2Int position, int cellId, bool includeDiagonals) =>
        Fill(source, cellIds, predicate, position, cellId, includeDiagonals, []);

    /// <summary>One region may fill the whole grid, so the cells still to look at wait in a list of their own.</summary>
    static void Fill<T>(T[,] source, int[,] ids, Func<T, bool> predicate, Vector2Int start, int id, bool includeDiagonals, Stack<Vector2Int> next)
    {
        ReadOnlySpan<Vector2Int> directions = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1), new(1, 1), new(-1, 1), new(-1, -1), new(1, -1)];
        if (!includeDiagonals) directions = directions[..4];

        ids.SetValue(id, start);
        next.Push(start);
        while (next.TryPop(out var cell))
            foreach (var direction in directions)
            {
                var neighbour = cell + direction;
                if (!ids.TryGetValue(neighbour, out int known) || known != 0 || !predicate(source.GetValue(neighbour))) continue;

                ids.SetValue(id, neighbour);
                next.Push(neighbour);
            }
    }
}
