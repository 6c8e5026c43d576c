/*
 * Lays a border of straight sides around the origin and leaves an opening for a gate. Corner gives
 * the ends of the sides; Fence, Palisade and Wall each walk from one corner to the next and differ
 * in what they put between them, while Gate sets its posts at the ends of that chain. Everything
 * goes into the one shape handed in, except the doors, which become parts of the bench.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>A ring of fence or wall on flat ground, with its entrance toward +z.</summary>
sealed class Enclosure(Bench bench, Shape shape, Timber timber, float radius, int sides)
{
    public const float GateHalf = 3.4f;

    /// <summary>
    /// Takes i from 0 to sides, and needs a radius of at least GateHalf, as Asin has no answer past
    /// 1. With a radius of 12, half is 0.287; corner 0 lands at x = -3.4 and corner 'sides' at x =
    /// 3.4, both at z = 11.5.
    /// </summary>
    public Vector3 Corner(int i)
    {
        // Corners 0 and 'sides' stand at the two sides of the gate.
        float half = Asin(GateHalf / radius), angle = PI / 2 + half + (Tau - 2 * half) * i / sides;
        return new(Cos(angle) * radius, 0, Sin(angle) * radius);
    }

    public void Fence(float high, int rails)
    {
        for (int i = 0; i < sides; i++)
        {
            Vector3 from = Corner(i), to = Corner(i + 1);
            // A side of 7 gives 7 / 2.7 = 2.6 and so 3 bays; a very short one would round to 0,
            // hence the Max.
            int bays = bench.Fine ? Math.Max(1, (int)Round((to - from).Length() / 2.7f)) : 1;
            for (int k = 0; k < bays; k++)
                shape.FenceBay(Vector3.Lerp(from, to, k / (float)bays), Vector3.Lerp(from, to, (k + 1f) / bays), high, timber, bench.Coarse ? 1 : rails);
        }
    }

    /// <summary>Pointed trunks side by side.</summary>
    public void Palisade(float high)
    {
        for (int i = 0; i < sides; i++)
        {
            Vector3 from = Corner(i), to = Corner(i + 1);
            float length = (to - from).Length(), step = bench.Fine ? 0.75f : 2.6f;
            // Cut off, not rounded, so trunks never stand closer than step: a fine side of 7 takes
            // 9, which are 0.78 apart. A side shorter than one step gets none.
            int trunks = (int)(length / step);
            for (int k = 0; k < trunks; k++)
            {
                var foot = Vector3.Lerp(from, to, (k + 0.5f) / trunks);
                float tall = high * shape.Dice.Between(0.9f, 1.06f), thick = length / trunks * 0.52f;
                shape.Tube([foot - new Vector3(0, 0.4f, 0), foot + new Vector3(0, tall - 0.6f, 0), foot + new Vector3(0, tall, 0)],
                    [thick, thick * 0.92f, 0.02f], bench.Fine ? 5 : 4, timber.Wood * shape.Dice.Between(0.9f, 1.08f));
            }
            if (bench.Coarse) continue;
            shape.Rail(from + new Vector3(0, high * 0.35f, 0), to + new Vector3(0, high * 0.35f, 0), 0.3f, timber);
            shape.Rail(from + new Vector3(0, high * 0.72f, 0), to + new Vector3(0, high * 0.72f, 0), 0.3f, timber);
        }
    }

    /// <summary>Heavy masonry with a coping; spikes of bone keep what is inside from climbing.</summary>
    public void Wall(float high, bool spikes)
    {
        for (int i = 0; i < sides; i++)
        {
            Vector3 from = Corner(i), to = Corner(i + 1), middle = (from + to) / 2;
            // The boxes are long along x, and this yaw turns x into the direction from one corner
            // to the next.
            float length = (to - from).Length(), yaw = Atan2(-(to - from).Z, (to - from).X);
            int courses = bench.Fine ? 3 : 1, blocks = bench.Fine ? 3 : 1;
            for (int row = 0; row < courses; row++)
                for (int k = 0; k < blocks; k++)
                {
                    // Odd courses move by half a block, so the middle course has blocks centred at
                    // 1/3 and 2/3, right over the joints of the lowest one.
                    float shift = row % 2 == 0 ? 0 : 0.5f / blocks, t = (k + 0.5f) / blocks + shift;
                    if (t > 1) t -= 0.25f / blocks;
                    shape.Box(Vector3.Lerp(from, to, t) + new Vector3(0, high * (row + 0.5f) / courses - 0.1f, 0),
                        new(length / blocks * 0.99f, high / courses * 0.99f, 1 - 0.06f * row), timber.Stone * shape.Dice.Between(0.9f, 1.08f), yaw);
                }
            shape.Box(middle + new Vector3(0, high, 0), new(length + 0.2f, 0.28f, 1.25f), timber.Stone * 1.12f, yaw);
            // Each side sets only the pillar at its start, and does so before the continue that
            // skips the spikes. The last pillar follows after the loop.
            Pillar(from, high + 0.6f);
            if (!spikes || bench.Coarse) continue;
            // The ring is centred on the origin, so minus middle points inwards.
            for (int k = 1; k < 4; k++) shape.Horn(Vector3.Lerp(from, to, k / 4f) + new Vector3(0, high, 0), -Shape.Unit(middle), 0.8f, bench.Fine ? 5 : 3);
        }
        Pillar(Corner(sides), high + 0.6f);
    }

    public void Pillar(Vector3 foot, float high)
    {
        // Reaches from 0.4 below the ground up to high.
        shape.Box(foot + new Vector3(0, high / 2 - 0.2f, 0), new(1.35f, high + 0.4f, 1.35f), timber.Stone * 0.96f, Atan2(foot.X, foot.Z), 0, 0, 0.9f);
        shape.Box(foot + new Vector3(0, high + 0.1f, 0), new(1.55f, 0.3f, 1.55f), timber.Stone * 1.12f, Atan2(foot.X, foot.Z));
    }

    /// <summary>Two posts with a beam, horns and a sign; and two doors that are parts of their own, hinged at the posts.</summary>
    public void Gate(float high, bool proud)
    {
        float z = Corner(0).Z;
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Post(new(x * GateHalf, 0, z), high, 0.55f, timber, true);
            if (!bench.Coarse) shape.Horn(new(x * (GateHalf + 0.55f), high + 0.1f, z), new(x, 0, 0), proud ? 1.5f : 1, bench.Fine ? 7 : 4);
            if (proud && !bench.Coarse) shape.Pennant(new(x * GateHalf, high - 0.5f, z + 0.35f), 1.6f, x > 0 ? timber.Accent : timber.Second);
            if (proud && bench.Fine) shape.Lantern(new(x * (GateHalf - 0.9f), high - 0.25f, z), 1.1f);
        }
        shape.Beam(new(-GateHalf - 0.8f, high, z), new(GateHalf + 0.8f, high + 0.06f, z), 0.5f, 0.45f, timber.Wood * 1.06f);
        if (proud) shape.Beam(new(-GateHalf - 0.4f, high + 0.45f, z), new(GateHalf + 0.4f, high + 0.45f, z), 0.34f, 0.26f, timber.Second);
        shape.Box(new(0, high - 0.55f, z + 0.1f), new(2.6f, 0.75f, 0.14f), timber.Board * 1.08f);
        foreach (var (name, x) in (ReadOnlySpan<(string, int)>)[("Left door", -1), ("Right door", 1)])
        {
            var hinge = new Vector3(x * (GateHalf - 0.3f), 0, z);
            // The hinge is the pivot of the door, yet the points below still count from the middle
            // of the ring.
            var door = bench.Part(name, hinge);
            // Each door ends at 3.1 - 3.02 = 0.08 from the middle, so the two do not touch when
            // closed.
            float wide = GateHalf - 0.38f, tall = Min(high - 1.6f, 2.4f);
            // The divisor is one less than the number of rails, which puts the first at 0.4 and
            // the last at tall - 0.1 at every level.
            for (int i = 0; i < (bench.Fine ? 4 : 2); i++)
                door.Rail(hinge + new Vector3(0, 0.4f + i * (tall - 0.5f) / (bench.Fine ? 3 : 1), 0),
                    hinge + new Vector3(-x * wide, 0.4f + i * (tall - 0.5f) / (bench.Fine ? 3 : 1), 0), 0.24f, timber);
            foreach (float t in (ReadOnlySpan<float>)[0.04f, 0.96f])
                door.Beam(hinge + new Vector3(-x * wide * t, 0.15f, 0.07f), hinge + new Vector3(-x * wide * t, tall + 0.1f, 0.07f), 0.2f, 0.2f, timber.Wood);
            if (bench.Fine)
                door.Beam(hinge + new Vector3(-x * 0.2f, 0.4f, 0.08f), hinge + new Vector3(-x * (wide - 0.2f), tall - 0.1f, 0.08f), 0.14f, 0.16f, timber.Wood);
        }
    }
}
