using System.Numerics;

namespace Engine;

/// <summary>Divides the ground of a terrain into chunks and calculates the colours of their vertices.</summary>
sealed class LandShape(TerrainData data, Vector3 corner, LandPaint paint, float[] woods, int woodsSide)
{
    const int cellsPerChunk = 32;
    const float shake = 0.27f;

    /// <summary>From this cell size on, borders between chunks are shaken too: a straight one would cut a mountain from top to bottom.</summary>
    const int farStep = 4;
    const float farShake = 0.33f, skirtOutward = 0.4f, skirtDepth = 1.2f, nearSkirtDepth = 0.9f;

    /// <summary>How far the picture may lie above or below the true ground, so that nobody's feet sink in.</summary>
    const float mostOffGround = 0.08f;

    readonly Vector3 scale = data.Scale;

    public int ChunksAcross => (data.Columns - 1 + cellsPerChunk - 1) / cellsPerChunk;
    public int ChunksAlong => (data.Rows - 1 + cellsPerChunk - 1) / cellsPerChunk;

    public LandChunk[] Cut()
    {
        var chunks = new LandChunk[ChunksAcross * ChunksAlong];
        Parallel.For(0, chunks.Length, i => chunks[i] = Cut(i % ChunksAcross * cellsPerChunk, i / ChunksAcross * cellsPerChunk));
        return chunks;
    }

    LandChunk Cut(int column, int row)
    {
        var vertices = new LandVertex[LandChunk.Levels][];
        var triangles = new ushort[LandChunk.Levels][];
        for (int level = 0; level < LandChunk.Levels; level++) (vertices[level], triangles[level]) = Cut(column, row, 1 << level);

        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var vertex in vertices[0]) (low, high) = (Vector3.Min(low, vertex.Place), Vector3.Max(high, vertex.Place));
        return new LandChunk { Bounds = new(low, high), Vertices = vertices, Triangles = triangles };
    }

    /// <summary>Builds the mesh of a chunk. A skirt around it hides gaps between chunks with different detail.</summary>
    (LandVertex[], ushort[]) Cut(int column, int row, int step)
    {
        int across = Math.Min(cellsPerChunk, data.Columns - 1 - column) / step, along = Math.Min(cellsPerChunk, data.Rows - 1 - row) / step, width = across + 3;
        var vertices = new LandVertex[width * (along + 3)];
        for (int z = 0; z < along + 3; z++)
            for (int x = 0; x < width; x++)
            {
                int atColumn = column + Math.Clamp(x - 1, 0, across) * step, atRow = row + Math.Clamp(z - 1, 0, along) * step;
                var vertex = At(atColumn, atRow, step);
                if (x == 0 || z == 0 || x == width - 1 || z == along + 2)
                {
                    var outward = new Vector3(x == 0 ? -1 : x == width - 1 ? 1 : 0, 0, z == 0 ? -1 : z == along + 2 ? 1 : 0);
                    vertex.Place += (step < farStep ? new(0, -nearSkirtDepth, 0) : outward * skirtOutward - Vector3.UnitY * skirtDepth) * (step * scale.X);
                }
                vertices[z * width + x] = vertex;
            }

        var triangles = new List<ushort>(width * (along + 3) * 6);
        for (int z = 0; z < along + 2; z++)
            for (int x = 0; x < width - 1; x++)
            {
                int a = z * width + x, b = a + 1, c = a + width, d = c + 1;
                bool forward = MathF.Abs(vertices[a].Place.Y - vertices[d].Place.Y) < MathF.Abs(vertices[b].Place.Y - vertices[c].Place.Y);
                foreach (int i in forward ? (ReadOnlySpan<int>)[a, c, d, a, d, b] : [a, c, b, b, c, d]) triangles.Add((ushort)i);
            }
        return (vertices, [.. triangles]);
    }

    LandVertex At(int column, int row, int step)
    {
        // Vertices are moved randomly to hide the grid, except at the borders between near chunks and around the land.
        bool isFar = step >= farStep;
        float reach = 2 * (isFar ? farShake * step : shake * MathF.Min(1, mostOffGround / (shake * Bend(column, row))));
        float shakeX = column % (isFar ? data.Columns - 1 : cellsPerChunk) == 0 ? 0 : Ripples.Scatter(column, row, 1) - 0.5f,
            shakeZ = row % (isFar ? data.Rows - 1 : cellsPerChunk) == 0 ? 0 : Ripples.Scatter(column, row, 2) - 0.5f;
        float u = (column + shakeX * reach) / (data.Columns - 1), v = (row + shakeZ * reach) / (data.Rows - 1);
        var place = new Vector3(u * data.Size.X, data.HeightAt(u, v), v * data.Size.Z);
        if (step > 1) place.Y -= Ditch(column, row, step);
        var normal = NormalAt(u, v, step) * 127;
        Span<float> shares = stackalloc float[LandPaint.Broad + LandPaint.Narrow];
        paint.Shares(u, v, shares);
        return new LandVertex
        {
            Place = corner + place,
            NormalX = (sbyte)normal.X,
            NormalY = (sbyte)normal.Y,
            NormalZ = (sbyte)normal.Z,
            Coat1 = Share(shares[1]),
            Coat2 = Share(shares[2]),
            Coat3 = Share(shares[3]),
            Coat4 = Share(shares[4]),
            Spots = Share(0.5f + Ripples.Rough(place.X * 0.046f, place.Z * 0.046f, 3, 60) * 0.72f),
            Open = Share(Openness(place)),
            Woods = Share(woods[Math.Min((int)(v * woodsSide), woodsSide - 1) * woodsSide + Math.Min((int)(u * woodsSide), woodsSide - 1)]),
        };
    }

    /// <summary>
    /// How much lower a brook runs past a vertex than the ground there. Wide cells would bridge it, and leave of its water a row of puddles.
    /// </summary>
    float Ditch(int column, int row, int step)
    {
        const float leastDepth = 0.2f, mostDepth = 3;

        float Height(int x, int z) => scale.Y * data.Heights[Math.Clamp(row + z, 0, data.Rows - 1), Math.Clamp(column + x, 0, data.Columns - 1)];
        float deepest = 0, here = Height(0, 0);
        for (int aside = 1 - step; aside < step; aside++)
        {
            float share = (aside + step) / (2f * step);
            Look(Numbers.Lerp(Height(-step, 0), Height(step, 0), share), Height(aside, 0), Height(-step, 0) + Height(step, 0));
            Look(Numbers.Lerp(Height(0, -step), Height(0, step), share), Height(0, aside), Height(0, -step) + Height(0, step));
        }
        for (int aside = 1; aside < step; aside++)
        {
            float share = aside / (float)step;
            for (int x = -1; x <= 1; x++)
                for (int z = -1; z <= 1; z++) Bridge(Height(x * aside, z * aside), Height(x * step, z * step), share);
        }
        return deepest;

        // Where an edge or a diagonal would lead over a brook, both its ends sink.
        void Bridge(float bed, float there, float share)
        {
            if (MathF.Min(here, there) - bed > leastDepth) deepest = MathF.Max(deepest, MathF.Min(Numbers.Lerp(here, there, share) - bed, mostDepth));
        }

        void Look(float banks, float bed, float bothSides)
        {
            if (banks - bed > leastDepth) deepest = MathF.Max(deepest, here - (bothSides / 2 - (banks - bed)));
        }
    }

    /// <summary>How sharply the ground bends at a vertex, as at the foot of a cliff. 0 where it is too steep on all sides to stand there.</summary>
    float Bend(int column, int row)
    {
        float Rise(int x, int z) =>
            scale.Y * (data.Heights[Math.Clamp(row + z, 0, data.Rows - 1), Math.Clamp(column + x, 0, data.Columns - 1)] - data.Heights[row, column]);
        float Across(int x, int z) => MathF.Abs(Rise(x, z) + Rise(-x, -z));
        float Gentlest(int x, int z) => MathF.Min(MathF.Abs(Rise(x, z)), MathF.Abs(Rise(-x, -z)));

        return float.Hypot(Gentlest(1, 0), Gentlest(0, 1)) > scale.X ? 0
            : MathF.Max(MathF.Max(Across(1, 0), Across(0, 1)), MathF.Max(Across(1, 1), Across(1, -1)));
    }

    /// <summary>The normal for the size of the cells that will be drawn.</summary>
    Vector3 NormalAt(float u, float v, int step)
    {
        float du = step * 0.8f / (data.Columns - 1), dv = step * 0.8f / (data.Rows - 1);
        return new Vector3(
            (data.HeightAt(u - du, v) - data.HeightAt(u + du, v)) / (2 * du * data.Size.X), 1,
            (data.HeightAt(u, v - dv) - data.HeightAt(u, v + dv)) / (2 * dv * data.Size.Z)).Normalised();
    }

    /// <summary>The visible share of the sky, which is lower at the foot of cliffs and in hollows.</summary>
    float Openness(Vector3 place)
    {
        const int looks = 12;
        float hidden = 0;
        for (int i = 0; i < looks; i++)
        {
            float way = 2.5f + i * 2;
            var (sine, cosine) = MathF.SinCos(i * 2.4f);
            float height = data.HeightAt((place.X + cosine * way) / data.Size.X, (place.Z + sine * way) / data.Size.Z);
            hidden += MathF.Max(height - place.Y, 0) / way;
        }
        return Math.Clamp(1.06f - hidden / looks * 1.1f, 0.35f, 1);
    }

    static byte Share(float value) => (byte)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
