namespace Engine;

/// <summary>
/// One storey of a tile: the ground, or something built over it. Each kind of area is a storey of its own.
/// </summary>
/// <param name="heights">Of every cell; null on the ground, which knows them itself.</param>
sealed class NavSheet(int area, float[]? heights)
{
    /// <summary>In each direction.</summary>
    public const int Cells = 64;

    public int Area => area;
    public float[]? Heights => heights;

    /// <summary>A bit for every cell that can be walked on, x by x in a row, row after row along z.</summary>
    public ulong[] Rows { get; } = new ulong[Cells];
}
