/*
 * Builds jungle plants on a bench, each in a part named after the wish and scaled largely by its
 * wished height. The trunk comes first, then the foliage, with fewer sides, joints and leaves at
 * coarser levels; Giant and Palm fall back to a single simple shape when far away. Sway and
 * RoundAbout are settings of the shape that hold for what is drawn after them, so the order of the
 * steps matters. Chance comes from the shape's dice, and Giant also uses Vine, which changes those
 * settings and leaves them changed.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>What grows high where it is hot and wet.</summary>
static class JungleTrees
{
    /// <summary>Buttress roots, a long trunk, an umbrella of flat clumps and hanging vines.</summary>
    public static void Giant(Bench bench)
    {
        var tree = bench.Part(bench.Wish.Name);
        Paint leaves = bench.Wish.Paint("leaves"), bark = bench.Wish.Paint("bark", "#7B6248");
        float height = bench.Wish.Number("height", 22), wide = height * 0.27f;
        var dice = tree.Dice;
        // Rolled before anything that depends on the level, so no skipped detail can shift the
        // place of the crown.
        var top = new Vector3(dice.Around(1.4f), height * 0.74f, dice.Around(1.4f));
        // The farthest level needs one call: a middle clump and two at the sides, 2.7 radians
        // apart and turned by the seed, as the ring of the full crown is.
        if (bench.Coarsest)
        {
            Clump At(float angle, float reach, float high, float size) =>
                new(top + new Vector3(Cos(angle) * reach * wide, height * high, Sin(angle) * reach * wide), new(wide * size, height * 0.085f, wide * size));
            tree.FlatSpeck(0.9f, [At(0, 0, 0.13f, 0.95f), At(bench.Wish.Seed, 0.85f, 0.05f, 0.78f), At(bench.Wish.Seed + 2.7f, 0.85f, -0.02f, 0.7f)],
                bark.Low, leaves);
            return;
        }

        // The trunk starts 1 below the ground. At 45 percent of its height it has only 30 percent
        // of its sideways drift, so it curves.
        tree.Tube([new(0, -1, 0), new(0, 2, 0), top * new Vector3(0.3f, 0.45f, 0.3f), top], [1.7f, 1.05f, 0.8f, 0.55f],
            bench.Fine ? 9 : bench.Coarse ? 3 : 5, bark, 0.35f);
        // The level is part of the loop's condition: only the fine tree has roots.
        for (int i = 0; i < 5 && bench.Fine; i++)
        {
            float angle = i * Tau / 5 + dice.Around(0.3f), reach = dice.Between(2.4f, 3.4f);
            Vector3 out_ = new(Cos(angle), 0, Sin(angle)), side = new(-out_.Z * 0.16f, 0, out_.X * 0.16f);
            Vector3 high = out_ * 0.7f + new Vector3(0, dice.Between(3, 4.6f), 0), far = out_ * reach + new Vector3(0, -0.7f, 0), in_ = new(0, -0.7f, 0);
            // Each root is a thin fin: two flanks that start 0.16 to either side of the axis,
            // below ground, and an outer edge. The edge is drawn in both orders, so it shows
            // whichever way it faces.
            tree.Triangle(in_ + side, high, far, bark.Low, bark.At(0.5f), bark.Low);
            tree.Triangle(in_ - side, far, high, bark.Low, bark.Low, bark.At(0.5f));
            tree.Triangle(far + side, far - side, high, bark.Low, bark.Low, bark.At(0.5f));
            tree.Triangle(far + side, high, far - side, bark.Low, bark.At(0.5f), bark.Low);
        }
        int around = bench.Fine ? 6 : 3;
        // The middle clump sits above the trunk's end; the ring around it hangs lower, which gives
        // the umbrella.
        var clumps = new List<Clump> { new(top + new Vector3(0, height * 0.12f, 0), new(wide * 0.72f, height * 0.085f, wide * 0.72f)) };
        for (int i = 0; i < around; i++)
        {
            float angle = i * Tau / around + bench.Wish.Seed, reach = wide * dice.Between(0.68f, 0.95f);
            var centre = top + new Vector3(Cos(angle) * reach, height * dice.Between(0.015f, 0.085f), Sin(angle) * reach);
            clumps.Add(new(centre, new(wide * dice.Between(0.44f, 0.58f), height * 0.058f, wide * dice.Between(0.44f, 0.58f)), dice.Between(0.93f, 1.04f)));
            // Branches leave a little below the trunk's end and stop in the middle of their clump,
            // where the leaves hide them.
            if (!bench.Coarse) tree.Tube([top * 0.9f, Vector3.Lerp(top * 0.92f, centre, 0.5f), centre], [0.36f, 0.26f, 0.1f], bench.Fine ? 5 : 3, bark);
        }
        // Set only now, so that these values reach the crown but not the trunk and branches above.
        tree.Sway = 0.2f;
        tree.RoundAbout = top - new Vector3(0, height * 0.12f, 0);
        tree.Roundness = 0.6f;
        tree.Crown([.. clumps], bench.Coarse ? 0 : 1, 0.09f, leaves, bench.Fine ? 3 : 0, 0.6f);
        // Vines must come last, since Vine clears RoundAbout and raises Sway on this same shape.
        if (bench.Fine)
            for (int i = 0; i < 8; i++)
                Vine(tree, top + new Vector3(Cos(i * 2.4f), 0, Sin(i * 2.4f)) * wide * dice.Between(0.2f, 0.8f) + new Vector3(0, height * 0.04f, 0),
                    dice.Between(4, height * 0.5f), leaves);
    }

    /// <summary>
    /// A curved trunk with long fronds that all spring from its top. Height sets the trunk; the
    /// fronds keep their own size.
    /// </summary>
    public static void Palm(Bench bench)
    {
        var tree = bench.Part(bench.Wish.Name);
        Paint leaves = bench.Wish.Paint("leaves"), bark = bench.Wish.Paint("bark", "#8F7350");
        float height = bench.Wish.Number("height", 8.5f);
        var dice = tree.Dice;
        var top = new Vector3(dice.Between(1, 2.4f), height * 0.84f, 0);
        if (bench.Coarse)
        {
            tree.Speck(0.25f, top, new(3, 1, 3), bark.Low, leaves);
            return;
        }

        // In one piece, with a slight swelling at every other joint: rings of their own would look like blocks put on one another.
        int joints = bench.Fine ? 8 : 2;
        float[] along = [.. Enumerable.Range(0, joints + 1).Select(i => i / (float)joints)];
        // Sideways drift grows with t * t and height with t, so the trunk leaves the ground
        // upright and bends later: halfway up it has a quarter of its lean. The last term sinks
        // the foot by 0.4 and fades to nothing at the top, where the fronds start. The radius
        // shrinks from 0.36 to 0.2.
        tree.Tube([.. along.Select(t => top * new Vector3(t * t, t, 0) - new Vector3(0, 0.4f * (1 - t), 0))],
            [.. along.Select((t, i) => (0.36f - 0.16f * t) * (i % 2 == 0 ? 1 : 0.92f))], bench.Fine ? 6 : 3, bark, 0.2f);
        tree.Sway = 0.6f;
        int fronds = bench.Fine ? 11 : 7;
        for (int i = 0; i < fronds; i++)
        {
            var form = new LeafForm(dice.Between(3.3f, 4.4f), dice.Between(0.25f, 0.85f), dice.Between(0.85f, 1.25f),
                bench.Fine ? 1.35f : 0.6f, bench.Fine, 0.5f);
            // Steps of 2.4 radians, close to the golden angle, spread any number of fronds around
            // the trunk without rows.
            tree.Leaf(top, i * 2.4f + dice.Around(0.2f), form, bench.Fine ? 9 : 3, leaves * dice.Between(0.92f, 1.05f));
        }
        if (!bench.Fine) return;
        // The fruits sit against the trunk and must not swing with the fronds.
        tree.Sway = 0;
        for (int i = 0; i < 4; i++)
            tree.Ball(top + new Vector3(Cos(i * 1.6f) * 0.3f, -0.3f, Sin(i * 1.6f) * 0.3f), new(0.22f), 1, 0, Paint.Of("#5E4028", "#A87B48"), i, 0);
    }

    /// <summary>A shaggy trunk with fern leaves on top.</summary>
    public static void TreeFern(Bench bench)
    {
        var tree = bench.Part(bench.Wish.Name);
        Paint leaves = bench.Wish.Paint("leaves"), bark = bench.Wish.Paint("bark", "#7A5F45");
        float height = bench.Wish.Number("height", 4.5f);
        var top = new Vector3(tree.Dice.Around(0.5f), height * 0.72f, tree.Dice.Around(0.5f));
        // The trunk is thinnest halfway and widens again below the crown.
        tree.Tube([new(0, -0.4f, 0), top * 0.5f, top], [0.36f, 0.2f, 0.24f], bench.Fine ? 7 : 3, bark, 0.3f);
        tree.Sway = 0.6f;
        int fronds = bench.Coarse ? 5 : bench.Fine ? 13 : 8;
        for (int i = 0; i < fronds; i++)
        {
            // Fronds grow with the plant: at a height of 4.5 they are given 2.25 to 3.06.
            var form = new LeafForm(height * tree.Dice.Between(0.5f, 0.68f), tree.Dice.Between(0.6f, 1.1f), tree.Dice.Between(0.95f, 1.3f),
                bench.Fine ? 0.85f : 0.5f, bench.Fine, 0.25f);
            tree.Leaf(top, i * 2.4f, form, bench.Fine ? 9 : 2, leaves * tree.Dice.Between(0.9f, 1.06f));
        }
        // Three young shoots rise from the middle, bending outwards and thicker at the tip than
        // halfway.
        if (bench.Fine)
            for (int i = 0; i < 3; i++)
                tree.Tube([top, top + new Vector3(Cos(i * 2.1f) * 0.2f, 0.6f, Sin(i * 2.1f) * 0.2f),
                    top + new Vector3(Cos(i * 2.1f) * 0.32f, 0.85f, Sin(i * 2.1f) * 0.32f)], [0.08f, 0.06f, 0.09f], 4, leaves);
    }

    /// <summary>
    /// A clump of canes that lean outwards, each with leaves on its upper part.
    /// </summary>
    public static void Bamboo(Bench bench)
    {
        var tree = bench.Part(bench.Wish.Name);
        Paint leaves = bench.Wish.Paint("leaves"), cane = bench.Wish.Paint("bark", "#9DB45A");
        float height = bench.Wish.Number("height", 8);
        var dice = tree.Dice;
        int canes = bench.Fine ? 9 : bench.Coarse ? 3 : 5;
        for (int i = 0; i < canes; i++)
        {
            // The square root spreads the canes evenly over the ground: cane 0 stands in the
            // middle, cane 4 at 0.7 and cane 8 at 0.99.
            float angle = i * 2.4f, far = 0.35f * Sqrt(i), high = height * dice.Between(0.65f, 1);
            Vector3 foot = new(Cos(angle) * far, -0.3f, Sin(angle) * far), lean = new Vector3(Cos(angle), 0, Sin(angle)) * dice.Between(0.4f, 1.6f);
            // A point on the cane, from foot at 0 to tip at 1. The lean grows with the square, so
            // the cane starts upright.
            Vector3 Cane(float t) => foot + new Vector3(0, high * t, 0) + lean * t * t;
            // Set anew for each cane, because the leaves of the one before left it at 0.6.
            tree.Sway = 0.05f;
            int joints = bench.Fine ? 5 : 1;
            // Each joint narrows from 0.1 to 0.085 and the next starts at 0.1 again; that small
            // step makes the knots.
            for (int k = 0; k < joints; k++)
                tree.Tube([Cane(k / (float)joints), Cane((k + 1f) / joints)], [0.1f, 0.085f], bench.Fine ? 5 : 3, cane * dice.Between(0.9f, 1.05f));
            tree.Sway = 0.6f;
            for (int k = 0; k < (bench.Fine ? 7 : 3); k++)
            {
                // The divisor is the number of leaves less one, so they run from 0.42 to exactly
                // 1, the tip.
                float t = 0.42f + 0.58f * k / (bench.Fine ? 6 : 2);
                tree.Leaf(Cane(t), angle + k * 2.2f, new(dice.Between(1, 1.7f), 0.35f, 0.95f, bench.Fine ? 0.16f : 0.35f, false, 0.2f), 2,
                    leaves * dice.Between(0.9f, 1.08f));
            }
        }
    }

    /// <summary>
    /// Hangs a flat ribbon straight down from a point, with one leaf at the lower end of each
    /// joint. It does not put Sway and RoundAbout back.
    /// </summary>
    public static void Vine(Shape tree, Vector3 from, float length, Paint leaves)
    {
        (tree.Sway, tree.RoundAbout) = (0.5f, null);
        // The 0.01 keeps the vector from having no length, even if both rolls are 0.
        var side = Shape.Unit(new Vector3(tree.Dice.Around(1), 0.01f, tree.Dice.Around(1))) * 0.1f;
        // About one joint for each 1.8 of length, but at least two: 4 gives 2, 11 gives 6.
        int joints = Math.Max(2, (int)(length / 1.8f));
        for (int i = 0; i < joints; i++)
        {
            Vector3 a = from - new Vector3(0, length * i / joints, 0), b = from - new Vector3(0, length * (i + 1) / joints, 0);
            tree.Sheet(b - side, b + side, a + side, a - side, leaves.At(0.3f), leaves.At(0.2f));
            // Adding the length turns the leaves differently on each vine.
            Vector3 leaf = new Vector3(Cos(i * 2 + length), -0.7f, Sin(i * 2 + length)) * 0.42f, wide = new Vector3(-leaf.Z, 0.1f, leaf.X) * 0.3f;
            tree.Sheet(b, b + leaf * 0.4f - wide, b + leaf, b + leaf * 0.4f + wide, leaves.At(0.6f), leaves.High);
        }
    }
}
