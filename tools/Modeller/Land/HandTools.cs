/*
 * Builds four tools that are held in the hand, each by one method that opens a part, takes its
 * colours from the wish with a fallback, and adds its pieces. The methods do not depend on one
 * another. Within a method order matters: Gloss and Shines act on the pieces added after them, so
 * wood and leather come before the polished metal.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>What a rider works with. The hand is at the origin, the handle goes up, and the edge looks forward.</summary>
static class HandTools
{
    public static void Pickaxe(Bench bench)
    {
        var tool = bench.Part(bench.Wish.Name);
        Paint wood = bench.Wish.Paint("wood", "#7A5232"), metal = bench.Wish.Paint("metal", "#AEBBCB"), leather = bench.Wish.Paint("leather", "#4E3226"),
            glow = bench.Wish.Paint("glow", "#FFC25A");
        tool.Beam(new(0, -0.2f, 0), new(0, 0.66f, 0), 0.06f, 0.075f, wood, 1.1f);
        // The grip reaches equally far above and below the origin, where the hand is, and is a
        // little thicker than the handle so that it covers the wood.
        tool.Beam(new(0, -0.12f, 0), new(0, 0.12f, 0), 0.075f, 0.088f, leather);
        tool.Beam(new(0, 0.5f, 0), new(0, 0.56f, 0), 0.08f, 0.1f, leather);
        tool.Gloss = 0.8f;
        // Each point needs its radius in the list below, in the same order. The head runs from a
        // sharp tip in front (0.008) over its thickest place at the handle to a blunter end behind
        // (0.035).
        ReadOnlySpan<Vector3> arc = [new(0, 0.45f, 0.42f), new(0, 0.56f, 0.24f), new(0, 0.6f, 0), new(0, 0.56f, -0.2f), new(0, 0.48f, -0.34f)];
        tool.Tube(arc, [0.008f, 0.055f, 0.085f, 0.062f, 0.035f], bench.Fine ? 6 : 4, metal);
        tool.Shines = true;
        tool.Ball(new(0, 0.7f, 0), new Vector3(0.055f, 0.065f, 0.055f), 0, 0, glow, 1, 0);
        tool.Shines = false;
    }

    public static void Sickle(Bench bench)
    {
        var tool = bench.Part(bench.Wish.Name);
        Paint wood = bench.Wish.Paint("wood", "#7A5232"), metal = bench.Wish.Paint("metal", "#C4D0DC");
        tool.Beam(new(0, -0.12f, 0), new(0, 0.14f, 0), 0.055f, 0.065f, wood);
        tool.Beam(new(0, 0.1f, 0), new(0, 0.17f, 0), 0.07f, 0.08f, metal * 0.8f);
        tool.Gloss = 0.85f;
        Span<Vector3> blade = stackalloc Vector3[6];
        Span<float> thick = stackalloc float[6];
        for (int i = 0; i < blade.Length; i++)
        {
            // Five steps of 0.62 make 3.1, nearly half a circle, so the blade bows up and over
            // from z = 0 to 0.4. The extra 0.02 a step lifts the tip 0.1 above the root. Dividing
            // by 5.4 and not 5 keeps the last radius above zero, at about 0.004.
            float angle = i * 0.62f;
            (blade[i], thick[i]) = (new(0, 0.15f + 0.2f * Sin(angle) + 0.02f * i, 0.2f - 0.2f * Cos(angle)), 0.05f * (1 - i / 5.4f));
        }
        tool.Tube(blade, thick, 4, metal);
    }

    /// <summary>Of the post office. It strikes downwards.</summary>
    public static void Stamp(Bench bench)
    {
        var tool = bench.Part(bench.Wish.Name);
        Paint wood = bench.Wish.Paint("wood", "#A8642E"), ink = bench.Wish.Paint("ink", "#E0281E");
        int sides = bench.Fine ? 14 : 7;
        tool.Turned(new(0, -0.26f, 0), [new(0.001f, 0), new(0.15f, 0.005f), new(0.15f, 0.04f)], sides, ink);
        // The wood begins where the ink pad ends, at -0.22, and is 0.01 wider. The narrow neck
        // lies from -0.11 to 0.02, just where the hand closes, with the knob above it.
        tool.Turned(new(0, -0.22f, 0), [new(0.16f, 0), new(0.16f, 0.06f), new(0.045f, 0.11f), new(0.04f, 0.24f), new(0.085f, 0.31f), new(0.08f, 0.37f), new(0.001f, 0.41f)],
            sides, wood);
    }

    /// <summary>For soup, and as long as an arm. It lies along x.</summary>
    public static void Spoon(Bench bench)
    {
        var spoon = bench.Part(bench.Wish.Name);
        var wood = bench.Wish.Paint("wood", "#D8A868");
        spoon.Tube([new(-0.62f, 0, 0), new(0.32f, 0, 0)], [0.035f, 0.028f], bench.Fine ? 6 : 4, wood, 0, true);
        spoon.Ball(new(0.48f, -0.01f, 0), new(0.2f, 0.07f, 0.14f), bench.Fine ? 1 : 0, 0, wood, 0, 0);
    }
}
