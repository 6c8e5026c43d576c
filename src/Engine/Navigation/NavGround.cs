using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The terrain of a map, if there is one.</summary>
sealed record NavGround(TerrainData Data, Vector3 Corner)
{
    static readonly float steepest = MathF.Tan(NavMap.SteepestSlope);

    public float HeightAt(float x, float z) =>
        Corner.Y + Data.HeightAt((x - Corner.X) / Data.Size.X, (z - Corner.Z) / Data.Size.Z);

    /// <summary>Sets a bit for each cell of a tile whose ground is not too steep.</summary>
    public void FindGentle(float left, float near, ulong[] rows)
    {
        var scale = Data.Scale;
        float most = steepest * scale.X / scale.Y, ratio = scale.X / scale.Z;
        most *= most;
        Find(left, near, rows, (a, b, c, d) =>
        {
            float lowX = b - a, highX = d - c, leftZ = (c - a) * ratio, rightZ = (d - b) * ratio;
            return lowX * lowX + leftZ * leftZ <= most && highX * highX + rightZ * rightZ <= most
                   && lowX * lowX + rightZ * rightZ <= most && highX * highX + leftZ * leftZ <= most;
        });
    }

    /// <summary>Sets a bit for each cell of a tile whose ground may be between two heights.</summary>
    public void FindBetween(float left, float near, float bottom, float top, ulong[] rows)
    {
        var (low, high) = ((bottom - Corner.Y) / Data.Size.Y, (top - Corner.Y) / Data.Size.Y);
        Find(left, near, rows, (a, b, c, d) =>
            MathF.Min(MathF.Min(a, b), MathF.Min(c, d)) <= high && MathF.Max(MathF.Max(a, b), MathF.Max(c, d)) >= low);
    }

    /// <summary>The heights are coarser than the cells, so each of them is checked once for all its cells.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Find(float left, float near, ulong[] rows, Func<float, float, float, float, bool> isWanted)
    {
        var heights = Data.Heights;
        var scale = Data.Scale;
        int lastRow = -1;
        for (int z = 0; z < NavSheet.Cells; z++)
        {
            int row = (int)MathF.Floor((near + (z + 0.5f) * NavMap.Cell - Corner.Z) / scale.Z);
            if (row == lastRow && z > 0)
            {
                rows[z] = rows[z - 1];
                continue;
            }
            lastRow = row;
            rows[z] = 0;
            if (row < 0 || row >= Data.Rows - 1) continue;

            int lastColumn = -1;
            bool isIn = false;
            for (int x = 0; x < NavSheet.Cells; x++)
            {
                int column = (int)MathF.Floor((left + (x + 0.5f) * NavMap.Cell - Corner.X) / scale.X);
                if (column < 0 || column >= Data.Columns - 1) continue;
                if (column != lastColumn)
                    isIn = isWanted(heights[row, column], heights[row, column + 1], heights[row + 1, column], heights[row + 1, column + 1]);
                lastColumn = column;
                if (isIn) rows[z] |= 1UL << x;
            }
        }
    }
}
