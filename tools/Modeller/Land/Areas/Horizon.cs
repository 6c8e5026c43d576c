using static System.MathF;

namespace Modeller.Land.Areas;

/// <summary>The mountains around an area. Nobody gets there, and nobody who flies in the area sees over them.</summary>
static class Horizon
{
    public const int Sides = 4;

    const int across = 50;
    const float half = Ground.Size / 2, hem = 8;

    readonly record struct Slope(Vector3 Place, Vector3 Up);

    /// <summary>Distances from the border. The first row lies hidden under the area's own ground.</summary>
    static readonly float[] rows = [-14, 0, 14, 32, 54, 80, 110, 145, 185, 230, 280, 335, 395];

    /// <summary>One of the four sides: north, east, south and west.</summary>
    public static Model Side(int side, AreaPlan plan, Ground ground)
    {
        var points = new Vector3[rows.Length, across + 1];
        for (int row = 0; row < rows.Length; row++)
            for (int column = 0; column <= across; column++)
            {
                float along = column * 2f / across - 1;
                var border = side switch { 0 => new Vector2(along, 1), 1 => new(1, -along), 2 => new(-along, -1), _ => new(-1, along) } * half;
                var place = border * (1 + rows[row] / half);
                if (rows[row] > 0) place += Shake(place) * (rows[row] - rows[row - 1]) * 0.5f;
                points[row, column] = new(place.X, Height(border, place, rows[row], plan, ground), place.Y);
            }

        var shape = new Shape();
        for (int row = 0; row + 1 < rows.Length; row++)
            for (int column = 0; column < across; column++)
            {
                Slope a = At(row, column), b = At(row, column + 1), c = At(row + 1, column), d = At(row + 1, column + 1);
                bool isForward = Abs(a.Place.Y - d.Place.Y) < Abs(b.Place.Y - c.Place.Y);
                Add(a, c, isForward ? d : b);
                if (isForward) Add(a, d, b);
                else Add(b, c, d);
            }
        return new() { Parts = { new("Horizon", 0, Vector3.Zero, shape) } };

        Slope At(int row, int column)
        {
            Vector3 along = points[row, Math.Min(column + 1, across)] - points[row, Math.Max(column - 1, 0)],
                outward = points[Math.Min(row + 1, rows.Length - 1), column] - points[Math.Max(row - 1, 0), column];
            return new(points[row, column], Shape.Unit(Vector3.Cross(outward, along)));
        }

        // Paint and light run over the edges, or all that the haze leaves of a mountain would be a heap of shards.
        void Add(Slope a, Slope b, Slope c)
        {
            const float Smooth = 0.65f;
            var facet = Shape.Unit(Vector3.Cross(b.Place - a.Place, c.Place - a.Place));
            shape.Triangle(a.Place, b.Place, c.Place, Colour(a, plan), Colour(b, plan), Colour(c, plan),
                Shape.Unit(Vector3.Lerp(facet, Shape.Unit(a.Up + b.Up + c.Up), Smooth)));
        }
    }

    /// <summary>Otherwise the corners of all rows would lie in line for somebody in the middle of the area.</summary>
    static Vector2 Shake(Vector2 place)
    {
        var (column, row) = ((int)place.X, (int)place.Y);
        return new(Ripples.Scatter(column, row, 1) - 0.5f, Ripples.Scatter(column, row, 2) - 0.5f);
    }

    /// <summary>It begins as the area ends, and soon has valleys and peaks of its own. The last ones are the highest.</summary>
    static float Height(Vector2 border, Vector2 place, float away, AreaPlan plan, Ground ground)
    {
        if (away < 0) return ground.At(place) - hem;

        float peaks = 0.55f + 0.85f * Relief.Crests(place.X / 250, place.Y / 250, 3, plan.Mountains.Seed);
        float own = plan.Horizon * peaks * float.Lerp(0.35f, 1, Curves.Step(30, rows[^2], away));
        return float.Lerp(Lowest(border, ground) - 0.4f, own, Curves.Step(0, 90, away));
    }

    /// <summary>The rows are coarser than the ground beside them, and must not stand out of it.</summary>
    static float Lowest(Vector2 border, Ground ground)
    {
        const float Beside = half / across;
        float low = ground.At(border);
        for (float x = -Beside; x <= Beside; x += Beside)
            for (float z = -Beside; z <= Beside; z += Beside) low = Min(low, ground.At(border + new Vector2(x, z)));
        return low;
    }

    static Vector3 Colour(Slope at, AreaPlan plan)
    {
        var (place, up) = at;
        const float Bare = 104;
        Vector3 Of(string layer) => Paint.Read(plan.Colours[layer]);
        float spots = Ripples.At(place.X / 45, place.Z / 45, 12);
        float rock = Max(Curves.Step(0.86f, 0.76f, up.Y + 0.05f * spots), plan.Colours.ContainsKey("Peak") ? Curves.Step(Bare - 20, Bare, place.Y + 12 * spots) : 0);
        var colour = Vector3.Lerp(Vector3.Lerp(Of("Lush"), Of("Litter"), 0.5f + 0.5f * spots) * 0.86f, Of("Rock"), rock);
        if (!plan.Colours.ContainsKey("Peak")) return colour;

        float snow = up.Y + 0.06f * spots + Min((place.Y - plan.SnowLine) * 0.003f, 0.3f) - 0.84f;
        return Vector3.Lerp(colour, Of("Peak") * 0.86f, Math.Clamp(snow * 6, 0, 1) * rock);
    }
}
