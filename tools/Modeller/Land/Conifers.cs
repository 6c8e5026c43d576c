/*
 * Builds one needle tree into a single part of the bench. Pine reads the wishes and either leaves
 * the whole coarse tree to Cone, which sets a few plain pyramids on a flat trunk, or draws a trunk
 * itself and calls Skirt once for each ring of branches, from the ground up. Dice and seed shape
 * the irregularities, so the order of the throws belongs to the result.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>Trees with needles: skirts of jagged points, one above the other, with or without snow.</summary>
static class Conifers
{
    public static void Pine(Bench bench)
    {
        var wish = bench.Wish;
        var tree = bench.Part(wish.Name);
        Paint needles = wish.Paint("leaves"), bark = wish.Paint("bark", "#74503A");
        float height = wish.Number("height", 10.5f), wide = wish.Number("wide", 0.27f) * height;
        bool snowy = wish.Has("snow");
        if (bench.Coarse)
        {
            Cone(tree, height, wide, needles, snowy);
            return;
        }

        if (bench.Fine) tree.Tube([new(0, -0.5f, 0), new(0, 0.4f, 0), new(0, height * 0.3f, 0)], [0.62f, 0.42f, 0.3f], 7, bark, 0.35f);
        else tree.Tube([new(0, -0.5f, 0), new(0, height * 0.3f, 0)], [0.5f, 0.3f], 3, bark);
        tree.Sway = 0.22f;
        tree.RoundAbout = new(0, height * 0.25f, 0);
        tree.Roundness = 0.4f;
        int skirts = bench.Fine ? 7 : 3, points = bench.Fine ? 11 : 7;
        for (int i = 0; i < skirts; i++)
        {
            // t stays below 1, so even the top skirt keeps some width: the last of 7 has t =
            // 0.857, its foot at 0.827 of the height and about a quarter of the full width.
            float t = i / (float)skirts, foot = height * (0.15f + 0.78f * Pow(t, 0.92f)),
                radius = wide * (1 - 0.86f * Pow(t, 0.9f)) * tree.Dice.Between(0.93f, 1.07f);
            // The uppermost tip would overshoot, 0.827 + 0.24 * (1 - 0.214) = 1.016 of the height,
            // so Min holds it at the height asked for.
            var apex = new Vector3(tree.Dice.Around(0.07f), Min(height, foot + height * (bench.Fine ? 0.24f : 0.42f) * (1 - 0.25f * t)),
                tree.Dice.Around(0.07f));
            // Steps of 17 in the seed turn each skirt by 28.9 radians against the one below, so
            // their points do not hang in line.
            Skirt(tree, foot, radius, apex, points, needles.Toward(new(needles.High, needles.High), 0.35f * t), snowy, bench.Fine, i * 17 + wish.Seed);
        }
    }

    static void Skirt(Shape tree, float foot, float radius, Vector3 apex, int points, Paint needles, bool snowy, bool fine, int seed)
    {
        float turn = seed * 1.7f;
        Vector3 Rim(int k)
        {
            // Wrapping k makes Rim(points) the very corner of Rim(0), and the last side closes the
            // ring.
            k %= points;
            // Every other point reaches farther and hangs lower, as branches do.
            bool long_ = k % 2 == 0;
            float angle = turn + k * Tau / points, reach = radius * (long_ ? 1.1f : 0.83f) * (0.94f + 0.12f * Ripples.Scatter(k, seed));
            return new(Cos(angle) * reach, foot - (long_ ? 0.13f : 0) * radius, Sin(angle) * reach);
        }
        Vector3 under = new(0, foot + radius * 0.1f, 0), dark = needles.Low;
        for (int k = 0; k < points; k++)
        {
            Vector3 a = Rim(k), b = Rim(k + 1);
            if (snowy && fine)
            {
                // Snow lies on the inner part; green tips stick out below it.
                float edgeA = 0.64f + 0.22f * Ripples.Scatter(k, seed + 3), edgeB = 0.64f + 0.22f * Ripples.Scatter((k + 1) % points, seed + 3);
                // The share for b comes from the wrapped k + 1, the same number that the next side
                // uses for its a, so the edge of the snow has no steps.
                Vector3 lift = new(0, radius * 0.035f, 0), snowA = Vector3.Lerp(apex, a, edgeA), snowB = Vector3.Lerp(apex, b, edgeB);
                tree.Triangle(apex + lift, snowB + lift, snowA + lift, Paint.White.High, Paint.White.At(0.6f), Paint.White.At(0.6f));
                tree.Quad(a, snowA, snowB, b, needles.At(0.75f), needles.At(0.4f));
            }
            else
            {
                // The middle of each side hangs a little: the skirt looks soft, not like a paper hat.
                Vector3 sag = Vector3.Lerp(apex, (a + b) / 2, 0.55f) - new Vector3(0, radius * 0.06f, 0);
                var top = snowy ? Paint.White.High : needles.At(0.25f);
                var middle = snowy ? Paint.White.Low : needles.At(0.55f);
                if (fine)
                {
                    tree.Triangle(a, apex, sag, needles.High, top, middle);
                    tree.Triangle(sag, apex, b, middle, top, needles.High);
                    tree.Triangle(a, sag, b, needles.High, middle, needles.High);
                }
                else if (snowy)
                {
                    // Without this lift the cap would lie in the same plane as the green side
                    // under it.
                    Vector3 lift = new(0, radius * 0.07f, 0), cap = Paint.White.At(0.7f);
                    tree.Triangle(a, apex, b, needles.High, needles.At(0.4f), needles.High);
                    tree.Triangle(Vector3.Lerp(apex, a, 0.76f) + lift, apex + lift, Vector3.Lerp(apex, b, 0.76f) + lift, cap, top, cap);
                }
                else tree.Triangle(a, apex, b, needles.High, top, needles.High);
            }
            // The corners run the other way round than those on top, so this side faces down and
            // closes the skirt from below.
            if (fine) tree.Triangle(b, under, a, dark, dark * 0.55f, dark);
        }
    }

    static void Cone(Shape tree, float height, float wide, Paint needles, bool snowy)
    {
        tree.RoundAbout = new(0, height * 0.3f, 0);
        if (snowy)
        {
            // Needles and snow by turns: one fading into the other would be fog.
            Vector3 white = Paint.White.At(0.75f), green = needles.At(0.7f);
            // Each tier starts below the tip of the one under it, as 0.27 against 0.6, and leaves
            // no gap.
            Tier(1, 0.12f, 0.6f, needles.At(0.5f), green);
            Tier(0.78f, 0.27f, 0.72f, white, white);
            Tier(0.62f, 0.44f, 0.86f, green, green);
            Tier(0.46f, 0.58f, 1, white, Paint.White.High);
        }
        else
        {
            var middle = needles.At(0.6f);
            Tier(1, 0.12f, 0.7f, needles.At(0.4f), middle);
            Tier(0.66f, 0.42f, 1, middle, needles.High);
        }
        Vector3 side = new(0.36f, 0, -0.36f), bark = needles.At(0.5f) * 0.5f;
        // The trunk is one flat triangle given twice with opposite winding, which gives it a front
        // on both sides.
        tree.Triangle(-side, new(0, height * 0.5f, 0), side, bark);
        tree.Triangle(-side, side, new(0, height * 0.5f, 0), bark);

        void Tier(float share, float foot, float tip, Vector3 low, Vector3 high)
        {
            int sides = snowy ? 4 : 5;
            Vector3 Rim(int k) => new(Cos(k * Tau / sides) * wide * share, height * foot, Sin(k * Tau / sides) * wide * share);
            for (int i = 0; i < sides; i++) tree.Triangle(Rim(i), new(0, height * tip, 0), Rim(i + 1), low, high, low);
        }
    }
}
