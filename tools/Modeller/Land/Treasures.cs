/*
 * Builds the models of things to gather: crystals, ore, a herb and mushrooms. Each public method
 * reads its paints from the Wish, fills one main part under the Wish's name and then adds smaller
 * copies as separate parts, "Extra 0" to "Extra 2", around it, so that they can be shown on their
 * own. The repeated pieces come from private or local helpers that take a shape and a foot or
 * centre. Gloss and Shines are state on the shape: a helper sets them before the pieces they
 * concern and resets them afterwards.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>What can be gathered. Stronger ones show their extra pieces.</summary>
static class Treasures
{
    /// <summary>
    /// Crystals and Ore divide the circle by this number, but Herb and Mushrooms step by a fixed
    /// 2.1 radians. That fits three only: a fourth would stand at 6.3, a full turn, on top of the
    /// first.
    /// </summary>
    const int extras = 3;

    /// <summary>Shining crystals that grow out of dark stone.</summary>
    public static void Crystals(Bench bench)
    {
        Paint crystal = bench.Wish.Paint("crystal"), stone = bench.Wish.Paint("stone", "#6A6470");
        var node = bench.Part(bench.Wish.Name);
        // Steps of 1.7 radians, about 97 degrees, put the four stones around the middle, and Seed
        // + i gives each a seed of its own.
        for (int i = 0; i < 4; i++)
            node.Stone(new(Cos(i * 1.7f) * 0.6f, 0, Sin(i * 1.7f) * 0.6f), new Vector3(0.75f, 0.45f, 0.65f) * node.Dice.Between(0.7f, 1.1f),
                bench.Fine ? 1 : 0, 9, stone, stone.High * 1.15f, bench.Wish.Seed + i);
        Cluster(node, new(0, 0.1f, 0), 1.9f, bench.Fine ? 6 : 3, crystal);
        for (int i = 0; i < extras; i++)
        {
            float angle = i * Tau / extras + 0.5f;
            Cluster(bench.Part($"Extra {i}"), new(Cos(angle) * 0.95f, 0, Sin(angle) * 0.95f), 1.05f, bench.Fine ? 3 : 1, crystal);
        }
    }

    /// <summary>
    /// The first crystal stands upright on the foot at full height; the others start 0.25 away,
    /// lean outwards and stay shorter. For a height of 1.9 they measure 0.76 to 1.43.
    /// </summary>
    static void Cluster(Shape node, Vector3 foot, float high, int count, Paint crystal)
    {
        for (int i = 0; i < count; i++)
        {
            // Steps of 2.4 radians, near the golden angle, keep crystals from lining up, and
            // foot.X turns each cluster differently.
            float angle = i * 2.4f + foot.X * 3, lean = i == 0 ? 0.08f : node.Dice.Between(0.35f, 0.75f),
                length = high * (i == 0 ? 1 : node.Dice.Between(0.4f, 0.75f));
            node.Shines = true;
            node.Crystal(foot + new Vector3(Cos(angle), 0, Sin(angle)) * (i == 0 ? 0 : 0.25f), new(Cos(angle) * lean, 1, Sin(angle) * lean), length,
                length * 0.16f, crystal * node.Dice.Between(0.8f, 1.04f));
            node.Shines = false;
        }
    }

    /// <summary>A rock with lumps of bright metal.</summary>
    public static void Ore(Bench bench)
    {
        Paint metal = bench.Wish.Paint("metal"), stone = bench.Wish.Paint("stone", "#6A6470");
        var node = bench.Part(bench.Wish.Name);
        // Outside Coarse the detail falls as Level rises: 2 at level 0, 1 at level 1.
        node.Stone(new(0, 0.45f, 0), new(1.25f, 1.1f, 1.1f), bench.Coarse ? 0 : 2 - bench.Level, 12, stone, stone.High * 1.12f, bench.Wish.Seed);
        Lumps(node, Vector3.Zero, bench.Fine ? 8 : 4, 1.05f, metal);
        for (int i = 0; i < extras; i++)
        {
            var extra = bench.Part($"Extra {i}");
            float angle = i * Tau / extras + 0.9f;
            var foot = new Vector3(Cos(angle) * 1.35f, 0, Sin(angle) * 1.3f);
            extra.Stone(foot + new Vector3(0, 0.15f, 0), new(0.55f, 0.5f, 0.5f), bench.Fine ? 1 : 0, 9, stone, stone.High * 1.12f, bench.Wish.Seed + i + 3);
            // The centre is lowered by 0.2 because Lumps lifts it again by 0.42 * 0.46, about
            // 0.19, which leaves these lumps rising from the ground.
            Lumps(extra, foot - new Vector3(0, 0.2f, 0), bench.Fine ? 3 : 1, 0.46f, metal);
        }
    }

    static void Lumps(Shape node, Vector3 centre, int count, float radius, Paint metal)
    {
        node.Gloss = 0.95f;
        for (int i = 0; i < count; i++)
        {
            // Here high is an angle of elevation in radians, so out_ has length one and the lumps
            // keep to the upper side of the rock.
            float angle = i * 2.4f + centre.X, high = 0.1f + 0.9f * Ripples.Scatter(i, count, 4);
            var out_ = new Vector3(Cos(angle) * Cos(high), Sin(high), Sin(angle) * Cos(high));
            // The square root makes lumps shrink more slowly than their rock: radius 1.05 gives a
            // factor of 1.02, radius 0.46 still gives 0.68.
            node.Stone(centre + new Vector3(0, 0.42f * radius, 0) + out_ * radius,
                new Vector3(0.34f, 0.3f, 0.34f) * Sqrt(radius) * node.Dice.Between(0.7f, 1.15f), 1, 9, metal, metal.High * 1.1f, i);
        }
        // This is a fixed value, not the one found on entry, and Grow ends with the same.
        node.Gloss = 0.08f;
    }

    /// <summary>Soft leaves with glowing buds: one sees at once that this is no weed.</summary>
    public static void Herb(Bench bench)
    {
        Paint leaves = bench.Wish.Paint("leaves"), buds = bench.Wish.Paint("flower");
        Plant(bench.Part(bench.Wish.Name), Vector3.Zero, 1, bench.Fine ? 9 : 5);
        for (int i = 0; i < extras; i++) Plant(bench.Part($"Extra {i}"), new(Cos(i * 2.1f) * 0.75f, 0, Sin(i * 2.1f) * 0.75f), 0.6f, bench.Fine ? 5 : 3);

        void Plant(Shape node, Vector3 foot, float size, int count)
        {
            node.Sway = 0.4f;
            for (int i = 0; i < count; i++)
                node.Leaf(foot, i * 2.4f, new(size * node.Dice.Between(0.7f, 1), node.Dice.Between(0.8f, 1.5f), 1.2f, size * 0.17f, false, 0.2f),
                    bench.Fine ? 4 : 2, leaves * node.Dice.Between(0.93f, 1.06f));
            // Whole-number division: 9 leaves bring 4 buds, 5 bring 2 and 3 bring 1.
            for (int i = 0; i < count / 2; i++)
            {
                var top = foot + new Vector3(Cos(i * 2.4f) * 0.22f * size, size * node.Dice.Between(0.75f, 1.1f), Sin(i * 2.4f) * 0.22f * size);
                node.Tube([foot, top], [0.03f, 0.02f], 3, leaves);
                // Switched on only after the stem is drawn, so the bud alone shines.
                node.Shines = true;
                node.Ball(top, new Vector3(0.1f, 0.15f, 0.1f) * size, bench.Fine ? 1 : 0, 0, buds, i, 0);
                node.Shines = false;
            }
        }
    }

    /// <summary>A family of spotted mushrooms.</summary>
    public static void Mushrooms(Bench bench)
    {
        Paint hat = bench.Wish.Paint("hat"), stem = Paint.Of("#CDBFA6", "#F3EAD6");
        var node = bench.Part(bench.Wish.Name);
        // The first stands in the middle at full size; the next are 0.38 and 0.76 away, at sizes
        // 0.7 and 0.4.
        for (int i = 0; i < (bench.Fine ? 3 : 2); i++) Grow(node, new(Cos(i * 2.4f) * 0.38f * i, 0, Sin(i * 2.4f) * 0.38f * i), 1 - 0.3f * i);
        for (int i = 0; i < extras; i++) Grow(bench.Part($"Extra {i}"), new(Cos(i * 2.1f + 1) * 0.9f, 0, Sin(i * 2.1f + 1) * 0.9f), 0.45f);

        void Grow(Shape shape, Vector3 foot, float size)
        {
            int sides = bench.Fine ? 10 : 6;
            var lean = new Vector3(shape.Dice.Around(0.12f), 0, shape.Dice.Around(0.12f)) * size;
            shape.Tube([foot - new Vector3(0, 0.1f, 0), foot + lean * 0.4f + new Vector3(0, 0.35f, 0) * size, foot + lean + new Vector3(0, 0.78f, 0) * size],
                [0.2f * size, 0.13f * size, 0.12f * size], bench.Fine ? 7 : 4, stem);
            // The hat starts at 0.66 while the stem ends at 0.78, so the stem's open end is hidden
            // inside.
            var top = foot + lean + new Vector3(0, 0.66f * size, 0);
            shape.Gloss = 0.35f;
            shape.Turned(top, [new(0.12f * size, 0.06f * size), new(0.5f * size, -0.02f * size)], sides, stem * 0.8f);
            // The first point repeats the last one of the underside, so the two surfaces meet at
            // the rim without a gap.
            shape.Turned(top, [new(0.5f * size, -0.02f * size), new(0.52f * size, 0.08f * size), new(0.4f * size, 0.27f * size), new(0.2f * size, 0.39f * size),
                new(0.001f, 0.42f * size)], sides, hat);
            if (bench.Fine)
                for (int i = 0; i < 6; i++)
                {
                    // The spots wind outwards from 0.12 to 0.395, and their height drops with the
                    // square of that distance, from 0.40 to about 0.22, roughly as the dome falls.
                    float angle = i * 2.4f, far = 0.12f + 0.055f * i;
                    shape.Ball(top + new Vector3(Cos(angle) * far, 0.42f - far * far * 1.25f, Sin(angle) * far) * size,
                        new Vector3(0.065f, 0.03f, 0.065f) * size, 0, 0, Paint.Of("#E8E0CE", "#FFFBF0"), i, 0);
                }
            shape.Gloss = 0.08f;
        }
    }
}
