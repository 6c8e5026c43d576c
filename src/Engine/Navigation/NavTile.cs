using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A square of the map. Its walkable cells are combined into as few rectangles as possible, which the map stores.</summary>
sealed record NavTile(NavSheet[] Sheets)
{
    const int cells = NavSheet.Cells;

    /// <summary>The index of its first rectangle in the map's array, and the space reserved for it.</summary>
    public int First { get; init; }
    public int Room { get; init; }

    public NavEdge[] Edges { get; init; } = [];

    /// <summary>Combines walkable cells into rectangles. The rows are cleared in the process.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Divide(NavSheet[] sheets, ulong[][] rows, int left, int near, List<NavRect> into)
    {
        into.Clear();
        for (int sheet = 0; sheet < sheets.Length; sheet++)
        {
            var free = rows[sheet];
            for (int row = 0; row < cells; row++)
                while (free[row] != 0)
                {
                    int x = BitOperations.TrailingZeroCount(free[row]), width = BitOperations.TrailingZeroCount(~(free[row] >> x));
                    ulong run = (width == cells ? ulong.MaxValue : (1UL << width) - 1) << x;
                    int end = row;
                    do free[end++] &= ~run;
                    while (end < cells && (free[end] & run) == run);

                    into.Add(new()
                    {
                        Left = (short)(left + x), Right = (short)(left + x + width), Near = (short)(near + row), Far = (short)(near + end),
                        Sheet = (byte)sheet, Area = (byte)sheets[sheet].Area,
                    });
                }
        }
    }
}

/// <summary>A rectangle of walkable cells. The coordinates count all cells of the map; the right and far ones are excluded.</summary>
struct NavRect
{
    public short Left, Right, Near, Far;
    public byte Sheet, Area;
    public bool HasLinks;
    public int Tile, FirstEdge, Edges;
}

enum NavSide : byte { Left, Right, Near, Far }

/// <summary>A connection between two rectangles: a range of cells along one side.</summary>
readonly record struct NavEdge(int To, NavSide Side, short From, short Until);
