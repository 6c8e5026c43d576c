/*
 * Builds single trees, leafy, snowy or bare, at the level of detail the Bench asks for. The
 * methods place the trunk first, from points worked out as shares of the height, and then hang
 * branches, clumps of leaves or snow on the same points. All but Dead return early at the coarsest
 * level with a simple speck of the same proportions. Sway, RoundAbout and Roundness are state on
 * the shape and count for what is added later, so the leafy trees draw their wood first, call
 * Leafy next and add the crown last.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>Trees with leaves.</summary>
static class Trees
{
    /// <summary>A broad tree with a flared trunk: oaks, and maples in autumn dress.</summary>
    public static void Broad(Bench bench)
    {
        var (tree, leaves, bark) = Begin(bench);
        float height = bench.Wish.Number("height", 8.5f), wide = bench.Wish.Number("wide", 1);
        var dice = tree.Dice;
        // The trunk forks at 34% of the height and the crown centres on 60%: 2.9 and 5.1 for a
        // height of 8.5. These dice are thrown before the coarsest level branches off, so that
        // level gets a leaning trunk as well.
        var fork = new Vector3(dice.Around(0.6f), height * 0.34f, dice.Around(0.6f));
        var heart = fork + new Vector3(0, height * 0.26f, 0);
        if (bench.Coarsest)
        {
            tree.Speck(0.4f, heart, new Vector3(height * 0.4f * wide, height * 0.35f, height * 0.4f * wide), bark.Low, leaves);
            return;
        }

        float thick = height * 0.043f;
        // The first point lies half a unit below the ground, so uneven terrain shows no gap under
        // the trunk.
        tree.Tube([new(0, -0.5f, 0), new(fork.X * 0.1f, height * 0.06f, 0), fork * new Vector3(0.5f, 0.55f, 0.5f), fork],
            [thick * 1.5f, thick * 1.02f, thick * 0.78f, thick * 0.6f], bench.Fine ? 7 : bench.Coarse ? 3 : 4, bark, 0.45f);
        // Without Fine no branches are drawn, so this one piece must join the fork to the crown.
        if (!bench.Fine) tree.Tube([fork, heart], [thick * 0.6f, thick * 0.4f], 3, bark);
        int around = bench.Fine ? 5 : 3;
        // Three clumps instead of five would leave the crown thin, so they are made 15 or 25
        // percent larger.
        float full = bench.Fine ? 1 : bench.Coarse ? 1.25f : 1.15f;
        var clumps = new List<Clump> { new(heart + new Vector3(dice.Around(0.5f), height * 0.145f, dice.Around(0.5f)), Flat(height * 0.25f * wide, 0.86f)) };
        float turn = dice.Between(0, Tau);
        for (int i = 0; i < around; i++)
        {
            // The clumps share the circle evenly from a random start, with a little jitter; even
            // spacing keeps one side from staying bald.
            float angle = turn + i * Tau / around + dice.Around(0.25f), reach = height * dice.Between(0.17f, 0.25f) * wide;
            var centre = heart + new Vector3(Cos(angle) * reach, height * dice.Between(-0.09f, 0.07f), Sin(angle) * reach);
            clumps.Add(new(centre, Flat(height * dice.Between(0.165f, 0.225f) * wide * full, 0.78f), dice.Between(0.95f, 1.03f)));
            // Each branch begins below the fork, inside the trunk, and ends in the centre of its
            // clump, so neither end shows.
            if (bench.Fine)
                tree.Tube([fork - new Vector3(0, height * 0.06f, 0), Vector3.Lerp(fork, centre, 0.55f) + new Vector3(0, -0.1f, 0), centre],
                    [thick * 0.5f, thick * 0.34f, thick * 0.2f], 4, bark);
        }
        // Must come after the wood and before Crown: earlier, the trunk would take the settings
        // meant for leaves; later, the crown would miss them.
        Leafy(tree, heart - new Vector3(0, height * 0.05f, 0));
        tree.Crown([.. clumps], bench.Coarse ? 0 : 1, 0.09f, leaves, bench.Fine ? 7 : 0);
    }

    /// <summary>A slim white trunk with small airy clumps one above the other.</summary>
    public static void Birch(Bench bench)
    {
        var (tree, leaves, bark) = Begin(bench);
        float height = bench.Wish.Number("height", 9);
        var dice = tree.Dice;
        // The trunk ends at 86% of the height because the highest clump still rises above it.
        var top = new Vector3(dice.Around(0.7f), height * 0.86f, dice.Around(0.7f));
        if (bench.Coarsest)
        {
            tree.Speck(0.22f, new(0, height * 0.62f, 0), new(height * 0.2f, height * 0.36f, height * 0.2f), bark.Low, leaves);
            return;
        }

        // Height grows with t but the sideways shift with its square, so the trunk leaves the
        // ground upright and bends further up: halfway it has made a quarter of its shift.
        Vector3 Trunk(float t) => top * new Vector3(t * t, t, t * t);
        tree.Tube([new(0, -0.5f, 0), Trunk(0.1f), Trunk(0.45f), Trunk(0.75f), top], [0.32f, 0.2f, 0.16f, 0.11f, 0.05f], bench.Fine ? 6 : 3, bark, 0.25f);
        if (bench.Fine)
            for (int i = 0; i < 9; i++)
            {
                // Nine dark marks climb from 5% to 45% of the trunk, just short of the lowest
                // clump at 46%.
                float t = 0.05f + i * 0.05f, angle = i * 2.4f;
                var out_ = new Vector3(Cos(angle), 0, Sin(angle));
                // Moved out from the trunk's middle and turned by -angle, so that each mark faces
                // outwards.
                tree.Box(Trunk(t) + out_ * 0.15f, new(0.13f, 0.05f, 0.1f), Land.Paint.Of("#3C3A3E"), -angle);
            }
        var clumps = new List<Clump>();
        int count = bench.Fine ? 7 : bench.Coarse ? 4 : 5; // three would be a snowman
        for (int i = 0; i < count; i++)
        {
            // Here t runs from 0.46 to 0.96, and count must stay above one because of the
            // division. Clumps are largest at 0.62: for a height of 9 about 1.4 there and 0.9 at
            // the top.
            float t = 0.46f + 0.5f * i / (count - 1), angle = i * 2.4f + bench.Wish.Seed, size = height * (0.155f - 0.08f * Abs(t - 0.62f) * 2);
            // The factor 1.25 - t draws the clumps in towards the top. Levels with fewer clumps
            // set them further out and make them larger to fill the same outline.
            var centre = Trunk(t) + new Vector3(Cos(angle), 0, Sin(angle)) * height * (bench.Fine ? 0.09f : 0.13f) * (1.25f - t);
            clumps.Add(new(centre, Flat(size * (bench.Fine ? 1 : 1.3f), 0.95f), dice.Between(0.94f, 1.05f)));
        }
        Leafy(tree, Trunk(0.65f));
        tree.Crown([.. clumps], bench.Coarse ? 0 : 1, 0.12f, leaves, bench.Fine ? 16 : 0, 0.2f);
    }

    /// <summary>Bare branches that carry thick snow.</summary>
    public static void Snowy(Bench bench)
    {
        var (tree, snow, bark) = Begin(bench);
        float height = bench.Wish.Number("height", 8);
        var dice = tree.Dice;
        var top = new Vector3(dice.Around(0.7f), height * 0.9f, dice.Around(0.7f));
        // The same bend as in Birch. It stands before the coarsest branch because At needs it too.
        Vector3 Trunk(float t) => top * new Vector3(t * t, t, t * t);
        if (bench.Coarsest)
        {
            // A flat disc of snow that narrows upwards: for a height of 8 it measures 1.5 at t =
            // 0.5 and 1.05 at t = 0.92. The lower two lie on nearly opposite sides, 2.8 radians
            // apart.
            Clump At(float t, float angle, float far) =>
                new(Trunk(t) + new Vector3(Cos(angle), 0, Sin(angle)) * height * far, new Vector3(1, 0.4f, 1) * height * (0.26f - 0.14f * t));
            tree.FlatSpeck(0.25f, [At(0.92f, 0, 0), At(0.66f, bench.Wish.Seed, 0.12f), At(0.5f, bench.Wish.Seed + 2.8f, 0.15f)], bark.Low, snow);
            return;
        }

        tree.Tube([new(0, -0.5f, 0), Trunk(0.1f), Trunk(0.5f), top], [0.36f, 0.23f, 0.16f, 0.04f], bench.Fine ? 6 : 3, bark, 0.3f);
        // Set after the trunk, so that the trunk does not take this value.
        tree.Sway = 0.2f;
        int branches = bench.Fine ? 9 : bench.Coarse ? 4 : 7;
        for (int i = 0; i < branches; i++)
        {
            // Branches climb from t = 0.36 to 0.96 and get shorter: for a height of 8 from about 3
            // down to 1, before the dice. The division needs at least two branches.
            float t = 0.36f + 0.6f * i / (branches - 1), angle = i * 2.4f + bench.Wish.Seed, length = height * 0.42f * (1.25f - t) * dice.Between(0.9f, 1.1f);
            Vector3 ahead = new(Cos(angle), 0, Sin(angle)), from = Trunk(t - 0.08f), knee = from + (ahead * 0.5f + Vector3.UnitY * 0.34f) * length,
                tip = knee + (ahead * 0.6f + Vector3.UnitY * 0.1f) * length;
            if (bench.Coarse)
            {
                Vector3 thick = new(0, 0.14f, 0);
                // The two triangles have opposite corner order, so the flat branch can be seen
                // from either side.
                tree.Triangle(from - thick, from + thick, tip, bark.Low);
                tree.Triangle(from + thick, from - thick, tip, bark.Low);
            }
            else tree.Tube([from, knee, tip], [0.11f, 0.08f, 0.02f], 3, bark);
            if (bench.Fine)
                foreach (float aside in (ReadOnlySpan<float>)[-0.8f, 0.7f])
                {
                    var way = new Vector3(Cos(angle + aside), 0.35f, Sin(angle + aside)) * length * 0.5f;
                    tree.Tube([knee, knee + way], [0.05f, 0.01f], 3, bark);
                }
            // The pad gets a frame of its own two thirds along the branch, turned so that its x
            // axis follows it; the long side of the snow then lies along the wood.
            var pad = tree.At(Vector3.Lerp(from, tip, 0.68f) + new Vector3(0, 0.1f * length, 0), -angle);
            pad.RoundAbout = new(0, -length * 0.3f, 0);
            // The first five branches are the lowest, nearest the eye, and only they get the finer
            // ball.
            pad.Ball(default, new Vector3(0.46f, 0.13f, 0.27f) * length * (bench.Coarse ? 1.3f : 1), bench.Fine && i < 5 ? 1 : 0, 0.12f, snow, i);
        }
    }

    /// <summary>A low trunk under a dome of hanging leaves, at home by the water.</summary>
    public static void Willow(Bench bench)
    {
        var (tree, leaves, bark) = Begin(bench);
        float height = bench.Wish.Number("height", 8);
        var dice = tree.Dice;
        var fork = new Vector3(dice.Around(0.8f), height * 0.42f, dice.Around(0.6f));
        var heart = fork + new Vector3(0, height * 0.26f, 0);
        if (bench.Coarsest)
        {
            tree.Speck(0.45f, heart, new(height * 0.45f, height * 0.32f, height * 0.45f), bark.Low, leaves);
            return;
        }

        // These thicknesses are fixed and do not follow the height, unlike those in Broad.
        tree.Tube([new(0, -0.5f, 0), new(fork.X * 0.2f, 0.5f, 0), fork, heart], [0.85f, 0.5f, 0.38f, 0.18f], bench.Fine ? 7 : 4, bark, 0.5f);
        Leafy(tree, heart - new Vector3(0, height * 0.15f, 0));
        float reach = height * 0.36f;
        var clumps = new List<Clump> { new(heart + new Vector3(0, height * 0.07f, 0), Flat(height * 0.25f, 0.8f)) };
        for (int i = 0; i < 5; i++)
        {
            float angle = i * Tau / 5 + dice.Around(0.2f);
            // At 0.55 of reach the clumps stay well inside both curtains, which hang at about 0.8
            // and 1.
            var centre = heart + new Vector3(Cos(angle) * reach * 0.55f, height * dice.Between(-0.07f, 0), Sin(angle) * reach * 0.55f);
            clumps.Add(new(centre, Flat(height * dice.Between(0.18f, 0.22f), 0.8f), dice.Between(0.95f, 1.04f)));
        }
        tree.Crown([.. clumps], bench.Coarse ? 0 : 1, 0.07f, leaves, bench.Fine ? 4 : 0, 0.3f);
        // Changed only after Crown, so the leaves keep the lower centre from Leafy and the
        // curtains alone take this one.
        tree.RoundAbout = heart;

        // Two curtains: the outer one lets the inner one show between its strands.
        int strands = bench.Fine ? 46 : bench.Coarse ? 14 : 26;
        // Even strands hang outside and odd ones inside. The counts are all even, so the change
        // also holds where the ring closes.
        for (int i = 0; i < strands; i++)
        {
            bool inner = i % 2 == 1;
            float angle = i * Tau / strands + dice.Around(0.05f), out_ = reach * (inner ? 0.8f : 1) * dice.Between(0.94f, 1.04f);
            float length = height * dice.Between(0.26f, 0.5f), light = inner ? 0.82f : 1;
            // Fewer strands are wider: for a height of 8 half a strand is 0.24 at Fine and 0.68 at
            // Coarse.
            float half = height * (bench.Fine ? 0.03f : bench.Coarse ? 0.085f : 0.05f);
            Vector3 ahead = new(Cos(angle), 0, Sin(angle)), side = new Vector3(-ahead.Z, 0, ahead.X) * half;
            var from = heart + ahead * out_ - new Vector3(0, height * 0.04f, 0);
            // A strand swings out a little, then back in at the tip. The two drops of 0.55 and
            // 0.45 make up its whole length; at height 8 the longest ends about 1.1 above the
            // ground.
            var middle = from + ahead * height * 0.035f - new Vector3(0, length * 0.55f, 0);
            var tip = middle - ahead * height * 0.02f - new Vector3(0, length * 0.45f, 0);
            Vector3 top = leaves.At(0.4f) * light, low = leaves.At(0.6f) * light, end = leaves.At(0.85f) * light;
            tree.Sheet(middle - side * 0.85f, middle + side * 0.85f, from + side * 0.7f, from - side * 0.7f, low, top);
            // Drawn twice with opposite corner order, so the tip shows from outside and from under
            // the dome.
            tree.Triangle(middle - side * 0.85f, middle + side * 0.85f, tip, low, low, end);
            tree.Triangle(middle + side * 0.85f, middle - side * 0.85f, tip, low, low, end);
        }
    }

    /// <summary>Bare branches, with snow on them where the description names snow.</summary>
    public static void Dead(Bench bench)
    {
        // Does not use Begin, which would also ask the Wish for leaves and has another fallback
        // colour for bark.
        var tree = bench.Part(bench.Wish.Name);
        var bark = bench.Wish.Paint("bark", "#6B5A50");
        float height = bench.Wish.Number("height", 6.5f);
        var dice = tree.Dice;
        var top = new Vector3(dice.Around(1), height, dice.Around(1));
        tree.Tube([new(0, -0.5f, 0), new(0, 0.5f, 0), top * 0.5f, top], [0.62f, 0.36f, 0.24f, 0.05f], bench.Fine ? 7 : 3, bark, 0.6f);
        int branches = bench.Fine ? 9 : 4;
        for (int i = 0; i < branches; i++)
        {
            // Dividing by branches, not by branches - 1, keeps t below 0.92, so none grows from
            // the thin tip. From half height up, top * t lies exactly on the trunk's line.
            float t = 0.32f + 0.6f * i / branches, angle = i * 2.4f + bench.Wish.Seed, length = height * 0.42f * (1.15f - t);
            Vector3 from = top * t, out_ = new(Cos(angle), 0.42f, Sin(angle)), knee = from + out_ * length * 0.55f,
                tip = knee + (out_ + new Vector3(0, 0.5f, 0)) * length * 0.5f;
            if (bench.Coarse)
            {
                Vector3 thick = new(0, height * 0.025f, 0);
                tree.Triangle(from - thick, tip, from + thick, bark.Low, bark.High, bark.At(0.5f));
                continue;
            }
            tree.Tube([from, knee, tip], [0.15f * (1.2f - t), 0.1f * (1.2f - t), 0.01f], 4, bark);
            if (!bench.Fine) continue;
            var twig = knee + new Vector3(Cos(angle + 0.9f), 0.5f, Sin(angle + 0.9f)) * length * 0.4f;
            tree.Tube([knee, twig], [0.06f, 0.01f], 3, bark);
            // The lower branch rises 0.42 for each unit outwards, so a tilt of Atan(0.42), about
            // 23 degrees, lays the snow along it.
            if (bench.Wish.Has("snow"))
                tree.Box(Vector3.Lerp(from, knee, 0.55f) + new Vector3(0, 0.13f * (1.3f - t), 0), new(length * 0.42f, 0.07f, 0.13f), Paint.White, -angle, 0,
                    Atan(0.42f));
        }
    }

    /// <summary>
    /// Only bark has a fallback colour here. Snowy takes the paint for leaves as its snow.
    /// </summary>
    static (Shape, Paint Leaves, Paint Bark) Begin(Bench bench) =>
        (bench.Part(bench.Wish.Name), bench.Wish.Paint("leaves"), bench.Wish.Paint("bark", "#80583E"));

    /// <summary>
    /// Sets state for what is added afterwards and draws nothing itself.
    /// </summary>
    static void Leafy(Shape tree, Vector3 centre)
    {
        tree.Sway = 0.35f;
        tree.RoundAbout = centre;
        tree.Roundness = 0.62f;
    }

    /// <summary>
    /// The second value is a share of the radius: Flat(2, 0.8) gives 2 wide, 1.6 high.
    /// </summary>
    static Vector3 Flat(float radius, float high) => new(radius, radius * high, radius);
}
