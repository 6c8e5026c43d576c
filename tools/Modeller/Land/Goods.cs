/*
 * Builds goods and small structures, from crates, carts and tents to a compass and a torn map.
 * Each method that takes a bench makes one part named by the wish and composes the thing of boxes,
 * beams, tubes and turned outlines, with fewer of them at the plainer levels. At gives a shape
 * with a place and turn of its own, so that wheels, seats and stacks can be drawn around their own
 * origin. Gloss and Shines hold for whatever is added after them, which makes the order of calls
 * matter. HayStack instead adds to a shape that its caller already has.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>Things that stand about where people work.</summary>
static class Goods
{
    public static void Crate(Bench bench)
    {
        var shape = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        // With size 1 and its centre at 0.5 the crate stands on the ground, as its lower rails
        // reach half a size down.
        Box(shape, new(0, 0.5f, 0), 1, 0.1f);

        void Box(Shape crate, Vector3 centre, float size, float yaw)
        {
            var own = crate.At(centre, yaw);
            own.Box(Vector3.Zero, new(size * 0.94f), bench.Coarse ? timber.Board * 0.85f : timber.Board);
            if (bench.Coarse) return;
            for (int i = 0; i < 4; i++)
            {
                // All four sides are drawn by the same lines, as if each faced +z, in a frame
                // turned by a quarter every time.
                var side = own.At(Vector3.Zero, i * PI / 2);
                side.Box(new(0, size * 0.43f, size * 0.47f), new(size, size * 0.14f, size * 0.09f), timber.Wood * 1.1f);
                // Without half of these it is so much simpler that the middle level is kept, and nobody near by sees a plain block.
                if (bench.Fine || i % 2 == 0) side.Box(new(0, -size * 0.43f, size * 0.47f), new(size, size * 0.14f, size * 0.09f), timber.Wood);
                // One upright for each side is enough: it stands at the +x end, and the turned
                // sides put one at each of the four corners.
                side.Box(new(size * 0.44f, 0, size * 0.47f), new(size * 0.12f, size * 0.74f, size * 0.08f), timber.Wood);
                if (bench.Fine) side.Box(new(0, 0, size * 0.46f), new(size * 1.02f, size * 0.12f, size * 0.06f), timber.Wood, 0, 0, 0.7f);
            }
        }
    }

    public static void Barrel(Bench bench)
    {
        var barrel = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        int sides = bench.Fine ? 12 : 7;
        barrel.Turned(Vector3.Zero, [new(0.36f, 0), new(0.45f, 0.3f), new(0.47f, 0.55f), new(0.45f, 0.8f), new(0.37f, 1.1f)], sides, timber.Board);
        barrel.Turned(Vector3.Zero, [new(0.36f, 1.1f), new(0.32f, 1.08f), new(0.001f, 1.06f)], sides, timber.Wood * 1.2f);
        if (bench.Coarse) return;
        barrel.Gloss = 0.5f;
        // The radii follow the bulge: at 0.22 the wood measures 0.36 + 0.09 * 0.22 / 0.3 = 0.426,
        // so a hoop of 0.436 stands out by 0.01. It needs the same number of sides as the barrel,
        // or corners of the wood could poke through.
        foreach (var (high, radius) in (ReadOnlySpan<(float, float)>)[(0.22f, 0.436f), (0.78f, 0.455f)])
            barrel.Turned(new(0, high, 0), [new(radius, 0), new(radius + 0.015f, 0.05f), new(radius, 0.1f)], sides, Paint.Iron);
    }

    public static void Hat(Bench bench)
    {
        var hat = bench.Part(bench.Wish.Name);
        int sides = bench.Fine ? 14 : 7;
        var felt = Paint.Of("#7A4E28", "#A8703E");
        // The outline starts under the brim, goes round its edge at 0.4 and up the crown, and ends
        // in a dent, 0.03 below the highest ring.
        hat.Turned(Vector3.Zero, [new(0.001f, 0.03f), new(0.3f, 0), new(0.4f, 0.05f), new(0.3f, 0.04f), new(0.2f, 0.05f), new(0.18f, 0.2f), new(0.11f, 0.27f), new(0.001f, 0.24f)], sides, felt);
        // The crown narrows from 0.2 to 0.193 behind this band, which stays about 0.007 outside
        // it.
        hat.Turned(new(0, 0.05f, 0), [new(0.207f, 0), new(0.201f, 0.05f)], sides, Paint.Of("#B8402E", "#D8603E"));
    }

    /// <summary>A case as wide as a lap, with a cross on both long sides, and a handle.</summary>
    public static void Medkit(Bench bench)
    {
        const float wide = 0.64f, high = 0.44f, deep = 0.3f;
        var kit = bench.Part(bench.Wish.Name);
        Paint shell = bench.Wish.Paint("shell", "#FFF3DC"), foot = bench.Wish.Paint("foot", "#E4C48C"), cross = Paint.Of("#D8322A");
        kit.Box(new(0, high / 2, 0), new(wide, high, deep), shell);
        kit.Box(new(0, 0.05f, 0), new(wide + 0.02f, 0.1f, deep + 0.02f), foot);
        // Both bars run through the whole case and stand out 0.015 on each long side, so two boxes
        // make both crosses. The lower end of the upright one, at 0.106, just clears the foot,
        // which is 0.1 high.
        kit.Box(new(0, high * 0.56f, 0), new(0.28f, 0.09f, deep + 0.03f), cross);
        kit.Box(new(0, high * 0.56f, 0), new(0.09f, 0.28f, deep + 0.03f), cross);
        kit.Tube([new(-0.13f, high, 0), new(-0.1f, high + 0.1f, 0), new(0.1f, high + 0.1f, 0), new(0.13f, high, 0)], [0.025f, 0.025f, 0.025f, 0.025f],
            bench.Fine ? 6 : 4, Paint.Of("#7A4E28"));
    }

    public static void Letter(Bench bench)
    {
        var letter = bench.Part(bench.Wish.Name);
        letter.Box(new(0, 0.012f, 0), new(0.5f, 0.024f, 0.34f), Paint.Of("#FFF6E2"));
        // The strips are centred at 0.025, just above the paper's 0.024, so the lines of the flap
        // stand out from it.
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
            letter.Beam(new(x * 0.24f, 0.025f, -0.16f), new(0, 0.025f, 0.03f), 0.014f, 0.008f, Paint.Of("#C8AC84"));
    }

    /// <summary>What the stamp leaves: a ring around a foot with three toes. It lies flat, and its upper side is seen.</summary>
    public static void Postmark(Bench bench)
    {
        var mark = bench.Part(bench.Wish.Name);
        var ink = bench.Wish.Paint("ink", "#E0281E");
        // The ring rises to 0.007, and the toes end at 0.004 + 0.003 = 0.007 too, so the print is
        // level.
        mark.Turned(Vector3.Zero, [new(0.16f, 0), new(0.155f, 0.006f), new(0.125f, 0.007f)], bench.Fine ? 20 : 10, ink, false);
        foreach (int toe in (ReadOnlySpan<int>)[-1, 0, 1])
            mark.Beam(new(0, 0.004f, -0.07f), new(toe * 0.065f, 0.004f, toe == 0 ? 0.085f : 0.05f), 0.032f, 0.006f, ink);
    }

    public static void Hay(Bench bench)
    {
        var hay = bench.Part(bench.Wish.Name);
        hay.HayStack(new(0.5f, 0, 0), 1, bench.Fine);
        hay.HayStack(new(2.15f, 0, 0.35f), 0.52f, bench.Fine);
    }

    /// <summary>Two skirts of long straw, one over the other, and a tuft on top.</summary>
    public static void HayStack(this Shape ground, Vector3 at, float size, bool fine)
    {
        // The place along x serves as the turn in radians as well. The two stacks of Hay, at 0.5
        // and 2.15, thus do not look alike from one side.
        var stack = ground.At(at, at.X, size);
        int sides = fine ? 18 : 10;
        stack.Skirt([new(1.34f, 0.1f), new(1.3f, 0.6f), new(0.9f, 1.25f)], 0.2f, sides, Paint.Hay * 0.94f);
        // Starts at 1.02, below the 1.25 where the first skirt ends, and is wider than that one
        // there, so its fringe hangs over it.
        stack.Skirt([new(1.2f, 1.02f), new(0.78f, 1.65f), new(0.16f, 2.25f)], 0.26f, sides, Paint.Hay);
        stack.Skirt([new(0.3f, 2.12f), new(0.001f, 2.5f)], 0.16f, sides / 2, Paint.Hay * 1.05f);
    }

    /// <summary>Strands by turns light and dark, whose ends hang over the edge.</summary>
    static void Skirt(this Shape stack, ReadOnlySpan<Vector2> outline, float fringe, int sides, Paint straw)
    {
        // The outline needs two points or more: the fringe hangs from the first, and the upper
        // strands end at the second.
        stack.Turned(Vector3.Zero, outline, sides, straw);
        for (int i = 0; i < sides; i++)
        {
            Vector3 At(float side, float out_, float high) => new(Cos(side * Tau / sides) * out_, high, Sin(side * Tau / sides) * out_);
            // One throw for each strand: a fringe of 0.2 hangs down by 0.1 to 0.24. On the lowest
            // skirt, whose edge is at 0.1, the longest strands dip into the ground.
            float light = i % 2 == 0 ? 1 : 0.84f, hangs = fringe * stack.Dice.Between(0.5f, 1.2f);
            var (edge, high) = (outline[0].X, outline[0].Y);
            stack.Triangle(At(i, edge, high), At(i + 1, edge, high), At(i + 0.5f, edge * 1.05f, high - hangs), straw.Low * light);
            // The factors a little above 1 hold this strand off the turned surface, in which it
            // would otherwise get lost.
            stack.Triangle(At(i + 0.2f, edge * 1.02f, high), At(i + 0.5f, outline[1].X * 1.04f, outline[1].Y), At(i + 0.55f, edge * 1.03f, high), straw.Low * light, straw.High * light, straw.Low * light);
        }
    }

    public static void WoodPile(Bench bench)
    {
        var pile = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        for (int row = 0; row < 4; row++)
            for (int i = 0; i < 5 - row; i++)
            {
                // Each row has one log less and starts half a step further in: row 0 lies at -2 to
                // 2 steps, row 1 at -1.5 to 1.5, over the gaps below. Dividing by 2f keeps those
                // halves.
                var at = new Vector3(0, 0.24f + row * 0.4f, (i - (4 - row) / 2f) * 0.47f);
                float thick = pile.Dice.Between(0.19f, 0.25f), slip = pile.Dice.Around(0.12f);
                // slip moves both ends the same way, so the log keeps its length of 2.2 and only
                // juts out on one side.
                pile.Tube([at - new Vector3(1.1f - slip, 0, 0), at + new Vector3(1.1f + slip, 0, 0)], [thick, thick * 0.96f],
                    bench.Fine ? 7 : 4, timber.Wood, 0, false);
                if (!bench.Fine) continue;
                var heart = Paint.Of("#C79B66", "#E2BF8A");
                // The pale end is a disc that starts 0.01 inside the log and ends 0.02 outside it,
                // so it covers the end without lying in the same plane.
                pile.Tube([at + new Vector3(1.09f + slip, 0, 0), at + new Vector3(1.12f + slip, 0, 0)], [thick * 0.88f, thick * 0.85f], 7, heart, 0, true);
                pile.Tube([at - new Vector3(1.09f - slip, 0, 0), at - new Vector3(1.12f - slip, 0, 0)], [thick * 0.88f, thick * 0.85f], 7, heart, 0, true);
            }
    }

    /// <summary>Where riders eat: stones, burning wood, and seats around.</summary>
    public static void Campfire(Bench bench)
    {
        var fire = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        for (int i = 0; i < 9; i++)
            fire.Stone(new(Cos(i * Tau / 9) * 0.85f, 0.08f, Sin(i * Tau / 9) * 0.85f), new Vector3(0.28f, 0.2f, 0.24f) * fire.Dice.Between(0.8f, 1.15f),
                bench.Fine ? 1 : 0, 8, timber.Stone, timber.Stone.High, i);
        // The logs start 0.62 from the middle and end 0.08 beyond it, so the five lean across one
        // another.
        for (int i = 0; i < 5; i++)
            fire.Tube([new(Cos(i * Tau / 5) * 0.62f, 0.06f, Sin(i * Tau / 5) * 0.62f), new(-Cos(i * Tau / 5) * 0.08f, 0.62f, -Sin(i * Tau / 5) * 0.08f)],
                [0.11f, 0.08f], 5, timber.Wood * 0.7f, 0, true);
        fire.Shines = true;
        // With each step a flame stands 0.07 further out and gets 0.13 smaller, which leaves the
        // largest in the middle.
        for (int i = 0; i < (bench.Fine ? 5 : 2); i++)
            fire.Crystal(new(Cos(i * 2.4f) * 0.14f * i * 0.5f, 0.15f, Sin(i * 2.4f) * 0.14f * i * 0.5f), new(Cos(i * 2.4f) * 0.15f, 1, Sin(i * 2.4f) * 0.15f),
                0.95f - 0.13f * i, 0.19f, Paint.Of("#F0601C", "#FFD45A"));
        fire.Shines = false;
        int round = bench.Fine ? 8 : 5;
        for (int i = 0; i < 3; i++)
        {
            // Sets a log 2.4 from the fire and turns it across the line to the middle. At 0, 109
            // and 218 degrees the seats leave a wider gap of 142 before the first one.
            var seat = fire.At(new(Cos(i * 1.9f) * 2.4f, 0.3f, Sin(i * 1.9f) * 2.4f), -i * 1.9f + PI / 2);
            seat.Tube([new(-0.9f, 0, 0), new(0.9f, 0, 0)], [0.3f, 0.28f], round, timber.Wood, 0, true);
            seat.Tube([new(0.9f, 0, 0), new(-0.9f, 0, 0)], [0.27f, 0.27f], round, timber.Wood, 0, true);
        }
        bench.Mark("Flames", new(0, 0.4f, 0));
    }

    public static void Well(Bench bench)
    {
        var well = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        int sides = bench.Fine ? 12 : 7;
        // The outline climbs the outside, crosses the coping and goes down inside to 0.9, which is
        // y = 0.6 from a foot at -0.3. The water at 0.62 has a radius of 0.85, reaches that inner
        // wall and closes the shaft.
        well.Turned(new(0, -0.3f, 0), [new(1.25f, 0), new(1.15f, 1.2f), new(1.22f, 1.24f), new(1.2f, 1.42f), new(0.85f, 1.4f), new(0.83f, 0.9f)], sides,
            timber.Stone);
        well.Gloss = 0.9f;
        well.Turned(new(0, 0.62f, 0), [new(0.85f, 0), new(0.001f, 0.001f)], sides, Paint.Of("#2C7494"));
        well.Gloss = 0.08f;
        foreach (int x in (ReadOnlySpan<int>)[-1, 1]) well.Post(new(x * 1.05f, 0.6f, 0), 2.2f, 0.2f, timber);
        well.Roof(3.2f, 2.6f, 2.65f, 3.7f, bench.Wish.Paint("roof", "#4F8190"), timber.Wood, timber.Snow, bench.Fine);
        if (!bench.Fine) return;
        well.Tube([new(-1.15f, 2, 0), new(1.35f, 2, 0)], [0.11f, 0.11f], 7, timber.Board, 0, true);
        // The rope hangs from the bar at 2 down to 1.25, a little below the rim of the bucket at
        // 1.29, so the two join.
        well.Box(new(0.1f, 1.65f, 0), new(0.03f, 0.8f, 0.03f), Paint.Rope);
        well.Turned(new(0.1f, 0.95f, 0), [new(0.17f, 0), new(0.23f, 0.34f), new(0.18f, 0.33f)], 8, timber.Board);
    }

    public static void Cart(Bench bench)
    {
        var cart = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        cart.Box(new(0, 0.95f, 0), new(1.7f, 0.14f, 3), timber.Board);
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
        {
            cart.Rail(new(x * 0.88f, 1.2f, -1.5f), new(x * 0.88f, 1.2f, 1.5f), 0.3f, timber);
            cart.Beam(new(x * 0.5f, 0.88f, 1.4f), new(x * 0.42f, 0.55f, 3.4f), 0.12f, 0.12f, timber.Wood);
            // The wheel is drawn around its own axle, which lies along x, and is set beside the
            // floor by this frame.
            Wheel(cart.At(new(x * 1.08f, 0.72f, -0.2f)), bench.Fine ? 12 : 7);
        }
        // Only the back gets a rail across; the shafts leave at the front.
        cart.Rail(new(-0.85f, 1.2f, -1.5f), new(0.85f, 1.2f, -1.5f), 0.3f, timber);
        // The remainders of i shift the load left and right and lift it to three heights, so it
        // does not lie in a row. A wished paint goes for all five, otherwise two fixed ones take
        // turns.
        for (int i = 0; i < 5; i++)
            cart.Ball(new((i % 2 - 0.5f) * 0.8f, 1.3f + 0.14f * (i % 3), i * 0.5f - 1), new(0.48f, 0.36f, 0.46f), bench.Fine ? 1 : 0, 0.1f,
                bench.Wish.Has("load") ? bench.Wish.Paint("load") : i % 2 == 0 ? Paint.Of("#8A6E48", "#D8BC88") : Paint.Of("#4F7C3C", "#9CC056"),
                i, 0.3f);

        void Wheel(Shape wheel, int sides)
        {
            for (int i = 0; i < sides; i++)
            {
                Vector3 Rim(int k) => new(0, Sin(k * Tau / sides) * 0.7f, Cos(k * Tau / sides) * 0.7f);
                wheel.Beam(Rim(i), Rim(i + 1), 0.13f, 0.13f, timber.Wood);
                // Even pieces only, so 12 sides give 6 spokes. The box is long along z and has to
                // be turned by the angle of its piece to point from hub to rim.
                if (i % 2 == 0 && bench.Fine) wheel.Box(Rim(i) / 2, new(0.08f, 0.08f, 0.68f), timber.Board, 0, -i * Tau / sides);
            }
            wheel.Tube([new(-0.14f, 0, 0), new(0.14f, 0, 0)], [0.14f, 0.14f], 6, timber.Accent, 0, true);
        }
    }

    public static void Tent(Bench bench)
    {
        var tent = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        Vector3 Top(int z) => new(0, 2.9f, z * 1.9f);
        Vector3 Foot(int x, int z) => new(x * 1.9f, 0, z * 2.1f);
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
            for (int i = 0; i < 4; i++)
            {
                // The cloth sags between ridge and pegs, in stripes.
                float from = i / 4f, to = (i + 1) / 4f;
                Vector3 Low(float t) => Vector3.Lerp(Foot(x, -1), Foot(x, 1), t);
                // The sine is 0 at both ends, where the cloth has to meet the poles, and lets the
                // ridge hang 0.22 lower halfway.
                Vector3 High(float t) => Vector3.Lerp(Top(-1), Top(1), t) - new Vector3(0, 0.22f * Sin(t * PI), 0);
                // Taking x times 0.2 away moves the cloth inwards on both sides of the tent.
                Vector3 Middle(float t) => (Low(t) + High(t)) / 2 - new Vector3(x * 0.2f, 0.12f, 0);
                var cloth = i % 2 == 0 ? timber.Accent : Paint.Bone;
                // A stripe ends at the t where the next begins, and both of its halves share the
                // Middle points, so the cloth has no gaps.
                tent.Sheet(Low(from), Low(to), Middle(to), Middle(from), cloth.Low, cloth.At(0.5f));
                tent.Sheet(Middle(from), Middle(to), High(to), High(from), cloth.At(0.5f), cloth.High);
            }
        // The rear end is a triangle given as four corners, the last two only 0.01 apart. The
        // front at +z stays open.
        tent.Sheet(Foot(-1, -1), Foot(1, -1), Top(-1), Top(-1) - new Vector3(0.01f, 0, 0), Paint.Bone.Low, Paint.Bone.High);
        foreach (int z in (ReadOnlySpan<int>)[-1, 1]) tent.Beam(new(0, -0.2f, z * 1.9f), new(0, 3.2f, z * 1.9f), 0.11f, 0.11f, timber.Wood);
        tent.Beam(new(0, 2.95f, -2.3f), new(0, 2.95f, 2.3f), 0.1f, 0.1f, timber.Wood);
        if (bench.Fine) tent.Box(new(0.5f, 0.12f, 0), new(1, 0.16f, 2.2f), timber.Second);
    }

    /// <summary>Where quest goods are set down: a marked platform with a hoist.</summary>
    public static void DropOff(Bench bench)
    {
        var shape = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        int sides = bench.Fine ? 8 : 6;
        shape.Turned(new(0, -0.2f, 0), [new(2.5f, 0), new(2.4f, 0.45f), new(0.01f, 0.46f)], sides, timber.Stone);
        shape.Turned(new(0, 0.2f, 0), [new(2, 0.05f), new(1.95f, 0.2f), new(0.01f, 0.21f)], sides, timber.Board);
        // The ring starts at 0.415, just above boards that are at about 0.402 there, or the two
        // surfaces would run into each other.
        shape.Turned(new(0, 0.4f, 0), [new(1.5f, 0.015f), new(1.25f, 0.02f)], bench.Fine ? 20 : 8, timber.Second, false);
        shape.Post(new(-2, 0.2f, 0), 3.8f, 0.28f, timber);
        shape.Beam(new(-2.2f, 3.7f, 0), new(0.35f, 3.95f, 0), 0.22f, 0.24f, timber.Wood);
        // The coarse level ends here, without rope, hook and pennant; DropPoint is marked at the
        // other levels only.
        if (bench.Coarse) return;
        shape.Beam(new(-2, 2.6f, 0), new(-0.8f, 3.8f, 0), 0.16f, 0.16f, timber.Wood);
        shape.Box(new(0.2f, 3, 0), new(0.05f, 1.7f, 0.05f), Paint.Rope);
        shape.Gloss = 0.6f;
        shape.Tube([new(0.2f, 2.15f, 0), new(0.34f, 1.95f, 0), new(0.2f, 1.78f, 0), new(0.05f, 1.9f, 0)], [0.05f, 0.06f, 0.05f, 0.01f], 5, Paint.Iron);
        shape.Gloss = 0.08f;
        shape.Pennant(new(-2, 3.95f, 0), 1.5f, timber.Accent);
        bench.Mark("DropPoint", new(0, 0.45f, 0));
    }

    /// <summary>What a dinosaur is caught with: a glass cylinder in a metal frame, a glow inside.</summary>
    public static void Canister(Bench bench)
    {
        var can = bench.Part(bench.Wish.Name);
        int sides = bench.Fine ? 12 : 6;
        Paint metal = bench.Wish.Paint("metal", "#8C98A8"), glow = bench.Wish.Paint("glow", "#5CE0C8");
        can.Gloss = 0.8f;
        can.Turned(Vector3.Zero, [new(0.001f, 0), new(0.15f, 0.01f), new(0.18f, 0.05f), new(0.18f, 0.14f), new(0.13f, 0.17f)], sides, metal);
        can.Turned(new(0, 0.45f, 0), [new(0.13f, 0), new(0.18f, 0.03f), new(0.18f, 0.12f), new(0.12f, 0.17f), new(0.05f, 0.18f), new(0.05f, 0.24f),
            new(0.001f, 0.25f)], sides, metal);
        can.Shines = true;
        // Reaches from 0.16 to 0.46, a touch into both metal ends, which stop at 0.17 and begin at
        // 0.45.
        can.Turned(new(0, 0.16f, 0), [new(0.13f, 0), new(0.14f, 0.15f), new(0.13f, 0.3f)], sides, glow);
        can.Shines = false;
        can.Gloss = 0.8f;
        if (!bench.Coarse)
            for (int i = 0; i < 4; i++)
                can.Beam(new Vector3(Cos(i * PI / 2), 0, Sin(i * PI / 2)) * 0.155f + new Vector3(0, 0.1f, 0),
                    new Vector3(Cos(i * PI / 2), 0, Sin(i * PI / 2)) * 0.155f + new Vector3(0, 0.52f, 0), 0.035f, 0.035f, bench.Wish.Paint("band", "#E9B23F"));
    }

    /// <summary>Lies open in the grass, big enough to be found.</summary>
    public static void Compass(Bench bench)
    {
        var made = bench.Part(bench.Wish.Name);
        int sides = bench.Fine ? 20 : 8;
        Paint brass = bench.Wish.Paint("brass", "#D9A441"), dial = bench.Wish.Paint("dial", "#FFF3D6"), north = bench.Wish.Paint("north", "#D8432F"),
            south = bench.Wish.Paint("south", "#3C4A5C");
        made.Gloss = 0.8f;
        made.Turned(new(0, 0.04f, 0), [new(0.001f, 0), new(0.26f, 0.01f), new(0.32f, 0.06f), new(0.32f, 0.13f), new(0.28f, 0.15f), new(0.27f, 0.11f)], sides,
            brass);
        made.Beam(new(0, 0.1f, 0.31f), new(0, 0.1f, 0.42f), 0.07f, 0.05f, brass);
        made.Gloss = 0;
        // A radius of 0.275 hides the edge of the dial in the brass, whose opening is 0.27. The
        // needles above lie between 0.155 and 0.175, over the dial at 0.145 and under the rim at
        // 0.19.
        made.Turned(new(0, 0.04f, 0), [new(0.275f, 0.1f), new(0.001f, 0.105f)], sides, dial);
        made.Beam(new(0, 0.165f, 0), new(0.12f, 0.165f, 0.19f), 0.06f, 0.02f, north);
        made.Beam(new(0, 0.165f, 0), new(-0.12f, 0.165f, -0.19f), 0.06f, 0.02f, south);
    }

    /// <summary>A piece of an old map that has been folded, and torn off on its right. It lies on the ground, and its upper edge is along z.</summary>
    public static void TornMap(Bench bench)
    {
        var made = bench.Part(bench.Wish.Name);
        made.Gloss = 0;
        Vector3 paper = Paint.Read("#D9BE86"), bright = Paint.Read("#EFDCAE"), ink = Paint.Read("#6B4426"), red = Paint.Read("#C8402E"),
            land = Paint.Read("#7FB45C"), trees = Paint.Read("#3F7A3C");
        ReadOnlySpan<Vector3> folds = [new(-0.58f, 0.13f, 0), new(-0.2f, 0.02f, -0.08f), new(0.15f, 0.12f, 0.02f)];
        for (int i = 0; i < 2; i++)
        {
            var (left, right) = (folds[i], folds[i + 1]);
            made.Sheet(On(left.X, left.Z - 0.36f), On(left.X, left.Z + 0.44f), On(right.X, right.Z + 0.44f), On(right.X, right.Z - 0.36f), paper, i == 0 ? bright : paper);
        }
        // These five points bound four strips. On the side of the fold the strips run from -0.34
        // to 0.46 in steps of 0.2, which is just the right edge of the second leaf: 0.02 - 0.36
        // and 0.02 + 0.44.
        ReadOnlySpan<Vector2> torn = [new(0.52f, -0.38f), new(0.46f, -0.14f), new(0.6f, 0.06f), new(0.49f, 0.24f), new(0.57f, 0.52f)];
        for (int i = 0; i < torn.Length - 1; i++)
            made.Sheet(On(0.15f, -0.34f + 0.2f * i), On(0.15f, -0.14f + 0.2f * i), On(torn[i + 1].X, torn[i + 1].Y), On(torn[i].X, torn[i].Y), bright, bright);

        // Land, trees and lines must not cross the creases at x = -0.2 and x = 0.15. Spot lays
        // only its corners on the paper, and a flat piece would float over the first crease or be
        // cut by the second.
        Spot(new(-0.54f, 0.14f), new(-0.47f, 0.31f), new(-0.35f, 0.35f), new(-0.37f, 0.06f), land);
        Spot(new(-0.37f, 0.06f), new(-0.35f, 0.35f), new(-0.2f, 0.29f), new(-0.2f, 0.08f), land);
        Spot(new(-0.2f, 0.08f), new(-0.2f, 0.29f), new(-0.07f, 0.25f), new(-0.02f, 0.13f), land);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.45f, 0.15f), (-0.36f, 0.21f), (-0.28f, 0.13f), (-0.13f, 0.14f)])
            Spot(new(x - 0.04f, z), new(x, z + 0.1f), new(x + 0.04f, z), new(x, z - 0.01f), trees, 0.02f);

        // The way leads from an arch to a cross.
        Line(new(-0.51f, -0.28f), new(-0.51f, -0.12f), 0.035f, ink);
        Line(new(-0.41f, -0.28f), new(-0.41f, -0.12f), 0.035f, ink);
        Line(new(-0.55f, -0.12f), new(-0.37f, -0.12f), 0.04f, ink);
        Line(new(-0.3f, -0.14f), new(-0.21f, -0.1f), 0.05f, ink);
        Line(new(-0.13f, -0.07f), new(-0.03f, -0.03f), 0.05f, ink);
        Line(new(0.03f, 0), new(0.13f, 0.05f), 0.05f, ink);
        Line(new(0.24f, 0.02f), new(0.42f, 0.2f), 0.065f, red);
        Line(new(0.24f, 0.2f), new(0.42f, 0.02f), 0.065f, red);

        // The height of the paper at x: 0.13 at the left end, 0.02 at the first crease, 0.12 at
        // the second, then falling to 0.03 at 0.6. over lifts a drawing off it: 0.012 for land and
        // lines, 0.02 for the trees that lie on the land.
        static Vector3 On(float x, float z, float over = 0) =>
            new(x, over + (x < -0.2f ? 0.02f - 0.29f * (x + 0.2f) : x < 0.15f ? 0.02f + 0.286f * (x + 0.2f) : 0.12f - 0.2f * (x - 0.15f)), z);

        void Spot(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector3 colour, float over = 0.012f) =>
            made.Sheet(On(a.X, a.Y, over), On(b.X, b.Y, over), On(c.X, c.Y, over), On(d.X, d.Y, over), colour, colour);

        // Needs two different ends, as their distance is the divisor. wide is the whole breadth,
        // and half of it goes to each side.
        void Line(Vector2 from, Vector2 to, float wide, Vector3 colour)
        {
            var along = (to - from) / Vector2.Distance(from, to) * wide / 2;
            Vector2 side = new(-along.Y, along.X);
            Spot(from - side, from + side, to + side, to - side, colour);
        }
    }

    /// <summary>A roast leg on leaves, with fruit for those who eat no meat. It stands high enough to be seen in the grass.</summary>
    public static void Joint(Bench bench)
    {
        Paint meat = bench.Wish.Paint("meat"), bone = Paint.Of("#CFC2A4", "#FFF6E2"), leaf = Paint.Of("#2C7434", "#8AD452");
        Paint[] fruits = [Paint.Of("#B02038", "#FF6450"), Paint.Of("#C87A14", "#FFD452"), Paint.Of("#5C2A86", "#B478E8")];
        const int leaves = 8;
        var shape = bench.Part(bench.Wish.Name);
        for (int i = 0; i < leaves; i++) shape.Leaf(new(0, 0.3f, 0), i * Tau / leaves, new(1.6f, 0.75f, 0.6f, 0.5f), 3, leaf);

        shape.Gloss = 0.4f;
        // Fruits i and i + 3 share a paint and lie opposite each other.
        for (int i = 0; i < 2 * fruits.Length; i++)
        {
            var (sin, cos) = SinCos((i + 0.5f) * Tau / (2 * fruits.Length));
            shape.Ball(new(cos * 0.85f, 0.62f, sin * 0.85f), new(0.34f), 1, 0, fruits[i % fruits.Length], i, 0);
        }

        Vector3 foot = new(-0.2f, 1.05f, 0), way = new(0.51f, 0.86f, 0);
        ReadOnlySpan<float> girth = [0.3f, 0.68f, 0.8f, 0.76f, 0.56f, 0.32f, 0.2f];
        Span<Vector3> spine = stackalloc Vector3[girth.Length];
        // girth sets the number of points, since every point of the spine needs its thickness. way
        // has a length of almost exactly 1, so the factors are distances, here from -0.7 to 1.22.
        for (int i = 0; i < spine.Length; i++) spine[i] = foot + way * (i * 0.32f - 0.7f);
        shape.Tube(spine, girth, bench.Fine ? 10 : 6, meat, 0, true);
        shape.Gloss = 0.08f;
        var top = foot + way * 1.95f;
        // The bone begins at 1, inside the meat, which ends at 1.22, so no gap opens where they
        // join.
        shape.Tube([foot + way, top], [0.15f, 0.12f], bench.Fine ? 8 : 5, bone);
        // This step is at right angles to the bone, as 0.51 - 0.6 * 0.86 is nearly 0, so the two
        // knobs sit evenly on both sides of its end.
        foreach (float side in (ReadOnlySpan<float>)[-0.13f, 0.13f]) shape.Ball(top + new Vector3(side, -side * 0.6f, 0), new(0.2f), 1, 0, bone, 1, 0);
    }
}
