/*
 * Builds an arch, a temple, a pillar and an idol out of simple solids. Each recipe starts with
 * Begin, which adds the part and reads the paints, then stacks its stones and drops detail as the
 * level gets coarser. Head is shared by temple and idol, Overgrow by arch and temple. Shines is a
 * state of the shape that lasts until it is cleared, so glowing pieces are enclosed between
 * setting and clearing it. Random values come from the Dice of the shape in the order of the
 * calls, so an added draw changes what is drawn after it.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>What an older people left in the jungle and under the ice. Their signs still shine.</summary>
static class Ruins
{
    /// <summary>Two pillars of stacked blocks and a broken lintel; high enough to ride through.</summary>
    public static void Arch(Bench bench)
    {
        var (ruin, stone, moss, glow) = Begin(bench);
        const float Half = 4.4f, High = 8;
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
        {
            ruin.Box(new(x * Half, 0.3f, 0), new(3.2f, 1.4f, 2.9f), stone * 0.86f, 0, 0, 0, 0.93f);
            float y = 0.95f;
            // Stacks blocks until one ends at or above High, so the top differs between the
            // pillars and may reach into the lintel. Coarser levels use blocks of 3.2, of which
            // three are enough: they end at 4.15, 7.35 and 10.55.
            for (int i = 0; y < High; i++)
            {
                float tall = bench.Fine ? ruin.Dice.Between(0.9f, 1.5f) : 3.2f, wide = 2.3f - 0.05f * i;
                ruin.Box(new(x * Half + ruin.Dice.Around(0.08f), y + tall / 2, ruin.Dice.Around(0.08f)), new(wide, tall * 0.985f, wide * 0.92f),
                    stone * ruin.Dice.Between(0.9f, 1.08f), ruin.Dice.Around(0.08f), 0, 0, 0.97f);
                y += tall;
            }
            // The middle level still gets the signs and the fallen stone; only the coarser ones go
            // without.
            if (bench.Coarse) continue;
            ruin.Shines = true;
            // The signs go right through the pillar: they are 2.28 deep and the widest block only
            // 2.12, so they show at front and back. Small turned squares alternate with wider
            // bars.
            for (int i = 0; i < 4; i++)
                ruin.Box(new(x * Half, 2.6f + i * 1.05f, 0), new(i % 2 == 0 ? 0.34f : 0.62f, 0.34f, 2.28f), glow, 0, 0, i % 2 == 0 ? PI / 4 : 0);
            ruin.Shines = false;
            ruin.Stone(new(x * (Half + 2), 0.2f, 1.5f), new(1.3f, 0.9f, 1.1f), 1, 10, stone, moss.High, x + 5);
        }
        ruin.Box(new(-0.3f, High + 1.1f, 0), new(Half * 2 + 3.4f, 1.6f, 2.7f), stone * 1.04f, 0, 0, 0.025f, 0.97f);
        ruin.Box(new(-1.5f, High + 2.3f, 0), new(Half * 1.5f, 1.1f, 2.1f), stone * 0.97f, 0.03f, 0, 0.025f, 0.94f);
        // The centre is the upper face of the lintel, 8 + 1.1 + 0.8 = 9.9.
        Overgrow(bench, ruin, moss, new(0, High + 1.9f, 0), Half + 1, 1.25f, 4.4f);
    }

    /// <summary>A stepped temple with a stair toward +z and a shining gate on top.</summary>
    public static void Temple(Bench bench)
    {
        var (ruin, stone, moss, glow) = Begin(bench);
        const float Step = 2.7f;
        for (int i = 0; i < 4; i++)
        {
            // The sides are 26, 20.6, 15.2 and 9.8. Each tier reaches 0.8 below its own foot, so
            // no gap opens between tiers; the tops lie at 2.7, 5.4, 8.1 and 10.8.
            float side = 26 - i * 5.4f;
            ruin.Box(new(0, i * Step + Step / 2 - 0.4f, 0), new(side, Step + 0.8f, side), stone * (0.92f + 0.04f * i), 0, 0, 0, 0.965f);
            if (bench.Fine) ruin.Box(new(0, (i + 1) * Step - 0.18f, 0), new(side * 0.985f, 0.42f, side * 0.985f), stone * 1.1f);
            for (int k = 0; k < 8 && bench.Fine; k++)
            {
                float angle = k * PI / 4 + 0.4f, out_ = side / 2 - 0.4f;
                // Stretches a circle by 1.4 and clamps it to the square, which moves the moss to
                // the rim of the tier. On the first tier, where out_ is 12.6, k = 0 gives x =
                // 16.2, clamped to 12.6, and z = 6.9.
                var at = new Vector3(Math.Clamp(Cos(angle) * out_ * 1.4f, -out_, out_), (i + 1) * Step, Math.Clamp(Sin(angle) * out_ * 1.4f, -out_, out_));
                ruin.Ball(at, new(1.3f, 0.4f, 1.1f), 1, 0.12f, moss * ruin.Dice.Between(0.85f, 1.05f), k, 0.5f);
            }
        }
        int stairs = bench.Fine ? 18 : 5;
        for (int i = 0; i < stairs; i++)
        {
            float t = (i + 0.5f) / stairs;
            // Each stair is a solid block from 0.6 below the ground up to its tread, so nothing
            // shows beneath it. The 2 % of extra depth makes neighbours overlap.
            ruin.Box(new(0, t * 4 * Step / 2 - 0.3f, 13.6f - t * 8.4f), new(5.6f, t * 4 * Step + 0.6f, 8.4f / stairs * 1.02f),
                stone * (i % 2 == 0 ? 1.08f : 1));
        }
        foreach (int x in (ReadOnlySpan<int>)[-1, 1]) ruin.Beam(new(x * 3.3f, 0.5f, 14.2f), new(x * 3.3f, 4 * Step + 0.5f, 5.2f), 1, 1.1f, stone * 0.95f);
        // From here on heights count from the top of the fourth tier.
        var top = ruin.At(new Vector3(0, 4 * Step, 0));
        foreach (int x in (ReadOnlySpan<int>)[-1, 1]) top.Box(new(x * 2.7f, 2.1f, 0), new(1.5f, 4.4f, 3.6f), stone, 0, 0, 0, 0.93f);
        top.Box(new(0, 4.9f, 0), new(8, 1.2f, 4.6f), stone * 1.06f);
        top.Box(new(0, 5.9f, 0), new(5, 0.9f, 3.4f), stone);
        if (bench.Coarse) return;

        top.Shines = true;
        top.Box(new(0, 2, -0.4f), new(3.6f, 4, 0.3f), glow);
        top.Crystal(new(0, 6.4f, 0), Vector3.UnitY, 3, 0.7f, glow);
        top.Shines = false;
        foreach (int x in (ReadOnlySpan<int>)[-1, 1]) Head(ruin.At(new(x * 5.4f, 0.4f, 14.2f), 0, 1.25f), stone * 1.04f, glow, bench.Fine);
        Overgrow(bench, ruin, moss, new(0, 4 * Step + 5.5f, 0), 4, 2.1f, 3.4f);
    }

    /// <summary>A broken pillar.</summary>
    public static void Pillar(Bench bench)
    {
        var (ruin, stone, moss, glow) = Begin(bench);
        float high = bench.Wish.Number("height", 4);
        ruin.Box(new(0, 0.2f, 0), new(1.9f, 0.9f, 1.9f), stone * 0.9f);
        // The points are radius and height. The last lies lower than the one before it, 3.2 after
        // 3.52 for a height of 4, which sinks the middle of the broken top.
        ruin.Turned(new(0, 0.5f, 0), [new(0.72f, 0), new(0.66f, high * 0.7f), new(0.4f, high * 0.88f), new(0.05f, high * 0.8f)], bench.Fine ? 8 : 5, stone);
        if (!bench.Fine) return;
        ruin.Shines = true;
        // The band has to be a little wider than the shaft at this height, or it would vanish
        // inside the stone.
        ruin.Turned(new(0, high * 0.45f, 0), [new(0.7f, 0), new(0.72f, 0.09f), new(0.69f, 0.18f)], 8, glow);
        ruin.Shines = false;
        for (int i = 0; i < 4; i++) ruin.Ball(new(Cos(i * 1.7f) * 0.8f, 0.6f, Sin(i * 1.7f) * 0.8f), new(0.5f, 0.25f, 0.45f), 1, 0.12f, moss, i, 0.5f);
    }

    /// <summary>The stone head of a great hunter with shining eyes.</summary>
    public static void Idol(Bench bench)
    {
        var (ruin, stone, moss, glow) = Begin(bench);
        ruin.Box(new(0, 0.5f, 0), new(4.4f, 1.6f, 4), stone * 0.88f, 0, 0, 0, 0.92f);
        // The head keeps its teeth at the middle level here, while those beside the temple stair
        // have them only at the finest.
        Head(ruin.At(new(0, 1.2f, -0.2f), 0, 1.7f), stone, glow, !bench.Coarse);
        if (bench.Fine)
            for (int i = 0; i < 6; i++) ruin.Ball(new(Cos(i * 1.1f) * 2, 1.2f, Sin(i * 1.1f) * 1.8f), new(0.8f, 0.3f, 0.6f), 1, 0.12f, moss, i, 0.5f);
    }

    /// <summary>
    /// Builds the head around its own origin, facing +z; the caller places and scales it through
    /// At. Eyes, brows and teeth are made once for each side, with x as the sign that mirrors them.
    /// </summary>
    static void Head(Shape head, Paint stone, Paint glow, bool fine)
    {
        int fineness = fine ? 1 : 0;
        head.Stone(new(0, 1.9f, -0.2f), new(1.05f, 1.05f, 1.25f), fineness + 1, 9, stone, stone.High * 1.08f, 3);
        head.Stone(new(0, 1.65f, 1.15f), new(0.7f, 0.55f, 1.15f), fineness + 1, 8, stone * 1.03f, stone.High * 1.08f, 4);
        head.Box(new(0, 0.85f, 0.85f), new(1.15f, 0.42f, 2.3f), stone * 0.92f, 0, 0.12f, 0, 0.85f);
        head.Box(new(0, 0.6f, -0.6f), new(1.5f, 1.8f, 1.4f), stone * 0.86f, 0, 0, 0, 0.9f);
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
        {
            head.Shines = true;
            head.Box(new(x * 0.78f, 2.08f, 0.62f), new(0.3f, 0.26f, 0.4f), glow, x * 0.35f);
            head.Shines = false;
            head.Box(new(x * 0.72f, 2.42f, 0.55f), new(0.55f, 0.32f, 1), stone * 1.06f, x * 0.25f, 0.1f);
            for (int i = 0; i < 4 && fine; i++)
                head.Tube([new(x * 0.45f, 1.25f, 0.6f + i * 0.4f), new(x * 0.46f, 0.95f, 0.62f + i * 0.4f)], [0.11f, 0.01f], 4, Paint.Bone);
        }
    }

    /// <summary>
    /// Covers a ridge along x with growth, at the finest level only. With "snow" in the wish the
    /// cushions are white and there are no vines.
    /// </summary>
    static void Overgrow(Bench bench, Shape ruin, Paint moss, Vector3 centre, float half, float deep, float vines)
    {
        if (!bench.Fine) return;
        bool snow = bench.Wish.Has("snow");
        for (int i = 0; i < 7; i++)
        {
            // t runs from -1 to 1 in thirds. The three middle cushions, at -1/3, 0 and 1/3, lie
            // one unit higher, as the ridge is raised there.
            float t = i / 3f - 1;
            ruin.Ball(centre + new Vector3(t * half, Abs(t) < 0.6f ? 1 : 0, 0), new(1.15f, 0.38f, deep), 1, 0.1f, snow ? Paint.White : moss, i, 0.5f);
        }
        if (snow) return;
        // i % 2 * 2 - 1 gives -1 and 1 by turns, so six vines hang on each long side.
        for (int i = 0; i < 12; i++)
            JungleTrees.Vine(ruin, centre + new Vector3(ruin.Dice.Around(half), 0, deep * 1.06f * (i % 2 * 2 - 1)), ruin.Dice.Between(1.2f, vines), moss);
        (ruin.Sway, ruin.RoundAbout) = (0, null);
    }

    /// <summary>
    /// Adds a new part to the model with each call, so a recipe calls it just once.
    /// </summary>
    static (Shape, Paint Stone, Paint Moss, Paint Glow) Begin(Bench bench) =>
        (bench.Part(bench.Wish.Name), bench.Wish.Paint("stone", "#8B9484"), bench.Wish.Paint("moss", "#7FAE4A"), bench.Wish.Paint("glow", "#7FF0D0"));
}
