using System.Numerics;

namespace Engine;

/// <summary>
/// Grass and flowers around the camera. The plants of a square are calculated from the terrain's data when the camera comes near; their
/// memory is reused for other squares later.
/// </summary>
sealed class Undergrowth
{
    const float square = 8, thickReach = 10;

    /// <summary>
    /// The greatest height of plants directly in front of the camera: a share of the camera's own height that grows with the distance. Up to
    /// whom it follows, they do not reach above the line to his feet either.
    /// </summary>
    const float atLens = 7, lowAtLens = 0.45f, risePerUnit = 0.14f;
    const int ring = 32;

    /// <summary>Where a path covers so much of the ground, nothing grows. Toward that the plants get lower.</summary>
    const float trodden = 0.62f, lowest = 0.35f;

    /// <summary>How far wind and feet may bend a plant to the side.</summary>
    const float mostBowed = 1;

    sealed class Square
    {
        public int X = int.MinValue, Z;
        public readonly PlantList Plants = new();
        public readonly List<byte> Kinds = new(PlantList.UsualCount);
        public Bounds Bounds;
    }

    readonly record struct Kind(Mesh Mesh, DetailPrototype Prototype, byte[,] Counts, float FineReach)
    {
        /// <summary>From its foot to the farthest tip.</summary>
        public float Reach { get; } = Vector3.Max(Mesh.Bounds.Max, -Mesh.Bounds.Min).Length();
    }

    readonly TerrainData data;
    readonly Vector3 corner;
    readonly LandPaint paint;
    readonly SunMap sun;
    readonly Kind[] kinds;

    /// <summary>All from the beginning, or riding over new ground would allocate memory for each.</summary>
    readonly Square[] squares = [.. Enumerable.Range(0, ring * ring).Select(_ => new Square())];
    readonly PlantList[] near, far;
    float toFollowed, lowBefore;

    public Undergrowth(TerrainData data, Vector3 corner, LandPaint paint, SunMap sun, Func<string, Mesh?> meshOf)
    {
        this.data = data;
        this.corner = corner;
        this.paint = paint;
        this.sun = sun;
        kinds = [.. data.Details
            .Where(layer => layer.Prototype.UsesMesh && layer.Counts.Length > 0)
            .Select(layer => (layer, mesh: meshOf(layer.Prototype.Look)))
            .Where(found => found.mesh is not null)
            .Select(found => new Kind(found.mesh!, found.layer.Prototype, found.layer.Counts, FineReach(found.layer.Counts)))];
        near = [.. kinds.Select(_ => new PlantList())];
        far = [.. kinds.Select(_ => new PlantList())];
    }

    /// <param name="toFollowed">The distance to whom the camera keeps in sight, or 0.</param>
    /// <param name="lowBefore">The height of plants right before him.</param>
    public void Choose(Vector3 eye, float toFollowed, float lowBefore, in Frustum frustum, float reach, float density, float detail, SeenLand into)
    {
        if (kinds.Length == 0 || reach <= 0 || density <= 0) return;

        (this.toFollowed, this.lowBefore) = (toFollowed, lowBefore);
        float lensReach = MathF.Max(atLens, toFollowed);
        reach = MathF.Min(reach, (ring / 2 - 1) * square);
        float densest = MathF.Pow(density, 0.35f), wider = 1.5f - densest / 2;
        density = MathF.Pow(density, 0.7f); // a quarter of the plants would leave the ground bare
        int middleX = (int)MathF.Floor((eye.X - corner.X) / square), middleZ = (int)MathF.Floor((eye.Z - corner.Z) / square),
            around = (int)(reach / square) + 1;
        for (int z = middleZ - around; z <= middleZ + around; z++)
            for (int x = middleX - around; x <= middleX + around; x++)
            {
                float away = new Vector2((x + 0.5f) * square + corner.X - eye.X, (z + 0.5f) * square + corner.Z - eye.Z).Length();
                if (away > reach + square * 0.71f || x < 0 || z < 0 || x * square >= data.Size.X || z * square >= data.Size.Z) continue;

                var here = At(x, z);
                if (here.Plants.Count == 0 || !frustum.Sees(here.Bounds)) continue;

                var plants = here.Plants.Items;
                for (int i = 0; i < plants.Length; i++)
                {
                    float rank = Ripples.Scatter(i, x * 31 + z, 7);
                    if (rank > densest) continue;
                    var plant = plants[i];
                    float distance = Vector2.Distance(new(plant.Place.X, plant.Place.Z), new(eye.X, eye.Z)), share = ShareAt(distance, reach, density, densest);
                    if (distance > reach || rank >= share) continue;

                    // Plants near the limit grow out of the ground as the camera approaches.
                    plant.Height *= MathF.Min((1 - rank / share) * 6 + (distance < thickReach ? 1 - distance / thickReach : 0), 1);
                    plant.Width *= wider;
                    int kind = here.Kinds[i];
                    if (!frustum.Sees(plant.Place, kinds[kind].Reach * MathF.Max(plant.Width, plant.Height) + mostBowed)) continue;
                    float highest = distance < lensReach ? HighestBefore(eye.Y - plant.Place.Y, distance) / kinds[kind].Mesh.Bounds.Max.Y : plant.Height;
                    if (highest < plant.Height)
                    {
                        plant.Width *= MathF.Sqrt(highest / plant.Height); // low broad blades would look like shards
                        plant.Height = highest;
                    }
                    (distance < kinds[kind].FineReach * detail ? near : far)[kind].Add(plant);
                }
            }
        for (int kind = 0; kind < kinds.Length; kind++)
        {
            into.Add(kinds[kind].Mesh, isGrass: true, near[kind].Items);
            into.Add(kinds[kind].Mesh.Low ?? kinds[kind].Mesh, isGrass: true, far[kind].Items);
            near[kind].Clear();
            far[kind].Clear();
        }
    }

    float HighestBefore(float eyeHeight, float distance)
    {
        float highest = MathF.Max(eyeHeight, 0.1f) * lowAtLens + distance * risePerUnit;
        return distance < toFollowed ? MathF.Min(highest, float.Lerp(MathF.Max(eyeHeight, lowBefore), lowBefore, distance / toFollowed)) : highest;
    }

    /// <summary>The distance up to which plants keep their full detail. It is greater for single plants than for dense ones.</summary>
    static float FineReach(byte[,] counts)
    {
        const int crowd = 4;
        foreach (byte count in counts)
            if (count >= crowd) return 11;
        return 26;
    }

    /// <summary>The share of plants that are drawn. It decreases with the distance.</summary>
    static float ShareAt(float distance, float reach, float density, float densest) =>
        float.Lerp(densest, density, Math.Clamp(distance / thickReach - 1, 0, 1)) * MathF.Min(1.6f - distance / reach * 1.2f, 1);

    Square At(int x, int z)
    {
        var here = squares[(z & ring - 1) * ring + (x & ring - 1)];
        if ((here.X, here.Z) != (x, z)) Plant(here, x, z);
        return here;
    }

    void Plant(Square here, int x, int z)
    {
        (here.X, here.Z) = (x, z);
        here.Plants.Clear();
        here.Kinds.Clear();
        float low = float.MaxValue, high = float.MinValue;
        for (int kind = 0; kind < kinds.Length; kind++)
        {
            var counts = kinds[kind].Counts;
            int rows = counts.GetLength(0), columns = counts.GetLength(1);
            float cellX = data.Size.X / columns, cellZ = data.Size.Z / rows;
            for (int row = (int)(z * square / cellZ); row < Math.Min((z + 1) * square / cellZ, rows); row++)
                for (int column = (int)(x * square / cellX); column < Math.Min((x + 1) * square / cellX, columns); column++)
                    for (int i = 0; i < counts[row, column]; i++)
                    {
                        var plant = Grow(kind, column, row, i, cellX, cellZ);
                        if (plant.Height <= 0) continue;

                        (low, high) = (MathF.Min(low, plant.Place.Y), MathF.Max(high, plant.Place.Y));
                        here.Plants.Add(plant);
                        here.Kinds.Add((byte)kind);
                    }
        }
        var at = corner + new Vector3(x * square, 0, z * square);
        here.Bounds = new(new(at.X - 1, low - 0.5f, at.Z - 1), new(at.X + square + 1, high + 2.5f, at.Z + square + 1));
    }

    PlantInstance Grow(int kind, int column, int row, int number, float cellX, float cellZ)
    {
        float Chance(int which) => Ripples.Scatter(column * 16 + number, row, which + kind * 11);
        var prototype = kinds[kind].Prototype;
        float x = (column + Chance(0)) * cellX, z = (row + Chance(1)) * cellZ, u = x / data.Size.X, v = z / data.Size.Z;
        var (sine, cosine) = MathF.SinCos(Chance(2) * MathF.Tau);
        float patches = 0.5f + 0.5f * Ripples.At(x * prototype.NoiseSpread, z * prototype.NoiseSpread, 8), size = Chance(3);
        var health = prototype.Dry.Toward(prototype.Healthy, patches);
        var ground = paint.ColourAt(u, v, out float path) * health.Rgb;
        float room = MathF.Min((trodden - path) * 4, 1);
        return new PlantInstance
        {
            Place = corner + new Vector3(x, data.HeightAt(u, v), z),
            Width = float.Lerp(prototype.MinWidth, prototype.MaxWidth, size),
            Height = float.Lerp(prototype.MinHeight, prototype.MaxHeight, size * 0.5f + patches * 0.5f) * (room < lowest ? 0 : room),
            Cosine = cosine,
            Sine = sine,
            Lit = sun.At(x, z),
            Tint = new Colour(ground.X, ground.Y, ground.Z),
        };
    }
}
