/*
 * Builds small works of timber and stone: fence, gate, signpost, notice board, lamp, banner,
 * bridge and dock. Each public method opens a part under the Wish's name, takes its colours from
 * Timber.Of and puts the work together from boxes, beams and ready pieces such as posts and
 * lanterns. What must move, be missing or be used apart gets a part of its own, such as the gate's
 * wings or the bridge's loose boards. Part and mark names tie these pieces to their use, so a
 * renamed part must be renamed wherever it is addressed.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>Small built things along the ways.</summary>
static class Works
{
    /// <summary>
    /// The bay is 2.6 wide and centred on the origin. The post at its right end is added
    /// separately.
    /// </summary>
    public static void FenceBay(Bench bench)
    {
        var timber = Timber.Of(bench.Wish);
        var fence = bench.Part(bench.Wish.Name);
        fence.FenceBay(new(-1.3f, 0, 0), new(1.3f, 0, 0), 1.55f, timber, bench.Coarse ? 1 : 3);
        fence.Post(new(1.3f, 0, 0), 1.55f, 0.26f, timber);
    }

    /// <summary>The great gate of an area: wide and high enough for a rider on the tallest back.</summary>
    public static void ZoneGate(Bench bench)
    {
        var gate = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        // Half is the distance from the middle of the way to a gatepost, High the height of the
        // cross beam; the other gate measures follow from these two.
        const float Half = 5, High = 8.4f;
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
        {
            // The posts start 0.6 below the ground and lean inwards, from 5 at the foot to 4.85 at
            // the top.
            gate.Beam(new(x * Half, -0.6f, 0), new(x * Half * 0.97f, High + 0.6f, 0), 1.05f, 1.05f, timber.Wood, 0.86f);
            gate.Box(new(x * Half, 0.6f, 0), new(2, 1.9f, 2), timber.Stone, x * 0.1f, 0, 0, 0.82f);
            // Coarse keeps just the posts and their stone feet here; the beams and wings below are
            // drawn at every level.
            if (bench.Coarse) continue;
            gate.Beam(new(x * (Half - 0.3f), High - 2.2f, 0), new(x * (Half - 2.3f), High - 0.1f, 0), 0.36f, 0.36f, timber.Wood);
            gate.Horn(new(x * (Half + 1.2f), High + 0.4f, 0), new(x, 0, 0), 2.4f, bench.Fine ? 8 : 4);
            for (int i = 0; i < 3 && bench.Fine; i++)
                gate.Box(new(x * Half * 0.985f, 2.6f + i * 1.7f, 0), new(1.12f, 0.22f, 1.12f), i == 1 ? timber.Second : timber.Accent);
            gate.Pennant(new(x * (Half - 0.2f), High - 0.7f, 0.62f), 2.2f, x > 0 ? timber.Accent : timber.Second);
        }
        gate.Beam(new(-Half - 1.6f, High, 0), new(Half + 1.6f, High + 0.12f, 0), 0.9f, 0.85f, timber.Wood * 1.05f);
        gate.Beam(new(-Half - 0.9f, High + 0.85f, 0), new(Half + 0.9f, High + 0.85f, 0), 0.6f, 0.4f, timber.Board);
        if (timber.Snow) gate.Box(new(0, High + 1.12f, 0), new(Half * 2 + 1.6f, 0.2f, 0.75f), Paint.White);
        if (!bench.Coarse) Skull(gate.At(new(0, High + 0.1f, 0.75f)), bench.Fine);
        // The hinges sit 0.55 inside the posts, at 4.45 on either side.
        foreach (int x in (ReadOnlySpan<int>)[-1, 1]) Wing(bench, x < 0 ? "Left" : "Right", x * (Half - 0.55f), timber);
        // Each wing turns 100 degrees about its hinge in 1.4. The signs differ because the wings
        // point towards each other; with equal signs they would open to opposite sides. "Left" and
        // "Right" must match the names given to Wing, and both curves must end with the move's
        // length.
        bench.Move("Open", 1.4f, false, [], ("Left", t => new(default, new(0, 100 * Curves.Step(0, 1.4f, t), 0))),
            ("Right", t => new(default, new(0, -100 * Curves.Step(0, 1.4f, t), 0))));
        if (!bench.Fine) return;

        foreach (int x in (ReadOnlySpan<int>)[-1, 1]) gate.Lantern(new(x * 2.7f, High - 0.5f, 0.1f), 1.5f);
        bench.Mark("Sign", new(0, High - 1.4f, 0.5f));
    }

    /// <summary>One half of what closes a gate, from its hinge to the middle of the way.</summary>
    static void Wing(Bench bench, string name, float hinge, Timber timber)
    {
        // The hinge is the point the part turns about; the pieces below are still placed from the
        // middle of the gate.
        var wing = bench.Part(name, new(hinge, 0, 0));
        // The wing stops just short of the middle, which leaves a slit of about 0.18 between the
        // two. Here way has a sign: about 4.36 for the left wing and -4.36 for the right, so one
        // formula serves both.
        float end = hinge * 0.02f, way = end - hinge;
        foreach (float high in (ReadOnlySpan<float>)[0.7f, 2.5f]) wing.Beam(new(hinge, high, 0), new(end, high, 0), 0.24f, 0.16f, timber.Wood);
        wing.Beam(new(hinge, 0.7f, 0.1f), new(end, 2.5f, 0.1f), 0.2f, 0.1f, timber.Accent);
        int boards = bench.Coarse ? 3 : 6;
        // Width needs the absolute value, as way is negative on the right. Boards fill 80% of
        // their share, and each is taller than the one nearer the hinge: 2.6 up to 3.0 with six.
        for (int i = 0; i < boards; i++)
            wing.Box(new(hinge + way * (i + 0.5f) / boards, 1.65f, -0.12f), new(MathF.Abs(way) / boards * 0.8f, 2.6f + 0.5f * i / boards, 0.1f),
                timber.Board * (0.9f + 0.05f * (i % 3)));
    }

    /// <summary>A horned skull, as big as a man, that looks along z.</summary>
    static void Skull(Shape skull, bool fine)
    {
        skull.Stone(new(0, 0.15f, 0), new(0.95f, 0.8f, 0.6f), fine ? 2 : 1, 6, Paint.Bone, Paint.Bone.High, 4, 2);
        skull.Stone(new(0, -0.6f, 0.35f), new(0.55f, 0.75f, 0.5f), 1, 6, Paint.Bone * 0.96f, Paint.Bone.High, 6, 2);
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
        {
            skull.Horn(new(x * 0.55f, 0.45f, 0.1f), new(x, 0, 0.25f), 1.1f);
            // Dark, flattened balls at the front of the skull serve as its eye sockets.
            skull.Ball(new(x * 0.45f, 0.05f, 0.48f), new(0.2f, 0.17f, 0.1f), 1, 0, new(new(0.12f), new(0.2f)), 1, 0);
        }
        skull.Horn(new(0, -0.75f, 0.75f), new(0, 0, 1), 0.5f);
    }

    public static void SignPost(Bench bench)
    {
        var sign = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        sign.Post(Vector3.Zero, 3, 0.26f, timber, bench.Fine);
        for (int i = 0; i < 3; i++)
        {
            // Each arm has its own frame, half a unit lower and 2 radians further round than the
            // last, so its pieces can be placed along x as if it did not turn.
            var arm = sign.At(new(0, 2.6f - i * 0.5f, 0), i * 2 + 0.4f);
            var paint = timber.Board * (1.05f - 0.06f * i);
            arm.Box(new(0.62f, 0, 0), new(1.3f, 0.38f, 0.1f), paint);
            // A square of 0.27 turned by 45 degrees is 0.38 from corner to corner, the same as the
            // board's height, so it forms the arrow's point.
            arm.Box(new(1.33f, 0, 0), new(0.27f, 0.27f, 0.1f), paint, 0, 0, PI / 4);
            if (bench.Fine) arm.Box(new(0.6f, 0, 0), new(0.85f, 0.09f, 0.13f), timber.Wood * 0.8f);
        }
    }

    /// <summary>A board between two posts, with room for a picture.</summary>
    public static void Board(Bench bench)
    {
        var board = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        foreach (int x in (ReadOnlySpan<int>)[-1, 1]) board.Post(new(x * 1.35f, 0, 0), 2.7f, 0.24f, timber, bench.Fine);
        // Boards 0.35 high every 0.37 leave narrow slits between them.
        for (int i = 0; i < 4; i++) board.Box(new(0, 1.15f + i * 0.37f, 0), new(2.7f, 0.35f, 0.1f), timber.Board * board.Dice.Between(0.92f, 1.06f));
        board.At(new(0, 0, 0)).Roof(3.4f, 1.1f, 2.65f, 3.1f, timber.Accent, timber.Wood, timber.Snow, false);
        if (!bench.Fine) return;
        // Five notes in turn higher and lower, set just before the boards, whose face lies at
        // 0.05; any further back they would sink into the wood.
        for (int i = 0; i < 5; i++)
            board.Box(new(-0.95f + i * 0.47f, 1.7f + 0.25f * (i % 2), 0.075f), new(0.36f, 0.46f, 0.03f), Paint.Bone * board.Dice.Between(0.92f, 1.02f), 0, 0,
                board.Dice.Around(0.1f));
    }

    public static void Lamp(Bench bench)
    {
        var lamp = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        lamp.Post(Vector3.Zero, 3.3f, 0.2f, timber, bench.Fine);
        lamp.Beam(new(-0.1f, 3.05f, 0), new(0.95f, 3.2f, 0), 0.13f, 0.15f, timber.Wood);
        if (bench.Fine) lamp.Beam(new(0, 2.5f, 0), new(0.55f, 3.1f, 0), 0.1f, 0.1f, timber.Wood);
        lamp.Lantern(new(0.82f, 3.12f, 0), 1.2f);
        // The mark hangs below the lantern at the same x, so the two must move together. It is set
        // at every level.
        bench.Mark("Light", new(0.82f, 2.6f, 0));
    }

    public static void Banner(Bench bench)
    {
        var banner = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        banner.Tube([new(0, -0.4f, 0), new(0, 5.6f, 0)], [0.12f, 0.07f], bench.Fine ? 6 : 3, timber.Wood, 0, true);
        banner.Pennant(new(0, 5.4f, 0), 2.6f, timber.Accent);
        // The stone foot hides where the pole enters the ground.
        if (bench.Fine) banner.Box(new(0, 0.1f, 0), new(0.5f, 0.35f, 0.5f), timber.Stone, 0.3f, 0, 0, 0.75f);
    }

    /// <summary>An arched bridge along z; its length fits a river ten units wide.</summary>
    public static void Bridge(Bench bench)
    {
        var bridge = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        float length = bench.Wish.Number("length", 18), wide = bench.Wish.Number("wide", 5), rise = length * 0.06f;
        // Here t runs from -1 to 1 along the bridge. The height is a parabola: zero at both ends
        // and rise in the middle, 1.08 for a length of 18. Planks, posts, rails and the walking
        // surface all use it, so they stay in line.
        Vector3 Deck(float t, float x = 0) => new(x, rise * (1 - t * t), t * length / 2);
        // A length of 18 gives 29 planks, rounded down; they are then stretched to fill the length
        // exactly.
        int planks = bench.Fine ? (int)(length / 0.62f) : 6;
        var loose = bench.Part("Boards"); // a bridge can lack them
        for (int i = 0; i < planks; i++)
        {
            // The pitch is the slope of the parabola taken as an angle, which is close enough
            // while the bridge is flat: at the ends it is at most 4 * 0.06, or 0.24 radians.
            float from = i * 2f / planks - 1, to = (i + 1) * 2f / planks - 1, middle = (from + to) / 2, pitch = 4 * rise * middle / length;
            // The planks near the middle go into the separate part: six of 29 at Fine, two of six
            // otherwise.
            var plank = middle is > -0.2f and < 0.25f ? loose : bridge;
            plank.Box(Deck(middle) - new Vector3(0, 0.09f, 0), new(wide + bridge.Dice.Around(0.18f), 0.18f, length / planks * 0.93f),
                timber.Board * bridge.Dice.Between(0.84f, 1.06f), bridge.Dice.Around(0.015f), pitch);

            // No water shines through between the planks, and nothing falls through.
            plank.Box(Deck(middle) - new Vector3(0, 0.15f, 0), new(wide - 0.3f, 0.18f, length / planks * 1.1f), timber.Wood * 0.5f, 0, pitch);
        }
        int bays = bench.Fine ? 6 : 2;
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
            for (int i = 0; i <= bays; i++)
            {
                // On the last round next lies beyond the end of the bridge, so the loop moves on
                // before using it.
                float t = i * 2f / bays - 1, next = (i + 1) * 2f / bays - 1;
                var foot = Deck(t, x * (wide / 2 - 0.15f));
                bridge.Post(foot - new Vector3(0, 0.3f, 0), 1.55f, 0.26f, timber);
                // Only the inner posts get a pillar down into the water; the outer ones stand on
                // the banks.
                if (bench.Fine && i > 0 && i < bays) bridge.Beam(foot - new Vector3(0, 4, 0), foot, 0.4f, 0.4f, timber.Wood * 0.85f);
                if (i == bays) continue;
                var end = Deck(next, x * (wide / 2 - 0.15f));
                // The sign follows the side, so both rails shift towards the middle of the bridge.
                float inside = -x * 0.14f; // whoever slides along the rail must not catch on a post
                foreach (float y in (ReadOnlySpan<float>)[0.5f, 1.02f])
                    bridge.Rail(foot + new Vector3(inside, y, 0), end + new Vector3(inside, y, 0), 0.17f, timber);
                bridge.Beam(foot - new Vector3(0, 0.35f, 0), end - new Vector3(0, 0.35f, 0), 0.32f, 0.42f, timber.Wood);
            }
        if (!bench.Fine) return;

        var single = bench.Part("Board"); // to mend it with
        // Lies flat at the origin with the size of a plank in the bridge, but without the random
        // differences, so that it fits any place.
        single.Box(new(0, -0.09f, 0), new(wide, 0.18f, length / planks * 0.93f), timber.Board, 0);

        // Never drawn: what the ways over the bridge are found on. It has none of the gaps between the planks.
        var deck = bench.Part("Deck");
        // Each piece ends where the next begins, and no dice are used, so the surface is closed
        // and even.
        for (int i = 0; i < planks; i++)
        {
            float from = i * 2f / planks - 1, to = (i + 1) * 2f / planks - 1;
            deck.Quad(Deck(from, -wide / 2), Deck(to, -wide / 2), Deck(to, wide / 2), Deck(from, wide / 2), timber.Board);
        }
        // A stone at each corner covers the join with the bank; the last argument gives the four
        // different seeds: 2, 4, 6 and 8.
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
            foreach (int z in (ReadOnlySpan<int>)[-1, 1])
                bridge.Stone(new(x * wide / 2, -0.7f, z * length * 0.49f), new(1.3f, 1.1f, 1.2f), 1, 10, timber.Stone, timber.Stone.High * 1.1f, x + z * 2 + 5);
    }

    /// <summary>A landing stage along z, out over the water.</summary>
    public static void Dock(Bench bench)
    {
        var dock = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        // Unlike the bridge, the dock starts at z = 0 and runs one way, so its origin belongs on
        // the shore.
        float length = bench.Wish.Number("length", 16), wide = 3;
        int planks = bench.Fine ? (int)(length / 0.6f) : 5;
        for (int i = 0; i < planks; i++)
            dock.Box(new(0, dock.Dice.Around(0.02f), (i + 0.5f) * length / planks), new(wide + dock.Dice.Around(0.2f), 0.14f, length / planks * 0.92f),
                timber.Board * dock.Dice.Between(0.82f, 1.05f), dock.Dice.Around(0.03f));
        // Five pairs of piles, one at each quarter of the length, reach 4 down. Every second pair
        // rises above the planks to 1, the others end at 0.2.
        for (int i = 0; i <= 4; i++)
            foreach (int x in (ReadOnlySpan<int>)[-1, 1])
                dock.Tube([new(x * wide * 0.46f, -4, i * length / 4), new(x * wide * 0.46f, i % 2 == 0 ? 1 : 0.2f, i * length / 4)], [0.2f, 0.17f],
                    bench.Fine ? 7 : 4, timber.Wood, 0, true);
        if (bench.Fine) dock.Lantern(new(wide * 0.46f, 1.9f, length), 1);
        // This post carries the lantern. It rises from the last pile on the right, whose top at 1
        // hides its lower end.
        if (bench.Fine) dock.Beam(new(wide * 0.46f, 0.5f, length), new(wide * 0.46f, 2, length), 0.12f, 0.12f, timber.Wood);
    }
}
