using System.Numerics;

namespace Engine;

/// <summary>What a map is made from. The same sources give the same map.</summary>
/// <param name="Solids">In the world's own coordinates.</param>
sealed record NavSources(NavGround? Ground, Piece[] Solids, NavZone[] Zones)
{
    public bool Equals(NavSources? other) =>
        other is not null && Ground == other.Ground && Solids.AsSpan().SequenceEqual(other.Solids) && Zones.AsSpan().SequenceEqual(other.Zones);

    public override int GetHashCode() => HashCode.Combine(Ground?.Corner, Solids.Length, Solids.Length == 0 ? 0 : Solids[^1].GetHashCode(), Zones.Length);
}

/// <summary>A box whose ground is an area of its own.</summary>
readonly record struct NavZone(Matrix4x4 FromWorld, Bounds Bounds, int Area)
{
    public bool Contains(Vector3 point) => Vector3.Abs(Vector3.Transform(point, FromWorld)) is var local && local.X <= 0.5f && local.Y <= 0.5f && local.Z <= 0.5f;
}

/// <summary>Works out where one can walk: on ground that is not too steep and free of things, and on top of built things.</summary>
sealed class NavBaker
{
    const int cells = NavSheet.Cells;
    const float buried = 0.05f; // a floor this little above another hides it

    public static readonly Shared<NavSources, NavMap> Maps = new(sources => new NavBaker(sources).Bake());

    static readonly float steepest = MathF.Tan(46 * MathF.PI / 180), flattest = MathF.Cos(46 * MathF.PI / 180);

    readonly record struct Span(float Bottom, float Top, int Next);
    readonly record struct Floor(float Height, int Next);

    readonly NavSources sources;
    readonly Vector2 corner;
    readonly int across, along;
    readonly List<int>?[] solidsOf;

    // Of the tile in work, by cell: what stands in the air, within reach and right there, and on what one could stand.
    readonly int[] reaching = new int[cells * cells], filling = new int[cells * cells], floors = new int[cells * cells];
    readonly List<Span> spans = [];
    readonly List<Floor> floorList = [];

    NavBaker(NavSources sources)
    {
        this.sources = sources;
        var bounds = sources.Ground is { } ground ? new Bounds(ground.Corner, ground.Corner + ground.Data.Size) : sources.Solids.Length == 0 ? default : sources.Solids[0].Bounds;
        if (sources.Ground is null)
            foreach (var solid in sources.Solids) bounds = bounds.With(solid.Bounds);

        corner = new Vector2(MathF.Floor(bounds.Min.X / NavMap.TileSize), MathF.Floor(bounds.Min.Z / NavMap.TileSize)) * NavMap.TileSize;
        across = Math.Max(1, (int)MathF.Ceiling((bounds.Max.X - corner.X) / NavMap.TileSize));
        along = Math.Max(1, (int)MathF.Ceiling((bounds.Max.Z - corner.Y) / NavMap.TileSize));
        solidsOf = new List<int>?[across * along];
        for (int i = 0; i < sources.Solids.Length; i++)
            ForTiles(sources.Solids[i].Bounds, tile => (solidsOf[tile] ??= []).Add(i));
    }

    NavMap Bake()
    {
        var steep = sources.Ground is { } ground ? SteepCells(ground.Data) : null;
        var sheets = new List<NavSheet>[across * along];
        for (int tile = 0; tile < sheets.Length; tile++)
        {
            sheets[tile] = [];
            var free = new NavSheet(NavAreas.Walkable, null);
            if (steep is not null) FreeGround(tile, steep, free);
            sheets[tile].Add(free);
        }
        if (sources.Ground is not null) BlockTrunks(sheets);
        for (int tile = 0; tile < sheets.Length; tile++)
            if (solidsOf[tile] is { } solids) Build(tile, solids, sheets[tile]);
        foreach (var zone in sources.Zones) ForTiles(zone.Bounds, tile => Mark(tile, zone, sheets[tile]));
        return new NavMap(corner, across, along, sources.Ground, [.. sheets.Select(tile => tile.Where(sheet => sheet.Rows.Any(row => row != 0)).ToArray())]);
    }

    void ForTiles(in Bounds bounds, Action<int> action)
    {
        const float reach = NavMap.AgentRadius;
        int left = Tile(bounds.Min.X - reach - corner.X, across), right = Tile(bounds.Max.X + reach - corner.X, across);
        int near = Tile(bounds.Min.Z - reach - corner.Y, along), far = Tile(bounds.Max.Z + reach - corner.Y, along);
        for (int z = near; z <= far; z++)
            for (int x = left; x <= right; x++) action(z * across + x);

        static int Tile(float offset, int count) => Math.Clamp((int)MathF.Floor(offset / NavMap.TileSize), 0, count - 1);
    }

    static bool[,] SteepCells(TerrainData data)
    {
        var steep = new bool[data.Rows - 1, data.Columns - 1];
        var scale = data.Scale;
        float most = steepest * scale.X / scale.Y * (steepest * scale.X / scale.Y), ratio = scale.X / scale.Z;
        var heights = data.Heights;
        for (int row = 0; row < data.Rows - 1; row++)
            for (int column = 0; column < data.Columns - 1; column++)
            {
                float a = heights[row, column], b = heights[row, column + 1], c = heights[row + 1, column], d = heights[row + 1, column + 1];
                float lowX = b - a, highX = d - c, leftZ = (c - a) * ratio, rightZ = (d - b) * ratio;
                steep[row, column] = lowX * lowX + leftZ * leftZ > most || highX * highX + rightZ * rightZ > most
                                     || lowX * lowX + rightZ * rightZ > most || highX * highX + leftZ * leftZ > most;
            }
        return steep;
    }

    void FreeGround(int tile, bool[,] steep, NavSheet sheet)
    {
        var (groundCorner, scale) = (sources.Ground!.Corner, sources.Ground.Data.Scale);
        var (left, near) = Corner(tile);
        Span<int> columns = stackalloc int[cells];
        for (int x = 0; x < cells; x++) columns[x] = (int)MathF.Floor((left + (x + 0.5f) * NavMap.Cell - groundCorner.X) / scale.X);
        for (int z = 0; z < cells; z++)
        {
            int row = (int)MathF.Floor((near + (z + 0.5f) * NavMap.Cell - groundCorner.Z) / scale.Z);
            if (row < 0 || row >= steep.GetLength(0)) continue;
            ulong free = 0;
            for (int x = 0; x < cells; x++)
                if (columns[x] >= 0 && columns[x] < steep.GetLength(1) && !steep[row, columns[x]]) free |= 1UL << x;
            sheet.Rows[z] = free;
        }
    }

    void BlockTrunks(List<NavSheet>[] sheets)
    {
        var (data, groundCorner) = sources.Ground!;
        foreach (var tree in data.Trees)
        {
            float trunk = data.TreePrototypes[tree.Prototype].TrunkRadius * tree.Width;
            if (trunk <= 0) continue;
            float reach = trunk + NavMap.AgentRadius, x = groundCorner.X + tree.Position.X - corner.X, z = groundCorner.Z + tree.Position.Z - corner.Y;
            int left = (int)MathF.Ceiling((x - reach) / NavMap.Cell - 0.5f), right = (int)MathF.Floor((x + reach) / NavMap.Cell - 0.5f);
            int near = (int)MathF.Ceiling((z - reach) / NavMap.Cell - 0.5f), far = (int)MathF.Floor((z + reach) / NavMap.Cell - 0.5f);
            for (int row = Math.Max(near, 0); row <= Math.Min(far, along * cells - 1); row++)
                for (int column = Math.Max(left, 0); column <= Math.Min(right, across * cells - 1); column++)
                {
                    float dx = (column + 0.5f) * NavMap.Cell - x, dz = (row + 0.5f) * NavMap.Cell - z;
                    if (dx * dx + dz * dz < reach * reach) sheets[(row >> 6) * across + (column >> 6)][0].Rows[row & 63] &= ~(1UL << (column & 63));
                }
        }
    }

    /// <summary>Built things block what is below and around them, and carry whoever gets on top.</summary>
    void Build(int tile, List<int> solids, List<NavSheet> sheets)
    {
        Array.Fill(reaching, -1);
        Array.Fill(filling, -1);
        Array.Fill(floors, -1);
        spans.Clear();
        floorList.Clear();
        var (left, near) = Corner(tile);
        foreach (int solid in solids) Raise(sources.Solids[solid], left, near);

        var ground = sheets[0];
        for (int i = 0; i < cells * cells; i++)
        {
            if (reaching[i] < 0) continue;
            var (x, z) = (left + (i % cells + 0.5f) * NavMap.Cell, near + (i / cells + 0.5f) * NavMap.Cell);
            float? soil = sources.Ground?.HeightAt(x, z);
            if (soil is { } height && !IsFree(i, height)) ground.Rows[i / cells] &= ~(1UL << i % cells);

            int kept = -1;
            for (int at = floors[i]; at >= 0; at = floorList[at].Next)
                if (!(floorList[at].Height <= soil) && IsFree(i, floorList[at].Height) && !IsKnown(kept, floorList[at].Height))
                {
                    floorList.Add(floorList[at] with { Next = kept });
                    kept = floorList.Count - 1;
                }
            floors[i] = kept;
        }
        for (int i = 0; i < cells * cells; i++)
            while (floors[i] >= 0) sheets.Add(Storey(i));
    }

    void Raise(in Piece solid, float left, float near)
    {
        var bounds = solid.Bounds.Grown(NavMap.AgentRadius);
        int first = Math.Max(0, (int)((bounds.Min.X - left) / NavMap.Cell)), last = Math.Min(cells - 1, (int)((bounds.Max.X - left) / NavMap.Cell));
        int end = Math.Min(cells - 1, (int)((bounds.Max.Z - near) / NavMap.Cell));
        for (int row = Math.Max(0, (int)((bounds.Min.Z - near) / NavMap.Cell)); row <= end; row++)
            for (int column = first; column <= last; column++)
            {
                float x = left + (column + 0.5f) * NavMap.Cell, z = near + (row + 0.5f) * NavMap.Cell;
                int i = row * cells + column;
                if (!solid.Fills(x, z, NavMap.AgentRadius, out float bottom, out float top)) continue;
                Add(reaching, i, bottom, top);
                if (solid.Fills(x, z, 0, out bottom, out top)) Add(filling, i, bottom, top);
                if (!solid.Carries(x, z, out float y, out float upward) || upward < flattest) continue;
                floorList.Add(new(y, floors[i]));
                floors[i] = floorList.Count - 1;
            }

        void Add(int[] to, int i, float bottom, float top)
        {
            spans.Add(new(bottom, top, to[i]));
            to[i] = spans.Count - 1;
        }
    }

    /// <summary>Nothing one would bump into, and nothing right on it.</summary>
    bool IsFree(int cell, float floor)
    {
        for (int at = reaching[cell]; at >= 0; at = spans[at].Next)
            if (spans[at].Top > floor + NavMap.Climb && spans[at].Bottom < floor + NavMap.AgentHeight) return false;
        for (int at = filling[cell]; at >= 0; at = spans[at].Next)
            if (spans[at].Top > floor + buried && spans[at].Bottom < floor + NavMap.AgentHeight) return false;
        return true;
    }

    bool IsKnown(int first, float height)
    {
        for (int at = first; at >= 0; at = floorList[at].Next)
            if (MathF.Abs(floorList[at].Height - height) <= buried) return true;
        return false;
    }

    /// <summary>Gathers all floors that one can reach from this one without crossing over itself.</summary>
    NavSheet Storey(int from)
    {
        var heights = new float[cells * cells];
        var sheet = new NavSheet(NavAreas.Walkable, heights);
        var toVisit = new Stack<int>();
        Take(from, floorList[floors[from]].Height);
        while (toVisit.TryPop(out int here))
        {
            if (here % cells > 0) Visit(here - 1, heights[here]);
            if (here % cells < cells - 1) Visit(here + 1, heights[here]);
            if (here >= cells) Visit(here - cells, heights[here]);
            if (here < cells * (cells - 1)) Visit(here + cells, heights[here]);
        }
        return sheet;

        void Visit(int next, float level)
        {
            if (IsTaken(next)) return;
            for (int at = floors[next]; at >= 0; at = floorList[at].Next)
                if (MathF.Abs(floorList[at].Height - level) <= NavMap.Climb && FitsIn(next, floorList[at].Height))
                {
                    Take(next, floorList[at].Height);
                    return;
                }
        }

        bool FitsIn(int cell, float height) =>
            Fits(cell % cells > 0, cell - 1, height) && Fits(cell % cells < cells - 1, cell + 1, height)
            && Fits(cell >= cells, cell - cells, height) && Fits(cell < cells * (cells - 1), cell + cells, height);

        bool Fits(bool isInside, int cell, float height) => !isInside || !IsTaken(cell) || MathF.Abs(heights[cell] - height) <= NavMap.Climb;

        bool IsTaken(int cell) => (sheet.Rows[cell / cells] >> cell % cells & 1) != 0;

        void Take(int cell, float height)
        {
            heights[cell] = height;
            sheet.Rows[cell / cells] |= 1UL << cell % cells;
            toVisit.Push(cell);
            Remove(cell, height);
        }
    }

    void Remove(int cell, float height)
    {
        int before = -1;
        for (int at = floors[cell]; at >= 0; before = at, at = floorList[at].Next)
        {
            if (floorList[at].Height != height) continue;
            if (before < 0) floors[cell] = floorList[at].Next;
            else floorList[before] = floorList[before] with { Next = floorList[at].Next };
            return;
        }
    }

    /// <summary>Moves the cells inside the zone to a storey of its area.</summary>
    void Mark(int tile, NavZone zone, List<NavSheet> sheets)
    {
        var (left, near) = Corner(tile);
        foreach (var sheet in sheets.ToArray())
        {
            var marked = new NavSheet(zone.Area, sheet.Heights);
            bool isAny = false;
            for (int z = 0; z < cells; z++)
                for (int x = 0; x < cells; x++)
                {
                    if ((sheet.Rows[z] >> x & 1) == 0) continue;
                    float worldX = left + (x + 0.5f) * NavMap.Cell, worldZ = near + (z + 0.5f) * NavMap.Cell;
                    if (worldX < zone.Bounds.Min.X || worldX > zone.Bounds.Max.X || worldZ < zone.Bounds.Min.Z || worldZ > zone.Bounds.Max.Z) continue;
                    if (!zone.Contains(new(worldX, sheet.Heights?[z * cells + x] ?? sources.Ground!.HeightAt(worldX, worldZ), worldZ))) continue;
                    sheet.Rows[z] &= ~(1UL << x);
                    marked.Rows[z] |= 1UL << x;
                    isAny = true;
                }
            if (isAny && zone.Area != NavAreas.NotWalkable) sheets.Add(marked);
        }
    }

    (float X, float Z) Corner(int tile) => (corner.X + tile % across * NavMap.TileSize, corner.Y + tile / across * NavMap.TileSize);
}
