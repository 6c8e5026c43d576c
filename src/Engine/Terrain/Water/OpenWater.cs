namespace Engine;

/// <summary>
/// Squares of deep water, where nobody sees how finely the surface is divided. Each is covered by few triangles; they share their corners
/// with what lies around, so that there are no gaps.
/// </summary>
sealed class OpenWater
{
    /// <summary>The length of a square in cells. It is even, because a square beside finer water has a corner in its middle.</summary>
    const int side = 4;

    /// <summary>From here on the depth changes only the colour. The share by which that may be wrong is too small to be seen.</summary>
    const float deep = 2.2f, mostWrong = 0.04f;

    readonly bool[,] squares;

    public OpenWater(float[,] depths, int[,] cases)
    {
        squares = new bool[(cases.GetLength(0) - 1) / side, (cases.GetLength(1) - 1) / side];
        for (int x = 0; x < squares.GetLength(0); x++)
            for (int y = 0; y < squares.GetLength(1); y++)
            {
                squares[x, y] = IsEven(depths, x * side, y * side);
                if (!squares[x, y]) continue;

                for (int i = 0; i < side * side; i++) cases[x * side + i % side, y * side + i / side] = 0;
            }
    }

    /// <summary>Adds the triangles. The table tells the number of the corner at each point of the grid.</summary>
    public void AddTo(List<int> triangles, int[,,] corners)
    {
        Span<int> around = stackalloc int[side * 4];
        for (int x = 0; x < squares.GetLength(0); x++)
            for (int y = 0; y < squares.GetLength(1); y++)
            {
                if (!squares[x, y]) continue;

                int left = x * side, near = y * side, count = 0;
                for (int i = 0; i < side; i++) if (i == 0 || !IsOpen(x - 1, y)) around[count++] = corners[left, near + i, 0];
                for (int i = 0; i < side; i++) if (i == 0 || !IsOpen(x, y + 1)) around[count++] = corners[left + i, near + side, 0];
                for (int i = 0; i < side; i++) if (i == 0 || !IsOpen(x + 1, y)) around[count++] = corners[left + side, near + side - i, 0];
                for (int i = 0; i < side; i++) if (i == 0 || !IsOpen(x, y - 1)) around[count++] = corners[left + side - i, near, 0];
                if (count == 4) triangles.AddRange([around[0], around[1], around[3], around[3], around[1], around[2]]);
                else
                    for (int i = 0; i < count; i++) triangles.AddRange([around[i], around[(i + 1) % count], corners[left + side / 2, near + side / 2, 0]]);
            }
    }

    bool IsOpen(int x, int y) => x >= 0 && y >= 0 && x < squares.GetLength(0) && y < squares.GetLength(1) && squares[x, y];

    static bool IsEven(float[,] depths, int left, int near)
    {
        for (int x = 0; x <= side; x++)
            for (int y = 0; y <= side; y++)
            {
                float depth = depths[left + x, near + y], across = x / (float)side, along = y / (float)side;
                float spanned = float.Lerp(float.Lerp(depths[left, near], depths[left + side, near], across),
                    float.Lerp(depths[left, near + side], depths[left + side, near + side], across), along);
                if (depth < deep || MathF.Abs(Darkness(depth) - Darkness(spanned)) > mostWrong) return false;
            }
        return true;
    }

    /// <summary>As the shader of still water (water.frag) mixes its two colours.</summary>
    static float Darkness(float depth) => 1 - MathF.Exp(-0.55f * depth);
}
