/*
 * Adds posts, fences, pennants, lanterns, roofs, windows and doors to a Shape, which holds all the
 * geometry; the methods keep no state of their own. Small irregularities come from the shape's
 * Dice, so adding or moving a draw shifts the later ones, while Roof takes its variation from tile
 * indices through Ripples.Scatter. Window and Door build in a local frame from Shape.At, with z
 * pointing out of the wall. Sway and Shines affect what is added while they are set, so they must
 * be put back afterwards.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>The wood and colours that a builder of an area works with.</summary>
public sealed record Timber(Paint Wood, Paint Board, Paint Stone, Paint Accent, Paint Second, bool Snow)
{
    public static Timber Of(Description wish) => new(
        wish.Paint("wood", "#7D5236"), wish.Paint("board", "#B98A5A"), wish.Paint("stone", "#94918F"),
        wish.Paint("accent", "#CF4B3A"), wish.Paint("second", "#E9B23F"), wish.Has("snow"));
}

/// <summary>What all built things are put together from.</summary>
static class Carpentry
{
    /// <summary>An upright post on a stone foot, a little crooked.</summary>
    public static void Post(this Shape shape, Vector3 foot, float high, float thick, Timber timber, bool footed = false)
    {
        // Scaled by the height, so tall and short posts lean by similar angles.
        var lean = new Vector3(shape.Dice.Around(0.02f), 1, shape.Dice.Around(0.02f)) * high;
        // Starts 0.4 below the foot, so that uneven ground leaves no gap under the post.
        shape.Beam(foot - new Vector3(0, 0.4f, 0), foot + lean, thick, thick, timber.Wood * shape.Dice.Between(0.92f, 1.06f), 0.88f);
        if (footed) shape.Box(foot + new Vector3(0, 0.16f, 0), new(thick * 1.8f, 0.5f, thick * 1.8f), timber.Stone, shape.Dice.Around(0.2f), 0, 0, 0.82f);
        if (timber.Snow) shape.Box(foot + lean + new Vector3(0, 0.04f, 0), new(thick * 1.15f, 0.1f, thick * 1.15f), Paint.White);
    }

    /// <summary>A board between two points, standing on its narrow edge.</summary>
    public static void Rail(this Shape shape, Vector3 from, Vector3 to, float high, Timber timber)
    {
        var along = to - from;
        float flat = new Vector2(along.X, along.Z).Length();
        // The box is built along x, then turned to the rail's heading and tilted by its slope. For
        // a run of 4 and a rise of 3 it is 5.16 long; the extra 0.16 lets the ends reach into the
        // posts.
        shape.Box((from + to) / 2, new(along.Length() + 0.16f, high, 0.09f), timber.Board * shape.Dice.Between(0.84f, 1.06f), Atan2(-along.Z, along.X), 0,
            Atan2(along.Y, flat));
    }

    /// <summary>One stretch of fence from post to post; the first post belongs to it.</summary>
    public static void FenceBay(this Shape shape, Vector3 from, Vector3 to, float high, Timber timber, int rails = 3)
    {
        // Only the near post is built, so a run of bays needs one more Post at its far end.
        shape.Post(from, high, 0.26f, timber);
        for (int i = 0; i < rails; i++)
        {
            // Three rails sit at 0.28, 0.57 and 0.86 of the height, before the jitter. Math.Max
            // keeps a single rail from dividing by zero; it sits at 0.28.
            var lift = new Vector3(0, high * (0.28f + 0.58f * i / Math.Max(1, rails - 1)) + shape.Dice.Around(0.05f), 0);
            shape.Rail(from + lift, to + lift + new Vector3(0, shape.Dice.Around(0.04f), 0), 0.17f, timber);
        }
    }

    /// <summary>A curved horn, the sign of the dinosaur riders.</summary>
    public static void Horn(this Shape shape, Vector3 foot, Vector3 out_, float size, int sides = 6) =>
        shape.Tube([foot, foot + out_ * size * 0.5f + new Vector3(0, 0.2f, 0) * size, foot + out_ * size * 0.85f + new Vector3(0, 0.65f, 0) * size,
            foot + out_ * size * 0.8f + new Vector3(0, 1.25f, 0) * size],
            [0.2f * size, 0.17f * size, 0.11f * size, 0.01f], sides, Paint.Bone);

    /// <summary>A swallow-tailed pennant that moves in the wind.</summary>
    public static void Pennant(this Shape shape, Vector3 top, float length, Paint cloth)
    {
        // Kept so that the caller's sway returns after the cloth is drawn.
        var sway = shape.Sway;
        var ahead = Shape.Unit(new Vector3(0.8f, -0.06f, 0.55f));
        Vector3 drop = new(0, -length * 0.36f, 0);
        for (int i = 0; i < 3; i++)
        {
            // The three parts sway by 0.3, 0.6 and 0.9, so the cloth moves more the farther it is
            // from the pole.
            shape.Sway = 0.3f + 0.3f * i;
            Vector3 a = top + ahead * length * i / 3, b = top + ahead * length * (i + 1) / 3 + new Vector3(0, i == 1 ? -0.08f : 0.04f, 0);
            float narrowA = 1 - 0.13f * i, narrowB = 1 - 0.13f * (i + 1), light = i % 2 == 0 ? 1 : 0.87f;
            if (i < 2) shape.Sheet(a + drop * narrowA, b + drop * narrowB, b, a, cloth.High * light, cloth.High * light);
            else
            {
                // The last part is cut into two tails: this point lies 45% of the way along it,
                // and the cloth ends there between the tips.
                var notch = Vector3.Lerp(a, b, 0.45f) + drop * 0.4f;
                foreach (var (edge, tip) in (ReadOnlySpan<(Vector3, Vector3)>)[(a, b), (a + drop * narrowA, b + drop * narrowB)])
                {
                    // Each triangle is added in both windings, so that the cloth shows from either
                    // side.
                    shape.Triangle(edge, notch, tip, cloth.High * light);
                    shape.Triangle(edge, tip, notch, cloth.High * light);
                }
                shape.Triangle(a, a + drop * narrowA, notch, cloth.High * light);
                shape.Triangle(a, notch, a + drop * narrowA, cloth.High * light);
            }
        }
        shape.Sway = sway;
    }

    public static void Lantern(this Shape shape, Vector3 hook, float size = 1)
    {
        var centre = hook - new Vector3(0, 0.42f, 0) * size;
        shape.Box(hook - new Vector3(0, 0.08f, 0) * size, new Vector3(0.05f, 0.2f, 0.05f) * size, Paint.Iron);
        shape.Box(centre + new Vector3(0, 0.23f, 0) * size, new Vector3(0.4f, 0.1f, 0.4f) * size, Paint.Iron, 0, 0, 0, 0.55f);
        shape.Box(centre - new Vector3(0, 0.21f, 0) * size, new Vector3(0.32f, 0.06f, 0.32f) * size, Paint.Iron);
        shape.Shines = true;
        shape.Box(centre, new Vector3(0.25f, 0.36f, 0.25f) * size, Paint.LampLight);
        // Ends as false whatever it was before, so a caller that wants more shining parts must set
        // it again.
        shape.Shines = false;
    }

    /// <summary>
    /// A saddle roof with its ridge along x. The eaves are flatter than the ridge, the ridge sags, and every course of shingles
    /// lies a little over the one below.
    /// </summary>
    public static void Roof(this Shape shape, float length, float depth, float eaves, float ridge, Paint tiles, Paint trim, bool snow, bool fine)
    {
        // The coarse roof has one column, whose two ends have no sag, so its ridge is straight.
        int courses = fine ? 4 : 2, columns = fine ? 6 : 1;
        for (int hand = -1; hand <= 1; hand += 2)
        {
            for (int i = 0; i < courses; i++)
                for (int k = 0; k < columns; k++)
                {
                    // Higher courses are wholly white under snow, while the lowest shows some bare
                    // tiles.
                    bool white = snow && (i > 0 || Ripples.Scatter(k, i, hand + 3) > 0.55f);
                    var paint = (white ? Paint.White : tiles) * (0.92f + 0.14f * Ripples.Scatter(k, i, hand + 2));
                    // The lower edge of a course stands out over the next one.
                    Vector3 a = Point(k, i, -0.1f), b = Point(k + 1, i, -0.1f), c = Point(k + 1, i + 1, 0), d = Point(k, i + 1, 0);
                    Vector3 lip = new(0, -0.13f, 0);
                    Side(a, b, c, d, paint.Low, paint.High);
                    // A narrow strip hanging from the lower edge gives the course its thickness,
                    // darker than the tiles.
                    Side(a + lip, b + lip, b, a, paint.Low * 0.8f, paint.Low * 0.9f);
                }
            Vector3 e = Point(0, 0, 0), f = Point(columns, 0, 0), g = Point(columns, courses, 0), h = Point(0, courses, 0), under = new(0, -0.16f, 0);
            // The underside, with its corners in the opposite turn so that it faces down.
            Side(f + under, e + under, h + under, g + under, trim.Low * 0.6f, trim.Low * 0.6f);
            shape.Beam(e + under, h + under, 0.12f, 0.34f, trim);
            shape.Beam(f + under, g + under, 0.12f, 0.34f, trim);

            // The two slopes mirror each other in z, which reverses the winding; swapping the
            // corners in pairs keeps both facing outwards.
            void Side(Vector3 p, Vector3 q, Vector3 r, Vector3 s, Vector3 low, Vector3 high)
            {
                if (hand > 0) shape.Quad(p, q, r, s, low, high);
                else shape.Quad(q, p, s, r, low, high);
            }
            // A point on the slope: course 0 is the eaves and the last course the ridge, while
            // out_ pushes it outwards from the ridge.
            Vector3 Point(int column, int course, float out_)
            {
                float x = columns == 0 ? 0 : column * 2f / columns - 1, t = course / (float)courses;
                // A quarter of the way in, the roof has about 30% of its rise, and halfway 54%.
                // The sag is 4% of the rise at mid-length and nothing at the gable ends.
                float sag = 0.04f * (ridge - eaves) * (1 - x * x), height = eaves + (ridge - eaves) * Pow(t, 0.82f) * (0.9f + 0.1f * t);
                return new(x * length / 2 * (1 + 0.04f * t), height - sag, hand * (depth / 2 * (1 - t) - out_));
            }
        }

        // The beam on top reaches into the tiles beside it, or its worn lower edge would draw a dashed line.
        const float wide = 0.3f, above = 0.13f, worn = 1.25f;
        // Beside is how far up the slope the beam's side edges meet the tiles, and drop how far
        // those lie below the ridge, sag included. With depth 6 and a rise of 2 these are 0.95 and
        // about 0.17, so the beam is about 0.38 high. Depth must not be below 0.3, or Pow gets a
        // negative base.
        float beside = 1 - wide / depth, drop = (ridge - eaves) * (1.04f - Pow(beside, 0.82f) * (0.9f + 0.1f * beside)), high = (above + drop) * worn;
        // Lowered by half its height, so that a taller beam grows downwards and its top stays 0.13
        // above the ridge.
        var end = new Vector3(length / 2 * 1.06f, ridge + above - high / 2, 0);
        shape.Beam(end with { X = -end.X }, end, wide, high, snow ? Paint.White : trim * 1.1f);
    }

    public static void Window(this Shape shape, Vector3 centre, float yaw, float wide, float high, Timber timber)
    {
        var wall = shape.At(centre, yaw);
        wall.Shines = true;
        wall.Box(new(0, 0, 0.02f), new(wide, high, 0.08f), Paint.LampLight);
        wall.Shines = false;
        wall.Box(new(0, 0, 0.07f), new(0.07f, high, 0.06f), timber.Wood);
        wall.Box(new(0, 0, 0.07f), new(wide, 0.07f, 0.06f), timber.Wood);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            wall.Box(new(side * (wide / 2 + 0.06f), 0, 0.05f), new(0.14f, high + 0.2f, 0.14f), timber.Wood);
            // For a window 1 wide, the frame ends at 0.63 from the middle and the shutter starts
            // at 0.67, before its slight turn.
            wall.Box(new(side * (wide * 0.78f + 0.1f), 0, 0.08f), new(wide * 0.42f, high, 0.07f), timber.Second * 0.9f, side * 0.15f);
        }
        wall.Box(new(0, high / 2 + 0.08f, 0.05f), new(wide + 0.34f, 0.15f, 0.16f), timber.Wood);
        wall.Box(new(0, -high / 2 - 0.08f, 0.1f), new(wide + 0.4f, 0.13f, 0.28f), timber.Wood);
    }

    public static void Door(this Shape shape, Vector3 foot, float yaw, Timber timber)
    {
        var wall = shape.At(foot, yaw);
        // Planks 0.3 wide at a spacing of 0.32 leave narrow gaps, and alternating shades set them
        // apart.
        for (int i = 0; i < 4; i++) wall.Box(new(-0.48f + i * 0.32f, 1.12f, 0.03f), new(0.3f, 2.2f, 0.1f), timber.Accent * (i % 2 == 0 ? 0.78f : 0.72f));
        wall.Box(new(0, 0.6f, 0.1f), new(1.2f, 0.14f, 0.05f), timber.Wood);
        wall.Box(new(0, 1.7f, 0.1f), new(1.2f, 0.14f, 0.05f), timber.Wood);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1]) wall.Box(new(side * 0.74f, 1.15f, 0.06f), new(0.2f, 2.35f, 0.2f), timber.Wood);
        wall.Box(new(0, 2.4f, 0.08f), new(1.9f, 0.24f, 0.26f), timber.Wood);
        wall.Ball(new(0.45f, 1.1f, 0.14f), new(0.07f), 0, 0, timber.Second, 1, 0);
        // The doorstep's top lies 0.1 above the foot, and most of it is sunk below.
        wall.Box(new(0, -0.05f, 0.55f), new(1.7f, 0.3f, 0.9f), timber.Stone);
    }
}
