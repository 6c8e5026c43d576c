/*
 * Builds low plants: fern, big leaves, bush, grass or reeds, flowers and water lilies. Every
 * public method starts with Begin, which opens the part, sets its sway and fetches the leaf paint,
 * and then places its pieces around the root with sizes from the Wish and variation from the dice.
 * Lower levels draw fewer or simpler pieces, and flower, fruit or reed heads on the larger plants
 * appear only at Fine. Grass is the exception for wind: Blade writes sway and normals into the
 * corners itself.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>What grows between the trees.</summary>
static class Undergrowth
{
    /// <summary>
    /// Fronds share the circle evenly with a little jitter and all start at the root; ten at Fine,
    /// otherwise six with a quarter of the segments.
    /// </summary>
    public static void Fern(Bench bench)
    {
        var (plant, leaves) = Begin(bench, 0.7f);
        int fronds = bench.Fine ? 10 : 6;
        for (int i = 0; i < fronds; i++)
        {
            var form = new LeafForm(plant.Dice.Between(1.2f, 1.8f), plant.Dice.Between(0.75f, 1.25f), plant.Dice.Between(0.95f, 1.3f),
                bench.Fine ? 0.6f : 0.34f, bench.Fine, 0.3f);
            plant.Leaf(Vector3.Zero, i * Tau / fronds + plant.Dice.Around(0.25f), form, bench.Fine ? 8 : 2, leaves * plant.Dice.Between(0.92f, 1.06f));
        }
    }

    /// <summary>Broad leaves from one root; in red and orange it is a jungle flower.</summary>
    public static void BigLeaf(Bench bench)
    {
        var (plant, leaves) = Begin(bench, 0.55f);
        float size = bench.Wish.Number("size", 1);
        // The cast cuts off fractions, so 8.9 gives 8 leaves; zero or less gives none.
        int count = (int)bench.Wish.Number("count", 8);
        // Steps of 2.4 radians leave no two leaves in line whatever the count, so it can change
        // freely without gaps on one side.
        for (int i = 0; i < count; i++)
        {
            var form = new LeafForm(plant.Dice.Between(1.3f, 2.2f) * size, plant.Dice.Between(1.1f, 1.9f), plant.Dice.Between(1.05f, 1.5f),
                plant.Dice.Between(0.36f, 0.52f) * size, false, 0.25f);
            plant.Leaf(new(0, -0.05f, 0), i * 2.4f, form, bench.Fine ? 4 : 2, leaves * plant.Dice.Between(0.92f, 1.06f));
        }
        if (bench.Fine && bench.Wish.Has("flower"))
        {
            var petals = bench.Wish.Paint("flower");
            plant.Tube([new(0, 0, 0), new(0.1f, 1.1f * size, 0), new(0.15f, 1.7f * size, 0.1f)], [0.05f, 0.04f, 0.03f], 4, leaves);
            // The petals start just below the end of the stem at 1.7 * size, so they hide it. They
            // keep their own length when size changes.
            for (int i = 0; i < 7; i++) plant.Leaf(new(0.15f, 1.65f * size, 0.1f), i * Tau / 7, new(0.6f, 0.9f, 1, 0.14f), 3, petals);
        }
    }

    public static void Bush(Bench bench)
    {
        var (plant, leaves) = Begin(bench, 0.4f);
        (plant.RoundAbout, plant.Roundness) = (new(0, -0.2f, 0), 0.6f);
        // This clump alone stands for the bush at lower levels; the two lower ones beside it only
        // break up its outline.
        var clumps = new List<Clump> { new(new(0, 0.55f, 0), new(1.05f, 0.85f, 1)) };
        if (bench.Fine)
        {
            clumps.Add(new(new(0.85f, 0.35f, 0.3f), new(0.7f, 0.6f, 0.7f), 0.95f));
            clumps.Add(new(new(-0.6f, 0.3f, 0.65f), new(0.65f, 0.55f, 0.6f), 1.02f));
        }
        plant.Crown([.. clumps], bench.Coarse ? 0 : 1, 0.14f, leaves, bench.Fine ? 22 : 0);
        if (!bench.Fine || !bench.Wish.Has("fruit")) return;

        (plant.RoundAbout, plant.Gloss) = (null, 0.4f);
        for (int i = 0; i < 11; i++)
        {
            float angle = i * 2.4f, high = 0.15f + 0.8f * Ripples.Scatter(i, bench.Wish.Seed);
            // The distances 1.08, 0.88 and 1.02 are just above the main clump's 1.05, 0.85 and 1,
            // so the fruit sits on its surface. Change one and the other must follow.
            var at = new Vector3(0, 0.55f, 0) + new Vector3(Cos(angle) * Cos(high) * 1.08f, Sin(high) * 0.88f, Sin(angle) * Cos(high) * 1.02f);
            plant.Ball(at, new(0.1f), 0, 0, bench.Wish.Paint("fruit"), i, 0);
        }
    }

    /// <summary>A tuft of grass or reeds: narrow blades that lean outwards, as dark at the foot as the ground. Plants are seen from both sides.</summary>
    public static void Tuft(Bench bench)
    {
        // Sway starts at zero because Blade gives each corner its own.
        var (plant, leaves) = Begin(bench, 0);
        float high = bench.Wish.Number("height", 0.6f), spread = bench.Wish.Number("spread", 0.45f), wide = bench.Wish.Number("wide", 0.05f);
        // The lower levels keep three quarters of the blades, rounded down: 12 become 9. Blades
        // are made 1.7 times as wide there to cover the same ground.
        int blades = (int)(bench.Wish.Number("count", 12) * (bench.Fine ? 1 : 0.75f));
        for (int i = 0; i < blades; i++)
        {
            // The square root spreads the blades evenly over the area; without it they would crowd
            // in the middle. With 12 blades and a spread of 0.45 they stand 0.09 to 0.44 from the
            // centre.
            float angle = i * 2.4f, far = spread * Sqrt((i + 0.5f) / blades), length = high * plant.Dice.Between(0.65f, 1.1f),
                turn = plant.Dice.Between(0, Tau);
            Vector3 foot = new(Cos(angle) * far, -0.04f, Sin(angle) * far), side = new Vector3(Cos(turn), 0, Sin(turn)) * wide * (bench.Fine ? 1 : 1.7f);
            var lean = new Vector3(Cos(angle), 0, Sin(angle)) * length * plant.Dice.Between(0.15f, 0.45f);
            // At 55% of its height the blade has made only 35% of its lean, so it starts steep and
            // bends over towards the tip.
            Vector3 middle = foot + new Vector3(0, length * 0.55f, 0) + lean * 0.35f, tip = foot + new Vector3(0, length, 0) + lean;
            Blade(plant, foot, middle, tip, side, leaves, bench.Fine);
        }
        if (!bench.Fine || !bench.Wish.Has("head")) return;
        for (int i = 0; i < 4; i++)
        {
            var top = new Vector3(Cos(i * 1.7f) * spread * 0.5f, high * 1.1f, Sin(i * 1.7f) * spread * 0.5f);
            // The stems are not drawn by Blade, so they need a sway on the shape.
            plant.Sway = 0.8f;
            // Only Y is zeroed, so the stem is vertical; the head reaches from 0.1 below its end
            // to 0.3 above.
            plant.Tube([top with { Y = 0 }, top], [0.02f, 0.015f], 3, leaves);
            plant.Tube([top - new Vector3(0, 0.1f, 0), top + new Vector3(0, 0.3f, 0)], [0.07f, 0.06f], 5, bench.Wish.Paint("head"), 0, true);
        }
    }

    /// <summary>
    /// Draws one blade, then rewrites just the corners it added. Here side is half the width; the
    /// finer form bends at middle, the other is a single triangle that ignores it.
    /// </summary>
    static void Blade(Shape plant, Vector3 foot, Vector3 middle, Vector3 tip, Vector3 side, Paint leaves, bool fine)
    {
        // Only the height above the root bends in the wind.
        int first = plant.Corners.Count;
        if (fine)
        {
            // A wide foot would look cut off where the blade stands alone.
            plant.Quad(foot - side * 0.2f, foot + side * 0.2f, middle + side * 0.85f, middle - side * 0.85f, leaves.Low, leaves.At(0.5f));
            plant.Triangle(middle - side * 0.85f, middle + side * 0.85f, tip, leaves.At(0.5f), leaves.At(0.5f), leaves.High);
        }
        else plant.Triangle(foot - side, foot + side, tip, leaves.Low, leaves.Low, leaves.High);
        // Starting at first leaves earlier blades alone. All normals point up, so a blade is lit
        // like the ground. Sway is the share of the tip's height: a corner at 0.29 under a tip at
        // 0.56 gets 0.52, and a foot below ground gets 0. The floor of 0.1 prevents division by
        // zero.
        for (int i = first; i < plant.Corners.Count; i++)
        {
            var corner = plant.Corners[i];
            plant.Corners[i] = corner with { Normal = Vector3.UnitY, Sway = Math.Clamp(corner.Position.Y / MathF.Max(tip.Y, 0.1f), 0, 1) };
        }
    }

    /// <summary>A few flowers on thin stems.</summary>
    public static void Flowers(Bench bench)
    {
        var (plant, leaves) = Begin(bench, 0.8f);
        Paint petals = bench.Wish.Paint("flower"), heart = Paint.Of("#C98A2A", "#FFD45A");
        bool hangs = bench.Wish.Has("hangs");
        int count = bench.Fine ? 6 : 3, rays = (int)bench.Wish.Number("petals", 6);
        float high = bench.Wish.Number("height", 0.55f), size = bench.Wish.Number("size", 0.15f);
        // This is half a petal's angle: 6 petals give 0.35, 12 give 0.17, and 4 hit the limit of
        // 0.42. With none the division gives infinity, the limit holds and the petal loop draws
        // nothing.
        float half = Min(0.42f, 0.33f * Tau / rays); // many petals are narrow, or they would melt into a plate
        for (int i = 0; i < count; i++)
        {
            // The first flower stands in the middle, the sixth about 0.49 away.
            float angle = i * 2.4f, far = 0.22f * Sqrt(i);
            Vector3 foot = new(Cos(angle) * far, -0.03f, Sin(angle) * far), top = foot * 1.3f + new Vector3(0, high * plant.Dice.Between(0.7f, 1.1f), 0);
            float own = size * plant.Dice.Between(0.75f, 1.1f);
            Vector3 nod = new(Cos(angle * 1.7f) * 0.4f, 0, Sin(angle * 1.7f) * 0.4f); // each looks its own way
            var side = new Vector3(Sin(angle), 0, Cos(angle)) * 0.02f;
            plant.Triangle(foot - side, foot + side, top, leaves.Low, leaves.Low, leaves.High, Vector3.UnitY);
            if (!bench.Fine)
            {
                float wide = size * 0.7f; // a flat piece as wide as the blossom would look like a scrap of paper
                plant.Triangle(top + new Vector3(-wide, 0, -wide), top + new Vector3(0, 0.03f, wide), top + new Vector3(wide, 0, -wide), petals.High);
                continue;
            }
            for (int k = 0; k < rays; k++)
            {
                // Adding i turns each blossom, so their petals do not all point the same way.
                float turn = k * Tau / rays + i;
                Vector3 Out(float by)
                {
                    Vector3 way = new(Cos(turn + by), 0, Sin(turn + by));
                    // Hanging petals reach 0.55 out and 1.3 down, like a bell. Others rise by 0.4
                    // plus the part of nod in their direction; nod is 0.4 long, so one side lies
                    // flat while the opposite one rises 0.8.
                    return top + (hangs ? way * 0.55f - new Vector3(0, 1.3f, 0) : way + new Vector3(0, 0.4f + Vector3.Dot(way, nod), 0)) * own;
                }
                plant.Triangle(top, Out(half), Out(-half), petals.Low, petals.High, petals.High, Vector3.UnitY);
            }
            // A bell hides its inside, so it gets no heart.
            if (hangs) continue;

            for (int k = 0; k < 3; k++)
            {
                // The rim lies at a quarter of its radius above top and the point at half of own,
                // which makes a low cone with three sides.
                Vector3 Rim(int corner) => top + new Vector3(Cos(corner * Tau / 3 + i), 0.25f, Sin(corner * Tau / 3 + i)) * own * 0.4f;
                plant.Triangle(top + new Vector3(0, own * 0.5f, 0), Rim(k + 1), Rim(k), heart.High, heart.Low, heart.Low, Vector3.UnitY);
            }
        }
    }

    /// <summary>Round leaves on the water, one with a flower.</summary>
    public static void Lilies(Bench bench)
    {
        var (plant, leaves) = Begin(bench, 0.05f);
        for (int i = 0; i < (bench.Fine ? 5 : 3); i++)
        {
            // Leaves wind outwards from the centre by 0.55 each, which keeps later ones mostly
            // clear of each other.
            float angle = i * 2.4f, far = 0.55f * i, radius = plant.Dice.Between(0.4f, 0.75f);
            var centre = new Vector3(Cos(angle) * far, 0.05f, Sin(angle) * far);
            int sides = bench.Fine ? 9 : 5;
            // One triangle is left out on purpose: it is the notch of a lily leaf, 40 degrees with
            // 9 sides and 72 with 5. Adding i in Rim turns the notch.
            for (int k = 0; k < sides - 1; k++)
            {
                // The rim is 0.04 above the centre, so the leaf is a shallow dish.
                Vector3 Rim(int n) => centre + new Vector3(Cos(n * Tau / sides + i) * radius, 0.04f, Sin(n * Tau / sides + i) * radius);
                plant.Triangle(centre, Rim(k + 1), Rim(k), leaves.At(0.35f), leaves.High, leaves.High);
            }
            if (i == 1 && bench.Fine)
                for (int k = 0; k < 8; k++)
                    plant.Leaf(centre + new Vector3(0, 0.05f, 0), k * Tau / 8, new(0.38f, 1.3f, 0.9f, 0.1f), 2, bench.Wish.Paint("flower", "#F2B8CC"));
        }
    }

    /// <summary>
    /// Sets the sway before anything is drawn, so the pieces added next take it.
    /// </summary>
    static (Shape, Paint) Begin(Bench bench, float sway)
    {
        var plant = bench.Part(bench.Wish.Name);
        plant.Sway = sway;
        return (plant, bench.Wish.Paint("leaves"));
    }
}
