using System.Numerics;

namespace Engine;

/// <summary>A square of ground whose free cells are gathered into as few rectangles as will do. What changes is made anew.</summary>
sealed class NavTile
{
    const int cells = NavSheet.Cells;

    public NavSheet[] Sheets { get; }

    /// <summary>For each sheet and cell the number of its rectangle within the tile, or -1.</summary>
    public short[][] RectAt { get; }

    /// <summary>The place of its rectangles among those of the map, and how many there is room for.</summary>
    public int First { get; init; }
    public int Room { get; init; }

    public NavEdge[] Edges { get; init; } = [];

    NavTile(NavSheet[] sheets, short[][] rectAt) => (Sheets, RectAt) = (sheets, rectAt);

    public NavTile With(int first, int room) => new(Sheets, RectAt) { First = first, Room = room };
    public NavTile With(NavEdge[] edges) => new(Sheets, RectAt) { First = First, Room = Room, Edges = edges };

    /// <summary>The rows are those of the sheets, less what is blocked at present; they are used up.</summary>
    public static NavTile Divide(NavSheet[] sheets, ulong[][] rows, int left, int near, List<NavRect> into)
    {
        into.Clear();
        var rectAt = new short[sheets.Length][];
        for (int sheet = 0; sheet < sheets.Length; sheet++)
        {
            var at = rectAt[sheet] = new short[cells * cells];
            Array.Fill(at, (short)-1);
            var free = rows[sheet];
            for (int row = 0; row < cells; row++)
                while (free[row] != 0)
                {
                    int x = BitOperations.TrailingZeroCount(free[row]), width = BitOperations.TrailingZeroCount(~(free[row] >> x));
                    ulong run = (width == cells ? ulong.MaxValue : (1UL << width) - 1) << x;
                    int end = row;
                    do free[end++] &= ~run;
                    while (end < cells && (free[end] & run) == run);

                    for (int z = row; z < end; z++) at.AsSpan(z * cells + x, width).Fill((short)into.Count);
                    into.Add(new()
                    {
                        Left = (short)(left + x), Right = (short)(left + x + width), Near = (short)(near + row), Far = (short)(near + end),
                        Sheet = (byte)sheet, Area = (byte)sheets[sheet].Area,
                    });
                }
        }
        return new NavTile(sheets, rectAt);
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
