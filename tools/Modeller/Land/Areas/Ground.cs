using static System.MathF;

namespace Modeller.Land.Areas;

/// <summary>The height of the land, shaped in the order that nature and people would: hills, water, level places, ways.</summary>
public sealed class Ground
{
    public const int Size = 1024, Cell = 2, Side = Size / Cell + 1;

    /// <summary>How far the ground may rise from its lowest possible point.</summary>
    const float range = 300;

    /// <summary>Where x, y and z are lowest. The terrain's object stands there.</summary>
    public static readonly Vector3 Corner = new(-Size / 2, -10, -Size / 2);

    readonly AreaPlan plan;
    readonly float[] heights = new float[Side * Side];

    public Ground(AreaPlan plan, IEnumerable<Flat> floors)
    {
        this.plan = plan;
        Paths = [.. plan.Paths.Select(path => new Way(path))];
        var rivers = new WayMap(plan.Rivers.Select(river => new Way(river)), 45);
        var valleys = new WayMap(plan.Valleys.Select(valley => new Way(valley)), 110, way => [.. way.Steps.Select(_ => way.Stream.Height ?? plan.Plain)]);
        Shape((x, z, _) => Carve(Rise(x, z, valleys, rivers), x, z, rivers));
        Weather();
        foreach (var flat in plan.Flats) Level(flat);
        Flat[] levelled = [.. floors.Select(floor => floor with { Height = Max(1.4f, Around(floor)) })];
        foreach (var floor in levelled) Level(floor);
        LayPaths();
        PathMap = new WayMap(Paths, 14);
        BrookMap = new WayMap(plan.Brooks.Select(brook => new Way(brook)), 14);
        foreach (var floor in levelled) Straighten(floor, PathMap);
        // No way fills a river: there are bridges.
        Shape((x, z, height) => Min(height, float.Lerp(-2.2f, height, Curves.Step(-0.5f, 5, rivers.Distance(x, z)))));
    }

    public Way[] Paths { get; }
    public WayMap PathMap { get; }
    public WayMap BrookMap { get; }

    /// <summary>The heights as the engine keeps them.</summary>
    public Engine.TerrainData ToTerrain()
    {
        var data = new Engine.TerrainData { Size = new(Size, range, Size), Heights = new float[Side, Side] };
        for (int i = 0; i < heights.Length; i++) data.Heights[i / Side, i % Side] = (heights[i] - Corner.Y) / range;
        return data;
    }

    /// <summary>Takes them back, after a tool has worked on them.</summary>
    public void Take(Engine.TerrainData data)
    {
        for (int i = 0; i < heights.Length; i++) heights[i] = data.Heights[i / Side, i % Side] * range + Corner.Y;
    }

    /// <summary>The land beside a brook comes down or up to the height of its banks. What lies under water is never raised.</summary>
    public void MakeRoom(Stream brook, Vector3[] banks)
    {
        const float Level = 3, Shoulder = 14;
        var map = new WayMap([new Way(brook)], Shoulder + brook.Width,
            way => [.. way.Steps.Select(step => banks.MinBy(bank => (new Vector2(bank.X, bank.Z) - step).Length()).Y)]);
        Shape((x, z, height) =>
        {
            float graded = float.Lerp(map.Value(x, z), height, Curves.Step(Level, Shoulder, map.Distance(x, z)));
            return height < 0 ? Min(height, graded) : graded;
        });
    }

    /// <summary>The height of the ground under a place, as the two triangles of its cell give it.</summary>
    public float At(float x, float z)
    {
        float column = Math.Clamp((x + Size / 2) / Cell, 0, Side - 1.001f), row = Math.Clamp((z + Size / 2) / Cell, 0, Side - 1.001f);
        int i = (int)column, k = (int)row, at = k * Side + i;
        float u = column - i, v = row - k, a = heights[at], b = heights[at + 1], c = heights[at + Side], d = heights[at + Side + 1];
        // Every cell is cut along its flatter diagonal.
        if (Abs(a - d) < Abs(b - c)) return u > v ? a + (b - a) * u + (d - b) * v : a + (c - a) * v + (d - c) * u;
        return u + v < 1 ? a + (b - a) * u + (c - a) * v : d + (c - d) * (1 - u) + (b - d) * (1 - v);
    }

    public float At(Vector2 place) => At(place.X, place.Y);

    public Vector3 Normal(float x, float z) =>
        Land.Shape.Unit(new(At(x - 1.5f, z) - At(x + 1.5f, z), 3, At(x, z - 1.5f) - At(x, z + 1.5f)));

    /// <summary>In degrees.</summary>
    public float Steepness(float x, float z) => Acos(Math.Clamp(Normal(x, z).Y, -1, 1)) * 180 / PI;

    float Rise(float x, float z, WayMap valleys, WayMap rivers)
    {
        float height = plan.Plain;
        foreach (var hill in plan.Hills) height += hill.Height * Ripples.Rough(x / hill.Width, z / hill.Width, 3, hill.Seed);
        var m = plan.Mountains;
        float middle = Sqrt(x * x + z * z) + 55 * Ripples.At(x / 130, z / 130, 9);
        // The corners are far from the middle: there they are simply high.
        float share = Curves.Step(m.From, m.To, Max(middle, Max(Abs(x), Abs(z)) * 0.97f));
        float up = share * (m.Height * 0.16f + m.Height * Relief.Crests(x / m.Width, z / m.Width, 5, m.Seed) * share);
        height += up + Table(x, z, share, rivers);
        float valley = valleys.Distance(x, z) + 9 * Ripples.At(x / 35, z / 35, 77);
        if (valley > 100) return height;

        // No valley leads out of the area: it ends below a saddle.
        float floor = valleys.Value(x, z) + 2.2f * Ripples.At(x / 30, z / 30, 5), saddle = Min(height, floor + 52 + 18 * Ripples.At(x / 26, z / 26, 4));
        return float.Lerp(float.Lerp(floor, saddle, Curves.Step(456, 511, Max(Abs(x), Abs(z)))), height, Curves.Step(0, plan.ValleySides, valley));
    }

    float Table(float x, float z, float border, WayMap rivers)
    {
        if (plan.Terraces.Length == 0) return 0;

        float table = Ripples.Rough(x / 170, z / 170, 3, 12) + border * 0.75f;
        table *= Curves.Step(16, 55, rivers.Distance(x, z));
        table += 0.02f * Ripples.At(x / 16, z / 16, 3);
        float up = 0, from = 0.03f;
        foreach (float step in plan.Terraces)
        {
            up += step * Curves.Step(from, from + 0.055f, table);
            from += 0.14f;
        }
        return up;
    }

    float Carve(float height, float x, float z, WayMap rivers)
    {
        foreach (var lake in plan.Lakes)
        {
            float u = (x - lake.At.X) / lake.Size.X, v = (z - lake.At.Y) / lake.Size.Y;
            // A small one has small bays.
            float scale = Min(1, lake.Size.X / 30), bays = 45 * scale, nooks = 14 * scale;
            float outward = Sqrt(u * u + v * v) + lake.Wobble * Ripples.At(x / bays, z / bays, lake.Seed)
                + lake.Wobble * 0.3f * Ripples.At(x / nooks, z / nooks, lake.Seed + 1);
            height = float.Lerp(-lake.Depth, height, Curves.Step(0.6f, 1.32f, outward));
        }
        float river = rivers.Distance(x, z) + 3 * Ripples.At(x / 24, z / 24, 8);
        return river > 40 ? height : float.Lerp(-2.6f, height, Curves.Step(-2, 16, river));
    }

    /// <summary>Rain has cut gullies into steep slopes, and hard layers of stone stand out as ledges. Gentle land stays as it is.</summary>
    void Weather()
    {
        const float Ledge = 20, Reach = 6;
        float[] smooth = [.. heights];
        Shape((x, z, height) =>
        {
            float east = (Smooth(x + Reach, z) - Smooth(x - Reach, z)) / (2 * Reach), north = (Smooth(x, z + Reach) - Smooth(x, z - Reach)) / (2 * Reach);
            float steep = Curves.Step(0.62f, 1.15f, Sqrt(east * east + north * north));
            if (steep == 0) return height;

            float cut = height + 15 * (Relief.Crests(x / 34, z / 34, 2, 41) - 0.42f);
            float layer = cut / Ledge + 0.45f * Ripples.At(x / 60, z / 60, 43), part = layer - Floor(layer);
            return float.Lerp(height, cut + Ledge * 0.72f * (Curves.Step(0.42f, 0.92f, part) - part), steep);
        });

        float Smooth(float x, float z) =>
            smooth[Math.Clamp((int)(z + Size / 2) / Cell, 0, Side - 1) * Side + Math.Clamp((int)(x + Size / 2) / Cell, 0, Side - 1)];
    }

    void Level(Flat flat)
    {
        float level = flat.Height ?? Max(1.4f, Around(flat)), end = flat.Radius * 1.25f + 9;
        Shape((x, z, height) => float.Lerp(level, height, Curves.Step(flat.Radius, end, (new Vector2(x, z) - flat.At).Length())), flat.At, end);
    }

    /// <summary>Paths that pass nearby may have tilted some floors. They are made level again, up to the edge of the path.</summary>
    void Straighten(Flat floor, WayMap ways)
    {
        float end = floor.Radius + 4;
        Shape((x, z, height) =>
        {
            float away = Curves.Step(floor.Radius, end, (new Vector2(x, z) - floor.At).Length());
            return float.Lerp(floor.Height!.Value, height, Max(away, Curves.Step(2.5f, 0.5f, ways.Distance(x, z))));
        }, floor.At, end);
    }

    float Around(Flat flat)
    {
        float sum = At(flat.At);
        for (int i = 0; i < 12; i++) sum += At(flat.At + new Vector2(Cos(i * Tau / 12), Sin(i * Tau / 12)) * flat.Radius * 0.7f);
        return sum / 13;
    }

    /// <summary>A way rises evenly and never steeply; the land beside it gives way.</summary>
    void LayPaths()
    {
        const float Steepest = 0.24f, Shoulder = 13;
        for (int pass = 0; pass < 2; pass++)
        {
            var map = new WayMap(Paths, Shoulder + 3, Profile);
            Shape((x, z, height) =>
            {
                float distance = map.Distance(x, z);
                return distance > Shoulder ? height : float.Lerp(map.Value(x, z), height, Curves.Step(0.5f, Shoulder, distance));
            });
        }

        float[] Profile(Way way)
        {
            float[] profile = [.. way.Steps.Select(step => Max(0.7f, At(step)))];
            for (int smoothing = 0; smoothing < 40; smoothing++)
                for (int i = 1; i + 1 < profile.Length; i++) profile[i] = (profile[i - 1] + profile[i] * 2 + profile[i + 1]) / 4;
            // Where it is too steep, both sides give way; the ends stay where they are.
            for (int round = 0; round < 400; round++)
                for (int i = 1; i < profile.Length; i++)
                {
                    float rise = profile[i] - profile[i - 1], over = rise - Math.Clamp(rise, -Steepest, Steepest);
                    if (over == 0) continue;
                    bool first = i == 1, last = i == profile.Length - 1;
                    if (!first) profile[i - 1] += last ? over : over / 2;
                    if (!last) profile[i] -= first ? over : over / 2;
                }
            return profile;
        }
    }

    void Shape(Func<float, float, float, float> height, Vector2 centre = default, float reach = Size) => Parallel.For(0, Side, row =>
    {
        float z = row * Cell - Size / 2;
        if (Abs(z - centre.Y) > reach) return;
        for (int column = 0; column < Side; column++)
        {
            float x = column * Cell - Size / 2;
            if (Abs(x - centre.X) <= reach) heights[row * Side + column] = height(x, z, heights[row * Side + column]);
        }
    });
}
