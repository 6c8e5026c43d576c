namespace Engine;

/// <summary>One floor of a tile: the ground, or something built above it. Each type of area is a floor of its own.</summary>
/// <param name="heights">Of every cell; null on the ground, which knows them itself.</param>
sealed class NavSheet(int area, float[]? heights)
{
    /// <summary>The number of cells in each direction.</summary>
    public const int Cells = 64;

    public int Area => area;
    public float[]? Heights => heights;

    /// <summary>One bit for each walkable cell: a number for each row along x, in the order of z.</summary>
    public ulong[] Rows { get; } = new ulong[Cells];
}
