/*
 * Builds the furnishings of a feast: a soup pot on poles, a laid table and a garland. Each public
 * method makes one part under the name in the wish and adds simple bodies to it, with fewer sides
 * or an early return where less detail is asked for, so the order of the steps decides what the
 * plainer levels keep. Gloss and Shines hold for what is added after them and are put back when
 * done. Cake draws on the part that Table has made.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>What a village brings out when it has something to celebrate.</summary>
static class Feast
{
    /// <summary>Soup for twelve, on three poles. A campfire fits below.</summary>
    public static void SoupPot(Bench bench)
    {
        var pot = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        int sides = bench.Fine ? 14 : 7;
        for (int i = 0; i < 3; i++)
        {
            var (east, north) = (Cos(i * Tau / 3 + 0.5f), Sin(i * Tau / 3 + 0.5f));
            // Each pole runs past the axis, from 1.5 on one side to 0.16 on the other, so the
            // three cross at a height of about 2.8.
            pot.Beam(new(east * 1.5f, -0.2f, north * 1.5f), new(-east * 0.16f, 3.1f, -north * 0.16f), 0.12f, 0.12f, timber.Wood);
        }
        pot.Box(new(0, 2.45f, 0), new(0.05f, 0.9f, 0.05f), Paint.Iron);
        pot.Gloss = 0.4f;
        // The outline climbs the outside, turns over the rim and comes down inside to 0.76, which
        // gives the pot an inner wall above the soup.
        pot.Turned(new(0, 1.15f, 0), [new(0.001f, 0), new(0.5f, 0.08f), new(0.78f, 0.42f), new(0.74f, 0.78f), new(0.66f, 0.86f), new(0.76f, 0.94f),
            new(0.66f, 0.92f), new(0.64f, 0.76f)], sides, Paint.Iron * 0.8f);
        // Counted from the foot of the pot the soup stands at 0.79, where its radius of 0.66
        // reaches into the wall and leaves no gap.
        pot.Turned(new(0, 1.94f, 0), [new(0.66f, 0), new(0.001f, 0.02f)], sides, Paint.Of("#B8641E", "#F0A648"));
        pot.Gloss = 0.08f;
        if (!bench.Fine) return;

        foreach (int x in (ReadOnlySpan<int>)[-1, 1]) pot.Beam(new(x * 0.7f, 2.05f, 0), new(0, 2.75f, 0), 0.04f, 0.04f, Paint.Iron);
        pot.Beam(new(0.2f, 1.7f, 0.2f), new(0.62f, 2.6f, 0.5f), 0.07f, 0.07f, timber.Board); // a spoon that nobody has eaten yet
    }

    /// <summary>A long table along x with a cloth, a cake, and more than anybody can eat. A bare one has only the cloth.</summary>
    public static void Table(Bench bench)
    {
        const float high = 0.92f;
        var table = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        float length = bench.Wish.Number("length", 5);
        table.Box(new(0, high, 0), new(length, 0.1f, 1.25f), timber.Board);
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
            foreach (int z in (ReadOnlySpan<int>)[-1, 1])
                table.Beam(new(x * (length / 2 - 0.3f), -0.2f, z * 0.48f), new(x * (length / 2 - 0.3f), high, z * 0.42f), 0.14f, 0.14f, timber.Wood);
        var linen = Paint.Of("#E8DCC4", "#FFF8EA");
        table.Box(new(0, high + 0.06f, 0), new(length * 0.9f, 0.03f, 1.34f), linen);
        // The sides of the cloth hang at 0.67, half of its breadth of 1.34, so they meet its edge.
        foreach (int z in (ReadOnlySpan<int>)[-1, 1]) table.Box(new(0, high - 0.1f, z * 0.67f), new(length * 0.9f, 0.34f, 0.03f), timber.Accent);

        foreach (int z in (ReadOnlySpan<int>)[-1, 1])
        {
            table.Box(new(0, 0.48f, z * 1.25f), new(length * 0.92f, 0.09f, 0.36f), timber.Board * 0.95f);
            foreach (int x in (ReadOnlySpan<int>)[-1, 1]) table.Box(new(x * length * 0.38f, 0.2f, z * 1.25f), new(0.12f, 0.52f, 0.3f), timber.Wood);
        }

        if (bench.Wish.Has("bare")) return;

        // This is 0.99, just under the upper side of the cloth at 0.995, so what is set down here
        // does not hover.
        var top = new Vector3(0, high + 0.07f, 0);
        Cake(table, top, bench.Fine);
        // The cake is already drawn, so the coarse table keeps it and goes without the dishes.
        if (bench.Coarse) return;

        var (bread, clay) = (Paint.Of("#A8682C", "#E8B468"), Paint.Of("#7C4A34", "#B87850"));
        Paint[] fruit = [Paint.Of("#A82C24", "#F0584A"), Paint.Of("#C87818", "#FFC24A"), Paint.Of("#4C8028", "#9CD058")];
        for (int i = -3; i <= 3; i++)
        {
            // The middle belongs to the cake. Of the other six places -2 and 2 get bread, -1 and 3
            // a jug, -3 and 1 fruit.
            if (i == 0) continue;
            var at = top + new Vector3(i * length * 0.125f, 0, 0);
            foreach (int z in (ReadOnlySpan<int>)[-1, 1])
                table.Turned(at + new Vector3(0, 0, z * 0.42f), [new(0.1f, 0), new(0.19f, 0.04f), new(0.001f, 0.03f)], 8, linen * 0.9f);
            if (i % 2 == 0)
                table.Tube([at - new Vector3(0.22f, -0.1f, 0), at + new Vector3(0, 0.14f, 0), at + new Vector3(0.22f, 0.1f, 0)], [0.05f, 0.12f, 0.05f], 7,
                    bread, 0, true);
            else if (i == 3 || i == -1) table.Turned(at, [new(0.1f, 0), new(0.16f, 0.14f), new(0.08f, 0.32f), new(0.11f, 0.4f)], 8, clay);
            else
                for (int k = 0; k < 4; k++)
                    table.Stone(at + new Vector3(Cos(k * Tau / 3) * 0.1f, k == 3 ? 0.2f : 0.08f, Sin(k * Tau / 3) * 0.1f), new(0.1f), 1, 3, fruit[k % 3],
                        fruit[k % 3].High, k);
        }
    }

    static void Cake(Shape table, Vector3 foot, bool fine)
    {
        var (cream, berry) = (Paint.Of("#E8C8B8", "#FFF2E4"), Paint.Of("#B02848", "#F0587C"));
        int sides = fine ? 14 : 7;
        for (int tier = 0; tier < 3; tier++)
        {
            // The radii are 0.42, 0.3 and 0.18. Each tier starts where the one below ends, 0.26
            // higher, so the top of the cake is at 0.78.
            float radius = 0.42f - tier * 0.12f, from = tier * 0.26f;
            table.Turned(foot, [new(radius, from), new(radius, from + 0.2f), new(radius * 0.94f, from + 0.26f), new(0.001f, from + 0.26f)], sides, cream);
            table.Turned(foot, [new(radius + 0.012f, from + 0.02f), new(radius + 0.03f, from + 0.05f), new(radius + 0.012f, from + 0.08f)], sides, berry);
        }
        table.Shines = true;
        for (int i = 0; i < 5; i++)
            table.Box(foot + new Vector3(Cos(i * Tau / 5) * 0.12f, 0.9f, Sin(i * Tau / 5) * 0.12f), new(0.03f, 0.2f, 0.03f), Paint.LampLight);
        // Table goes on drawing on this shape, and its plates and food would shine as well if this
        // stayed on.
        table.Shines = false;
    }

    /// <summary>Two posts along x, and between them a rope with lanterns and little flags.</summary>
    public static void Garland(Bench bench)
    {
        const int parts = 10;
        var garland = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        float length = bench.Wish.Number("length", 9), high = 4.6f;
        foreach (int x in (ReadOnlySpan<int>)[-1, 1]) garland.Post(new(x * length / 2, 0, 0), high, 0.17f, timber, bench.Fine);
        // 4 * t * (1 - t) is 0 at both posts and 1 halfway, so the rope hangs 0.9 lower there, at
        // 3.55.
        Vector3 Rope(float t) => new((t - 0.5f) * length, high - 0.15f - 4 * t * (1 - t) * 0.9f, 0);
        Paint[] flags = [timber.Accent, timber.Second, Paint.Of("#C88A18", "#FFCB52")];
        for (int i = 0; i < parts; i++)
        {
            var (from, to) = (Rope(i / (float)parts), Rope((i + 1f) / parts));
            garland.Beam(from, to, 0.04f, 0.04f, Paint.Rope);
            // Pieces 1, 4 and 7 carry lanterns, the other seven flags.
            if (i % 3 == 1) garland.Lantern((from + to) / 2, 1.15f);
            else
                garland.Sheet(from, to, Vector3.Lerp(from, to, 0.55f) - new Vector3(0, 0.42f, 0), Vector3.Lerp(from, to, 0.45f) - new Vector3(0, 0.42f, 0),
                    flags[i % 3].High, flags[i % 3].High);
        }
    }
}
