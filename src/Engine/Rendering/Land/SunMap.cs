/*
 * Calculates how much sunlight reaches a square grid of ground points, once, in the constructor.
 * Rays toward the sun are first tested against the hills at half resolution, then the result is
 * widened to the full grid and copied. Each thrower then darkens the copy through a flat mask of
 * its mesh, so the hills must be finished before the first thrower. At and Around only read the
 * finished copy.
 */
using System.Numerics;

namespace Engine;

/// <summary>An object that casts a shadow on the land. Its position is relative to the terrain's corner.</summary>
readonly record struct ShadowThrower(Mesh Mesh, Vector3 Foot, float Heading, float Width, float Height);

/// <summary>
/// The sunlight at each point of the ground for one direction of the sun: past hills alone, and past everything that stands on them.
/// </summary>
sealed class SunMap
{
    /// <summary>
    /// Must be a power of two, because Throw wraps the heading with a bit mask. Eight gives turns
    /// of 45 degrees.
    /// </summary>
    const int headings = 8;
    const float maskCell = 0.5f, longestShadow = 420, softness = 0.035f;

    readonly TerrainData data;
    readonly Vector3 toSun;

    /// <summary>The movement of a shadow along x and z per unit of height.</summary>
    readonly Vector2 push;
    /// <summary>
    /// The cell size comes from the terrain's X size and serves along z too, so the grid covers a
    /// square with that edge.
    /// </summary>
    readonly float cell, highest;

    /// <summary>The sunlight that the hills let through, row by row, from 0 to 1.</summary>
    public float[] PastHills { get; }
    public float[] PastAll { get; }
    public int Side { get; }

    /// <summary>
    /// The side must be even and at least 4: the hills are calculated on side / 2 points and
    /// doubled, and Widen needs two neighbours in each direction.
    /// </summary>
    public SunMap(TerrainData data, Vector3 toSun, IEnumerable<ShadowThrower> throwers, int side)
    {
        Side = side;
        cell = data.Size.X / side;
        highest = data.Size.Y;
        this.data = data;
        // A sun at or below the horizon is raised a little, which keeps the division by Y below
        // finite and shadows limited in length.
        this.toSun = new Vector3(toSun.X, MathF.Max(toSun.Y, 0.08f), toSun.Z).Normalised();
        // The minus sign sends shadows away from the sun. With toSun (0.6, 0.8, 0) the push is
        // (-0.75, 0), so a tip 4 units high darkens the ground 3 units toward negative x.
        push = new Vector2(this.toSun.X, this.toSun.Z) / -this.toSun.Y;

        PastHills = Widen(FindPastHills(side / 2), side / 2);
        PastAll = [.. PastHills];
        var masks = new Dictionary<(Mesh, int), Mask>();
        foreach (var thrower in throwers) Throw(thrower, masks);
    }

    /// <summary>x and z are relative to the terrain's corner.</summary>
    public float At(float x, float z) =>
        PastAll[Math.Clamp((int)(z / cell), 0, Side - 1) * Side + Math.Clamp((int)(x / cell), 0, Side - 1)];

    /// <summary>Like <see cref="At"/>, but interpolated.</summary>
    public float Around(float x, float z)
    {
        // Values belong to cell centres, hence the half. At x = 2.25 cells, left is 1.75, so
        // columns 1 and 2 are blended with u = 0.75.
        float left = x / cell - 0.5f, near = z / cell - 0.5f, u = left - MathF.Floor(left), v = near - MathF.Floor(near);
        float Cell(int column, int row) => At((MathF.Floor(left) + column + 0.5f) * cell, (MathF.Floor(near) + row + 0.5f) * cell);
        return float.Lerp(float.Lerp(Cell(0, 0), Cell(1, 0), u), float.Lerp(Cell(0, 1), Cell(1, 1), u), v);
    }

    /// <summary>Calculates for every second point how much sunlight passes the hills.</summary>
    float[] FindPastHills(int half)
    {
        const float step = 5;
        var lit = new float[half * half];
        var flat = new Vector2(toSun.X, toSun.Z) / new Vector2(toSun.X, toSun.Z).Length();
        float rise = toSun.Y / new Vector2(toSun.X, toSun.Z).Length();
        Parallel.For(0, half, row =>
        {
            for (int column = 0; column < half; column++)
            {
                float x = (column + 0.5f) * cell * 2, z = (row + 0.5f) * cell * 2, height = HeightAt(x, z) + 0.4f, least = 1;
                for (float way = step; way < longestShadow && least > 0; way += step + way * 0.01f)
                {
                    float light = height + rise * way;
                    // Above the terrain's greatest height no hill can block the ray any more.
                    if (light > highest) break;
                    // The ray's clearance over the ground is divided by a blur that widens with
                    // distance; a ray that just grazes gives 0.5. At way 40 the blur is 2, so 0.5
                    // units of clearance give 0.75 and 1 unit below the ground gives 0.
                    least = MathF.Min(least, (light - HeightAt(x + flat.X * way, z + flat.Y * way)) / (way * softness + 0.6f) + 0.5f);
                }
                lit[row * half + column] = Math.Clamp(least, 0, 1);
            }
        });
        return lit;
    }

    /// <summary>Doubles the resolution with interpolation.</summary>
    static float[] Widen(float[] from, int half)
    {
        var to = new float[half * half * 4];
        Parallel.For(0, half * 2, row =>
        {
            // The limit of half - 2 keeps the next row inside the source. Row 3 lies between
            // source rows 1 and 2 with v = 0.25; at the borders v is clamped, which repeats the
            // edge value.
            int near = Math.Clamp((row - 1) / 2, 0, half - 2);
            float v = Math.Clamp((row + 0.5f) / 2 - 0.5f - near, 0, 1);
            for (int column = 0; column < half * 2; column++)
            {
                int left = Math.Clamp((column - 1) / 2, 0, half - 2), at = near * half + left;
                float u = Math.Clamp((column + 0.5f) / 2 - 0.5f - left, 0, 1);
                to[row * half * 2 + column] = float.Lerp(float.Lerp(from[at], from[at + 1], u), float.Lerp(from[at + half], from[at + half + 1], u), v);
            }
        });
        return to;
    }

    void Throw(in ShadowThrower thrower, Dictionary<(Mesh, int), Mask> masks)
    {
        // Rounds to the nearest of the eight turns and wraps: 350 degrees gives 8, which becomes
        // 0, and -45 gives -1, which becomes 7.
        int heading = (int)MathF.Round(thrower.Heading / 360 * headings) & headings - 1;
        if (!masks.TryGetValue((thrower.Mesh, heading), out var mask))
            masks[(thrower.Mesh, heading)] = mask = new Mask(thrower.Mesh, heading * 360f / headings, push);

        // With a margin, because shadows are longer on a slope that falls away.
        var (foot, width) = (thrower.Foot, thrower.Width);
        var (low, high) = (mask.Low * width - new Vector2(4), mask.High * width + new Vector2(4));
        int left = Math.Max((int)((foot.X + low.X) / cell), 0), right = Math.Min((int)((foot.X + high.X) / cell), Side - 1);
        int near = Math.Max((int)((foot.Z + low.Y) / cell), 0), far = Math.Min((int)((foot.Z + high.Y) / cell), Side - 1);
        for (int row = near; row <= far; row++)
            for (int column = left; column <= right; column++)
            {
                float x = (column + 0.5f) * cell, z = (row + 0.5f) * cell;
                // Slides the ground point along the sunray to the level of the foot, where the
                // mask is valid. With a push of (-0.75, 0), a point 2 units below the foot at x =
                // -4.5 is looked up at -3.
                var place = new Vector2(x - foot.X, z - foot.Z) + push * (HeightAt(x, z) - foot.Y);
                // Multiplying lets shadows overlap without going below 0: two that each take half
                // leave a quarter. It also makes the order of throwers irrelevant, apart from
                // rounding.
                PastAll[row * Side + column] *= 1 - mask.At(place / width, cell / width);
            }
    }

    /// <summary>
    /// Rays can run past the border, so fractions below 0 or above 1 are passed on too.
    /// </summary>
    float HeightAt(float x, float z) => data.HeightAt(x / data.Size.X, z / data.Size.Z);

    /// <summary>The shadow of a mesh at the origin on level ground.</summary>
    sealed class Mask
    {
        readonly bool[] dark;
        readonly int columns, rows;

        public Vector2 Low { get; }
        public Vector2 High { get; }

        public Mask(Mesh mesh, float heading, Vector2 push)
        {
            var turn = Turn.Yaw(heading);
            var thrown = new Vector2[mesh.Positions.Length];
            var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            for (int i = 0; i < thrown.Length; i++)
            {
                var corner = Vector3.Transform(mesh.Positions[i], turn);
                // Flattens each corner along the sunray, using the same push as Throw, so both
                // agree on where a shadow falls.
                thrown[i] = new Vector2(corner.X, corner.Z) + push * corner.Y;
                (low, high) = (Vector2.Min(low, thrown[i]), Vector2.Max(high, thrown[i]));
            }
            (Low, High) = (low, high);
            (columns, rows) = ((int)((high.X - low.X) / maskCell) + 1, (int)((high.Y - low.Y) / maskCell) + 1);
            dark = new bool[columns * rows];
            for (int i = 0; i < mesh.Triangles.Length; i += 3)
                Fill((thrown[mesh.Triangles[i]] - low) / maskCell, (thrown[mesh.Triangles[i + 1]] - low) / maskCell,
                    (thrown[mesh.Triangles[i + 2]] - low) / maskCell);
        }

        /// <summary>The darkness of a small square around a point.</summary>
        public float At(Vector2 place, float width)
        {
            // Nine samples spread around the point soften the edge in steps of one ninth.
            const int samples = 3;
            int count = 0;
            for (int z = 0; z < samples; z++)
                for (int x = 0; x < samples; x++)
                {
                    var cell = (place + new Vector2(x - 1, z - 1) * width / samples * 1.4f - Low) / maskCell;
                    // Places outside the mask count as lit. The test for negatives comes before
                    // the cast, which would turn -0.5 into cell 0.
                    if (cell.X >= 0 && cell.Y >= 0 && cell.X < columns && cell.Y < rows && dark[(int)cell.Y * columns + (int)cell.X]) count++;
                }
            return count / (float)(samples * samples);
        }

        /// <summary>
        /// Marks the cells whose centre lies in the triangle. Corners are in cells counted from the
        /// mask's low corner, so they are never negative and only the upper limits are checked.
        /// </summary>
        void Fill(Vector2 a, Vector2 b, Vector2 c)
        {
            float area = Side(a, b, c);
            // A triangle seen edge-on covers nothing, and its area of 0 could not be divided by
            // below.
            if (area == 0) return;

            int left = (int)MathF.Min(a.X, MathF.Min(b.X, c.X)), right = (int)MathF.Max(a.X, MathF.Max(b.X, c.X));
            int near = (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y)), far = (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y));
            for (int row = near; row <= far && row < rows; row++)
                for (int column = left; column <= right && column < columns; column++)
                {
                    var p = new Vector2(column + 0.5f, row + 0.5f);
                    // Dividing by the signed area makes the test work for both windings. For
                    // (0,0), (4,0), (0,4) the area value is 16 and the centre (0.5, 0.5) gives 2,
                    // 12 and 2, all of the same sign, so it is inside.
                    if (Side(a, b, p) / area >= 0 && Side(b, c, p) / area >= 0 && Side(c, a, p) / area >= 0) dark[row * columns + column] = true;
                }

            static float Side(Vector2 from, Vector2 to, Vector2 p) => (to.X - from.X) * (p.Y - from.Y) - (to.Y - from.Y) * (p.X - from.X);
        }
    }
}
