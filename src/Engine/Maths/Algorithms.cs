namespace Engine;

public static partial class Algorithms
{
    /// <summary>
    /// Numbers the connected regions of a grid, starting from 1, in the order in which they are found row by row. Cells that fail the
    /// predicate are 0. Diagonal neighbours count only with includeDiagonals.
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

    /// <summary>Uses a stack instead of recursion, because one region may fill the whole grid.</summary>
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
