/*
 * Stores walkable ground as rectangles in one array, where each tile owns a range of slots and a
 * list of edges that name rectangles by their index. Divide turns the free cells of a tile into
 * rectangles, Place gives them their slots, and Link finds their neighbours, in this order,
 * because edges need final indices. The constructor does this for the whole map, and Carve repeats
 * it around a changed obstacle. Carve then places the links over gaps again and raises Version,
 * which tells RegionsFor to renumber.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The walkable ground: rectangles of free cells in tiles, and their connections. An obstacle changes only the tiles that it touches.
/// </summary>
sealed partial class NavMap
{
    public const float Cell = 0.5f;
    /// <summary>
    /// Code that splits cell numbers with &gt;&gt; 6 and &amp; 63 needs NavSheet.Cells to be 64,
    /// which makes a tile 32 wide.
    /// </summary>
    public const float TileSize = Cell * NavSheet.Cells;

    /// <summary>The size of a walker for whom the map is built, and the highest step that he can climb.</summary>
    public const float AgentRadius = 0.5f, AgentHeight = 2, Climb = 0.5f;

    /// <summary>The steepest ground and floor on which he walks, in radians.</summary>
    public const float SteepestSlope = 46 * MathF.PI / 180;

    readonly Vector2 corner;
    readonly int across, along;
    readonly NavGround? ground;
    /// <summary>
    /// A tile is replaced by a new value rather than changed, so copies of the map can start with
    /// the same ones.
    /// </summary>
    readonly NavTile[] tiles;
    /// <summary>
    /// This list and the next are reused by each Carve, so only one may run on a map at a time.
    /// </summary>
    readonly List<NavRect> fresh = [];
    readonly List<NavEdge> edges = [];
    /// <summary>
    /// A Right of 0 marks an unused slot. Place may swap the array for a larger one, so don't keep
    /// references into it.
    /// </summary>
    NavRect[] rects;

    /// <summary>Changes whenever an obstacle changes.</summary>
    public int Version { get; private set; }

    /// <summary>What lies on its terrain, if there is one.</summary>
    public GroundKinds? Kinds => field ??= ground is null ? null : new GroundKinds(ground);

    /// <summary>Includes rectangles that are not used any more.</summary>
    public int RectCount { get; private set; }

    /// <summary>
    /// Take it anew after Carve, which may clear the slot or replace the array.
    /// </summary>
    public ref readonly NavRect this[int rect] => ref rects[rect];

    public NavMap(Vector2 corner, int across, int along, NavGround? ground, NavSheet[][] sheets)
    {
        this.corner = corner;
        this.across = across;
        this.along = along;
        this.ground = ground;
        tiles = [.. sheets.Select(all => new NavTile(all))];
        // A first guess of 16 for each tile; Place enlarges the array when needed.
        rects = new NavRect[sheets.Length * 16];
        var divided = new NavRect[sheets.Length][];
        Parallel.For(0, tiles.Length, static () => new List<NavRect>(), (i, _, found) =>
        {
            // Works on copies of the rows, as the sheets must stay free of obstacles for later
            // calls of Carve.
            Divide(i, [.. sheets[i].Select(sheet => (ulong[])sheet.Rows.Clone())], found);
            divided[i] = [.. found];
            return found;
        }, static _ => { });
        // One after another, because Place hands out ranges from RectCount and may replace the
        // array. Linking waits for the last of them, since edges reach into neighbouring tiles.
        for (int i = 0; i < tiles.Length; i++) Place(i, divided[i]);
        Parallel.For(0, tiles.Length, static () => new List<NavEdge>(), (i, _, found) =>
        {
            Link(i, found);
            return found;
        }, static _ => { });
    }

    NavMap(NavMap original)
    {
        corner = original.corner;
        across = original.across;
        along = original.along;
        ground = original.ground;
        // Copying the array is enough: Carve clones the rows of a sheet before it clears cells, so
        // both maps can use the same sheets.
        tiles = [.. original.tiles];
        rects = [.. original.rects];
        RectCount = original.RectCount;
        links = [.. original.links];
        placedLinks.AddRange(original.placedLinks);
    }

    /// <summary>Creates a copy to which obstacles can be added without changing the original.</summary>
    public NavMap Copy() => new(this);

    /// <summary>Rebuilds the tiles that overlap the box, without the blocked areas.</summary>
    public void Carve(IReadOnlyList<NavCarving> all, in Bounds changed)
    {
        // The list must hold each obstacle that still touches these tiles, not just the new one,
        // because they are rebuilt from their original rows. For an obstacle that moved, the box
        // has to cover the old place as well.
        int left = TileOf(changed.Min.X - corner.X, across), right = TileOf(changed.Max.X - corner.X, across);
        int near = TileOf(changed.Min.Z - corner.Y, along), far = TileOf(changed.Max.Z - corner.Y, along);
        for (int z = near; z <= far; z++)
            for (int x = left; x <= right; x++) Carve(z * across + x, all);
        // One ring wider than the rebuilt tiles, as the edges of their neighbours still name the
        // old rectangles: a change in columns 2 to 3 links 1 to 4 again.
        for (int z = Math.Max(near - 1, 0); z <= Math.Min(far + 1, along - 1); z++)
            for (int x = Math.Max(left - 1, 0); x <= Math.Min(right + 1, across - 1); x++) Link(z * across + x, edges);
        PlaceLinks();
        Version++;
    }

    /// <summary>
    /// Clears the cells under the obstacles in a copy of the original rows and divides what is
    /// left.
    /// </summary>
    void Carve(int tile, IReadOnlyList<NavCarving> all)
    {
        var sheets = tiles[tile].Sheets;
        ulong[][] rows = [.. sheets.Select(sheet => (ulong[])sheet.Rows.Clone())];
        var (left, near) = (tile % across * NavSheet.Cells, tile / across * NavSheet.Cells);
        foreach (var carving in all)
        {
            var bounds = carving.Bounds;
            // Cuts the box to this tile: if the tile starts at cell 64 and the box covers 60 to
            // 70, columns 0 to 6 remain. For a box that misses the tile, the loops don't run.
            int first = Math.Max(0, CellOf(bounds.Min.X - corner.X) - left), last = Math.Min(NavSheet.Cells - 1, CellOf(bounds.Max.X - corner.X) - left);
            int top = Math.Min(NavSheet.Cells - 1, CellOf(bounds.Max.Z - corner.Y) - near);
            for (int z = Math.Max(0, CellOf(bounds.Min.Z - corner.Y) - near); z <= top; z++)
                for (int x = first; x <= last; x++)
                {
                    var (worldX, worldZ) = Middle(left + x, near + z);
                    if (!carving.Covers(worldX, worldZ)) continue;
                    // Tests each storey by its own height, so an obstacle on a bridge leaves the
                    // ground far below it open.
                    for (int sheet = 0; sheet < sheets.Length; sheet++)
                        if (carving.Reaches(CellHeight(sheets[sheet], left + x, near + z))) rows[sheet][z] &= ~(1UL << x);
                }
        }
        Divide(tile, rows, fresh);
        Place(tile, CollectionsMarshal.AsSpan(fresh));
    }

    void Divide(int tile, ulong[][] rows, List<NavRect> into) =>
        NavTile.Divide(tiles[tile].Sheets, rows, tile % across * NavSheet.Cells, tile / across * NavSheet.Cells, into);

    /// <summary>Stores the rectangles of a tile in the map's array.</summary>
    void Place(int index, ReadOnlySpan<NavRect> found)
    {
        var tile = tiles[index];
        // Removes the former rectangles, including those beyond the new number.
        rects.AsSpan(tile.First, tile.Room).Clear();
        if (found.Length > tile.Room)
        {
            // A tile that outgrows its range moves to the end with a quarter to spare, so 10
            // rectangles get 12 slots. The old range stays cleared and is not used again.
            tiles[index] = tile = tile with { First = RectCount, Room = found.Length + found.Length / 4 };
            RectCount += tile.Room;
            if (RectCount > rects.Length) Array.Resize(ref rects, RectCount * 2);
        }
        for (int i = 0; i < found.Length; i++) rects[tile.First + i] = found[i] with { Tile = index };
    }

    /// <summary>Finds the connections from the rectangles of a tile to their neighbours.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Link(int index, List<NavEdge> edges)
    {
        var tile = tiles[index];
        edges.Clear();
        for (int i = tile.First; i < tile.First + tile.Room; i++)
        {
            ref var rect = ref rects[i];
            if (rect.Right == 0) continue;
            // Counts from the start of this tile's own edges, not of the whole map's.
            rect.FirstEdge = edges.Count;
            // The line is the row of cells just outside: one before Left and Near, but Right and
            // Far themselves, as these are exclusive.
            Link(rect, NavSide.Left, rect.Left - 1, rect.Near, rect.Far, edges);
            Link(rect, NavSide.Right, rect.Right, rect.Near, rect.Far, edges);
            Link(rect, NavSide.Near, rect.Near - 1, rect.Left, rect.Right, edges);
            Link(rect, NavSide.Far, rect.Far, rect.Left, rect.Right, edges);
            rect.Edges = edges.Count - rect.FirstEdge;
        }
        tiles[index] = tile with { Edges = [.. edges] };
    }

    /// <summary>Finds the rectangles that touch the row of cells outside an edge.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Link(in NavRect rect, NavSide side, int line, int from, int until, List<NavEdge> edges)
    {
        bool goesAlongZ = side is NavSide.Left or NavSide.Right;
        // A rectangle never leaves its tile, so its neighbours across one side are all in a single
        // tile, which may be its own.
        int tileX = (goesAlongZ ? line : from) >> 6, tileZ = (goesAlongZ ? from : line) >> 6;
        if (line < 0 || tileX >= across || tileZ >= along) return;

        var beside = tiles[tileZ * across + tileX];
        for (int to = beside.First; to < beside.First + beside.Room; to++)
        {
            ref var other = ref rects[to];
            var (first, last, begin, end) = goesAlongZ ? (other.Left, other.Right, other.Near, other.Far) : (other.Near, other.Far, other.Left, other.Right);
            // Ranges that only meet at a corner don't count: 4 to 10 and 10 to 12 share no cell.
            if (line < first || line >= last || begin >= until || end <= from) continue;

            var (mine, theirs) = (tiles[rect.Tile].Sheets[rect.Sheet], beside.Sheets[other.Sheet]);
            var edge = new NavEdge(to, side, (short)Math.Max(begin, from), (short)Math.Min(end, until));
            // Terrain is one continuous surface and needs no comparison of heights. As soon as a
            // floor is involved, the step is checked cell by cell.
            if (mine.Heights is null && theirs.Heights is null) edges.Add(edge);
            else LinkWhereLevel(mine, theirs, edge, line, edges);
        }
    }

    /// <summary>
    /// Splits a shared border into stretches where the step is at most Climb. With a border from 4
    /// to 10 and too high a step at cell 7, the edges are 4 to 7 and 8 to 10.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void LinkWhereLevel(NavSheet mine, NavSheet theirs, NavEdge edge, int line, List<NavEdge> edges)
    {
        bool goesAlongZ = edge.Side is NavSide.Left or NavSide.Right;
        // The row of cells on this rectangle's side of the border, opposite the line.
        int inner = edge.Side is NavSide.Left or NavSide.Near ? line + 1 : line - 1, begin = -1;
        // Goes one past the end, where isLevel is false without reading a height, so that the last
        // stretch is closed too.
        for (int at = edge.From; at <= edge.Until; at++)
        {
            bool isLevel = at < edge.Until && MathF.Abs(goesAlongZ
                ? CellHeight(mine, inner, at) - CellHeight(theirs, line, at)
                : CellHeight(mine, at, inner) - CellHeight(theirs, at, line)) <= Climb;
            if (isLevel && begin < 0) begin = at;
            if (isLevel || begin < 0) continue;
            edges.Add(edge with { From = (short)begin, Until = (short)at });
            begin = -1;
        }
    }

    /// <summary>
    /// Valid only once Link has run after Place, as Link sets the start and the count.
    /// </summary>
    public ReadOnlySpan<NavEdge> EdgesOf(int rect) => tiles[rects[rect].Tile].Edges.AsSpan(rects[rect].FirstEdge, rects[rect].Edges);

    /// <summary>
    /// Takes cell numbers of the whole map. The masks drop the tile, so the sheet must belong to
    /// the tile of that cell.
    /// </summary>
    float CellHeight(NavSheet sheet, int x, int z)
    {
        if (sheet.Heights is { } heights) return heights[(z & 63) * NavSheet.Cells + (x & 63)];
        var (worldX, worldZ) = Middle(x, z);
        return ground!.HeightAt(worldX, worldZ);
    }

    (float X, float Z) Middle(int x, int z) => (corner.X + (x + 0.5f) * Cell, corner.Y + (z + 0.5f) * Cell);

    /// <summary>
    /// Rounds down, so that a box beyond the corner gives negative cells: -0.3 is cell -1, not 0.
    /// TileOf can simply cut off the fraction, as it clamps negative results to 0 anyway.
    /// </summary>
    static int CellOf(float offset) => (int)MathF.Floor(offset / Cell);
    static int TileOf(float offset, int count) => Math.Clamp((int)(offset / TileSize), 0, count - 1);
}
