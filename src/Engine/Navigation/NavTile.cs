using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A square of ground. Its free cells are gathered into as few rectangles as will do, which are kept by the map.</summary>
sealed record NavTile(NavSheet[] Sheets)
{
    const int cells = NavSheet.Cells;

    /// <summary>The place of its rectangles among those of the map, and how many there is room for.</summary>
    public int First { get; init; }
    public int Room { get; init; }

    public NavEdge[] Edges { get; init; } = [];

    /// <summary>The rows are those of the sheets, less what is blocked at present; they are used up.</summary>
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

/// <summary>A rectangle of free cells, counted over the whole map; the right and far ones no longer belong to it.</summary>
struct NavRect
{
    public short Left, Right, Near, Far;
    public byte Sheet, Area;
    public bool HasLinks;
    public int Tile, FirstEdge, Edges;
}

enum NavSide : byte { Left, Right, Near, Far }

/// <summary>Where one gets from a rectangle to the next: along one of its sides, from one cell to another.</summary>
readonly record struct NavEdge(int To, NavSide Side, short From, short Until);
