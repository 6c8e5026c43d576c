using System.Numerics;

namespace Engine;

/// <summary>
/// Grass and flowers around the camera. What stands on a square of ground follows from the terrain's counts and is worked out when
/// the camera comes near; the squares it left give their room to those it reaches.
/// </summary>
sealed class Undergrowth
{
    const float square = 8;
    const int ring = 32;

    sealed class Square
    {
        public int X = int.MinValue, Z;
        public readonly PlantList Plants = new();
        public readonly List<byte> Kinds = [];
        public Bounds Bounds;
    }

    readonly record struct Kind(Mesh Mesh, DetailPrototype Prototype, byte[,] Counts, float Radius);

    readonly TerrainData data;
    readonly Vector3 corner;
    readonly LandPaint paint;
    readonly SunMap sun;
    readonly Kind[] kinds;
    readonly Square?[] squares = new Square?[ring * ring];
    readonly PlantList[] near, far;

    public Undergrowth(TerrainData data, Vector3 corner, LandPaint paint, SunMap sun, Func<string, Mesh?> meshOf)
    {
        (this.data, this.corner, this.paint, this.sun) = (data, corner, paint, sun);
        kinds = [.. data.Details
            .Where(layer => layer.Prototype.UsesMesh && layer.Counts.Length > 0)
            .Select(layer => (layer, mesh: meshOf(layer.Prototype.Look)))
            .Where(found => found.mesh is not null)
            .Select(found => new Kind(found.mesh!, found.layer.Prototype, found.layer.Counts, found.mesh!.Bounds.Size.Length()))];
        near = [.. kinds.Select(_ => new PlantList())];
        far = [.. kinds.Select(_ => new PlantList())];
    }

    public void Choose(Vector3 eye, in Frustum frustum, float reach, float density, float detail, SeenLand into)
    {
        if (kinds.Length == 0 || reach <= 0 || density <= 0) return;

        reach = MathF.Min(reach, (ring / 2 - 1) * square);
        float fewTriangles = 11 * detail;
        int middleX = (int)MathF.Floor((eye.X - corner.X) / square), middleZ = (int)MathF.Floor((eye.Z - corner.Z) / square), around = (int)(reach / square) + 1;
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
                    // Of the thinner levels only the first plants of each square remain, and toward the end of the reach every other goes.
                    float rank = Ripples.Scatter(i, x * 31 + z, 7);
                    if (rank > density) continue;
                    float distance = Vector2.Distance(new(plants[i].Place.X, plants[i].Place.Z), new(eye.X, eye.Z));
                    if (distance > reach || distance > reach * 0.5f && rank / density < (distance / reach - 0.5f) * 1.2f) continue;

                    (distance < fewTriangles ? near : far)[here.Kinds[i]].Add(plants[i]);
                }
            }
        for (int kind = 0; kind < kinds.Length; kind++)
        {
            into.Add(kinds[kind].Mesh, true, true, near[kind].Items);
            into.Add(kinds[kind].Mesh.Low ?? kinds[kind].Mesh, true, false, far[kind].Items);
            near[kind].Clear();
            far[kind].Clear();
        }
    }

    Square At(int x, int z)
    {
        var here = squares[(z & ring - 1) * ring + (x & ring - 1)] ??= new Square();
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
        var ground = paint.ColourAt(u, v) * health.Rgb;
        return new PlantInstance
        {
            Place = corner + new Vector3(x, data.HeightAt(u, v), z),
            Width = float.Lerp(prototype.MinWidth, prototype.MaxWidth, size),
            Height = float.Lerp(prototype.MinHeight, prototype.MaxHeight, size * 0.5f + patches * 0.5f),
            Cosine = cosine,
            Sine = sine,
            Lit = sun.At(x, z),
            Tint = new Colour(ground.X, ground.Y, ground.Z),
        };
    }
}
