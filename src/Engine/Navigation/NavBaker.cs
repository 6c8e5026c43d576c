/*
 * Bakes terrain, solids and zones into a NavMap when Maps runs its lambda. The constructor fixes
 * the tile grid and lists, for each tile, the solid parts that may matter there. Bake then makes a
 * ground sheet per tile, cuts out tree trunks, adds storeys, applies zones and passes the
 * non-empty sheets to the NavMap constructor. The parallel passes store their results in their own
 * tile's slot, while the trunks are cut between them on one thread, because a trunk may cross a
 * tile border.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Builds the map of walkable ground: terrain that is not too steep and not blocked, and the upper sides of built objects. The tiles are
/// independent and use all processors. A map is built only once, right after the start, so methods that run for every cell are optimised
/// from their first call.
/// </summary>
sealed class NavBaker
{
    const int cells = NavSheet.Cells;

    public static readonly Shared<NavSources, NavMap> Maps = new(sources => new NavBaker(sources).Bake());

    readonly NavSources sources;
    readonly Vector2 corner;
    readonly int across, along;
    /// <summary>
    /// Indexed by z * across + x; null where no part comes near. It is filled in the constructor
    /// and only read by the parallel passes.
    /// </summary>
    readonly List<(int Solid, int Part)>?[] solidsOf;

    NavBaker(NavSources sources)
    {
        this.sources = sources;
        var bounds = sources.Ground is { } ground ? new Bounds(ground.Corner, ground.Corner + ground.Data.Size) : AroundSolids();
        // Snapped down to a multiple of the tile size; with tiles of 32, a minimum of -10 gives
        // -32. The Y of this vector holds the world's Z.
        corner = new Vector2(MathF.Floor(bounds.Min.X / NavMap.TileSize), MathF.Floor(bounds.Min.Z / NavMap.TileSize)) * NavMap.TileSize;
        // A maximum of 40 and a corner of -32 give 72 / 32, so 3 tiles. At least one tile remains
        // even if the bounds are empty.
        across = Math.Max(1, (int)MathF.Ceiling((bounds.Max.X - corner.X) / NavMap.TileSize));
        along = Math.Max(1, (int)MathF.Ceiling((bounds.Max.Z - corner.Y) / NavMap.TileSize));
        solidsOf = new List<(int, int)>?[across * along];
        for (int i = 0; i < sources.Solids.Length; i++) ShareOut(i);
    }

    Bounds AroundSolids()
    {
        // Starts as null rather than as an empty box, which would pull the origin into the result.
        Bounds? around = null;
        foreach (var solid in sources.Solids)
            for (int part = 0; part < solid.Parts; part++) around = around?.With(solid[part].Bounds) ?? solid[part].Bounds;
        return around ?? default;
    }

    /// <summary>
    /// Lists each part in the tiles that its box overlaps once widened by the walker's radius,
    /// since a wall just over the border still keeps walkers away from cells on this side.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void ShareOut(int solid)
    {
        const float reach = NavMap.AgentRadius;
        for (int part = 0; part < sources.Solids[solid].Parts; part++)
        {
            var bounds = sources.Solids[solid][part].Bounds;
            int left = Tile(bounds.Min.X - reach - corner.X, across), right = Tile(bounds.Max.X + reach - corner.X, across);
            int near = Tile(bounds.Min.Z - reach - corner.Y, along), far = Tile(bounds.Max.Z + reach - corner.Y, along);
            for (int z = near; z <= far; z++)
                for (int x = left; x <= right; x++) (solidsOf[z * across + x] ??= []).Add((solid, part));
        }

        // A box outside the grid lands in the nearest border tile: an offset of -5 gives -1, which
        // becomes 0.
        static int Tile(float offset, int count) => Math.Clamp((int)MathF.Floor(offset / NavMap.TileSize), 0, count - 1);
    }

    NavMap Bake()
    {
        var ground = new NavSheet[across * along];
        Parallel.For(0, ground.Length, tile =>
        {
            ground[tile] = new NavSheet(NavAreas.Walkable, null);
            sources.Ground?.FindGentle(Left(tile), Near(tile), ground[tile].Rows);
        });
        // Has to follow FindGentle, which overwrites whole rows and would bring the blocked cells
        // back.
        if (sources.Ground is not null) BlockTrunks(ground);

        var sheets = new NavSheet[ground.Length][];
        // Each worker keeps one NavStoreys and reuses it for its tiles.
        Parallel.For(0, sheets.Length, () => new NavStoreys(sources), (tile, _, storeys) =>
        {
            List<NavSheet> all = [ground[tile]];
            if (solidsOf[tile] is { } solids) storeys.Build(Left(tile), Near(tile), solids, all);
            // Zones apply in order, and each also sees the sheets that earlier ones added, so the
            // last zone wins where they overlap.
            foreach (var zone in sources.Zones) Mark(Left(tile), Near(tile), zone, all);
            sheets[tile] = [.. all.Where(sheet => sheet.Rows.Any(row => row != 0))];
            return storeys;
        }, static _ => { });
        return new NavMap(corner, across, along, sources.Ground, sheets);
    }

    void BlockTrunks(NavSheet[] sheets)
    {
        var (data, groundCorner) = sources.Ground!;
        foreach (var tree in data.Trees)
        {
            float trunk = data.TreePrototypes[tree.Prototype].TrunkRadius * tree.Width;
            if (trunk <= 0) continue;
            float reach = trunk + NavMap.AgentRadius, x = groundCorner.X + tree.Position.X - corner.X, z = groundCorner.Z + tree.Position.Z - corner.Y;
            // The first and last column whose middle is within reach: for x = 10 and reach = 1
            // these are 18 and 21, with middles at 9.25 and 10.75.
            int left = (int)MathF.Ceiling((x - reach) / NavMap.Cell - 0.5f), right = (int)MathF.Floor((x + reach) / NavMap.Cell - 0.5f);
            int near = (int)MathF.Ceiling((z - reach) / NavMap.Cell - 0.5f), far = (int)MathF.Floor((z + reach) / NavMap.Cell - 0.5f);
            for (int row = Math.Max(near, 0); row <= Math.Min(far, along * cells - 1); row++)
                for (int column = Math.Max(left, 0); column <= Math.Min(right, across * cells - 1); column++)
                {
                    float dx = (column + 0.5f) * NavMap.Cell - x, dz = (row + 0.5f) * NavMap.Cell - z;
                    // Rows and columns count across the whole map: row 70 is row 6 of the second
                    // tile.
                    if (dx * dx + dz * dz < reach * reach) sheets[(row >> 6) * across + (column >> 6)].Rows[row & 63] &= ~(1UL << (column & 63));
                }
        }
    }

    /// <summary>Assigns the cells inside a zone to another area.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Mark(float left, float near, in NavZone zone, List<NavSheet> sheets)
    {
        var (min, max) = (zone.Bounds.Min, zone.Bounds.Max);
        if (left > max.X || near > max.Z || left + NavMap.TileSize < min.X || near + NavMap.TileSize < min.Z) return;

        var candidates = new ulong[cells];
        // Works on a copy of the list, because marked sheets are added to it inside the loop.
        foreach (var sheet in sheets.ToArray())
        {
            // On terrain, a coarse test by height first spares most exact lookups; floors carry
            // their own heights and need none.
            if (sheet.Heights is not null) Array.Fill(candidates, ulong.MaxValue);
            else if (sources.Ground is { } ground) ground.FindBetween(left, near, min.Y, max.Y, candidates);

            var marked = new NavSheet(zone.Area, sheet.Heights);
            bool isAny = false;
            for (int z = 0; z < cells; z++)
                for (ulong open = sheet.Rows[z] & candidates[z]; open != 0; open &= open - 1)
                {
                    int x = BitOperations.TrailingZeroCount(open);
                    float worldX = left + (x + 0.5f) * NavMap.Cell, worldZ = near + (z + 0.5f) * NavMap.Cell;
                    if (worldX < min.X || worldX > max.X || worldZ < min.Z || worldZ > max.Z) continue;
                    if (!zone.Contains(new(worldX, sheet.Heights?[z * cells + x] ?? sources.Ground!.HeightAt(worldX, worldZ), worldZ))) continue;
                    sheet.Rows[z] &= ~(1UL << x);
                    marked.Rows[z] |= 1UL << x;
                    isAny = true;
                }
            // Cells of a NotWalkable zone are only taken away and get no sheet of their own.
            if (isAny && zone.Area != NavAreas.NotWalkable) sheets.Add(marked);
        }
    }

    /// <summary>
    /// Tiles are numbered row by row: with 3 across, tile 7 is in column 1 of row 2.
    /// </summary>
    float Left(int tile) => corner.X + tile % across * NavMap.TileSize;
    float Near(int tile) => corner.Y + tile / across * NavMap.TileSize;
}
