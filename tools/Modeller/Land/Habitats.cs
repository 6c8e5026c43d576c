/*
 * Builds dinosaur enclosures as shapes on a bench, from a wish that gives the name, the level and
 * the timber. A public method first calls Begin, which opens the part, sets the marks and makes
 * the ring; it then adds the fence or wall, the gate and the furniture from the private helpers.
 * Level decides what is built and how large, while bench.Fine and bench.Coarse decide the detail,
 * with a middle stage when neither is set. Gloss and Shines stay set on a shape, so the helpers
 * that change them set them back for whatever is drawn next.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>
/// Homes for tamed dinosaurs: three classes, each in three levels that show at a glance what was paid for.
/// The entrance looks along +z; the ground within is flat and free around the middle.
/// </summary>
static class Habitats
{
    /// <summary>
    /// yardRadius is Begin's default and also the circle of the masts in Eyrie, so those move
    /// together. Furniture stands at fixed distances, such as 9.2 for the nesting rocks, and does
    /// not follow a change here.
    /// </summary>
    const float yardRadius = 14, penRadius = 22;

    /// <summary>A meadow for plant eaters: rails, hay and a trough; later a shelter, pillars and a pond.</summary>
    public static void Meadow(Bench bench)
    {
        var (home, timber, level, ring) = Begin(bench, 14);
        ring.Fence(level == 0 ? 1.9f : 2.3f, level == 0 ? 3 : 4);
        ring.Gate(4.6f + 0.7f * level, level > 0);
        if (level > 0) Shelter(bench, home.At(new(-7.5f, 0, -7), 0.82f), timber, level);
        // Corners are counted from 0 up to and including the number of sides given to Begin, so
        // this 14 must change with the 14 above. A step of 2 puts lights on the even corners,
        // which is why Flowerbed can fill the stretches between.
        if (level > 1) for (int i = 0; i <= 14; i += 2) Beacon(bench, ring, home, timber, i, 2.7f);
        Trough(home.At(new(8.6f, 0, -5), -1.05f), timber, bench.Fine);
        if (level > 1) Pond(bench, home, new(6, 0, 4.5f), 3);
        // From here on come things too small to matter in a coarse model; whatever must be seen
        // from afar has to be built above this line.
        if (bench.Coarse) return;

        HayHeap(home, new(-8.5f, 0, 3), bench.Fine);
        if (level > 0) HayHeap(home, new(-9.8f, 0, 0.6f), bench.Fine);
        if (bench.Fine && level > 1) Flowerbed(home, ring, timber);
    }

    /// <summary>A yard for the quick and the flying: a palisade, a den, nesting rocks and perches; later a net hung from masts.</summary>
    public static void Eyrie(Bench bench)
    {
        var (home, timber, level, ring) = Begin(bench, 12);
        ring.Palisade(3 + 0.6f * level);
        ring.Gate(5 + 0.7f * level, level > 0);
        for (int i = 0; i < 3 + level; i++)
        {
            // The angles run from 3.6 to 6.08 at level 2, between half a turn and a whole one,
            // where the sine is negative. All rocks thus stand at the back, away from the entrance
            // at +z.
            float angle = 3.6f + i * 0.62f;
            NestRock(bench, home, new(Cos(angle) * 9.2f, 0, Sin(angle) * 9.2f), 1.7f + 0.8f * (i % 3) + 0.4f * level, timber);
        }
        Den(bench, home.At(new(-9.4f, 0, 2.6f), 0.95f), timber);
        for (int i = 0; i < 1 + level; i++) Perch(home.At(new(-6 + i * 6, 0, -3.4f + 1.5f * (i % 2)), i * 0.8f), timber, 4.2f + i);
        if (level == 0 || bench.Coarse) return;

        // The gate lies at a quarter turn, 1.57. Four masts without an offset would put mast 1
        // exactly there; with 0.5 it stands at 2.07. Six masts fall at 1.05 and 2.09 on either
        // side, so they need no offset.
        int masts = level == 1 ? 4 : 6;
        float high = 8 + 1.5f * level, first = level == 1 ? 0.5f : 0; // none may stand in the gate
        for (int i = 0; i < masts; i++)
        {
            // The last mast is roped to Mast(masts), which is a whole turn on and so the same
            // place as Mast(0); the net closes without a special case.
            Vector3 Mast(int k) => new Vector3(Cos(k * Tau / masts + first), 0, Sin(k * Tau / masts + first)) * yardRadius * 0.98f;
            home.Tube([Mast(i) - new Vector3(0, 0.5f, 0), Mast(i) + new Vector3(0, high, 0)], [0.32f, 0.2f], bench.Fine ? 7 : 4, timber.Wood);
            home.Pennant(Mast(i) + new Vector3(0, high, 0), 1.8f, i % 2 == 0 ? timber.Accent : timber.Second);
            Rope(home, Mast(i) + new Vector3(0, high - 0.4f, 0), Mast(i + 1) + new Vector3(0, high - 0.4f, 0), bench.Fine ? 7 : 3);
            if (level > 1) Rope(home, Mast(i) + new Vector3(0, high - 0.4f, 0), new(0, high + 1, 0), bench.Fine ? 7 : 3);
        }
    }

    /// <summary>A fortress for the great hunters: stone, bone and a pool; later taller walls, braziers and a throne of rock.</summary>
    public static void Fortress(Bench bench)
    {
        var (home, timber, level, ring) = Begin(bench, 9);
        ring.Wall(2.6f + 0.7f * level, level > 0);
        ring.Gate(5.6f + 0.8f * level, level > 0);
        Pond(bench, home, new(5.5f, 0, -4.5f), 3.4f + 0.5f * level);
        // These four rocks form the throne. Odd ones are 0.8 taller and stand 0.7 further forward,
        // so the back looks broken and not like a wall.
        for (int i = 0; i < 4; i++)
            home.Stone(new(-8 + i * 2.6f, 0.6f, -9.4f + 0.7f * (i % 2)), new Vector3(2.1f, 2.2f + 0.7f * level + 0.8f * (i % 2), 1.7f),
                bench.Coarse ? 0 : 1, 12, timber.Stone * 0.92f, timber.Stone.High * 1.1f, i + 30);
        if (bench.Coarse) return;

        // The step shrinks as the level grows: level 1 lights corners 0, 2, 4, 6 and 8, level 2
        // all from 0 to 9. Light and wall both gain 0.7 a level, so the lights keep 0.9 above the
        // wall's figure.
        if (level > 0) for (int i = 0; i <= 9; i += 3 - level) Beacon(bench, ring, home, timber, i, 3.5f + 0.7f * level);
        Bones(home, new(-5.5f, 0, 3.5f), bench.Fine);
        // The horns sit at a fixed height that suits the rocks of level 2 only; if the throne's
        // heights change, 4.2 must be changed by hand.
        if (level > 1) for (int x = -1; x <= 1; x += 2) home.At(new(-4 + x * 1.6f, 4.2f, -9)).Horn(Vector3.Zero, new(x, 0, 0.2f), 3, bench.Fine ? 8 : 4);
    }

    /// <summary>Where caught dinosaurs wait: strong rails, a gate, a trough.</summary>
    public static void Pen(Bench bench)
    {
        // The level is dropped on purpose of the tuple: a pen looks the same whatever level the
        // wish holds.
        var (pen, timber, _, ring) = Begin(bench, 14, penRadius);
        ring.Fence(2.7f, 5);
        ring.Gate(5.4f, true);
        for (int i = 0; i <= 14; i++) pen.Post(ring.Corner(i), 3.3f, 0.5f, timber, bench.Fine);
        Trough(pen.At(new(-17.5f, 0, -8), 1.1f), timber, bench.Fine);
        if (!bench.Coarse) HayHeap(pen, new(13, 0, -13), bench.Fine);
    }

    /// <summary>
    /// Must run before anything else is built, as it supplies the shape, the timber and the ring
    /// that the rest draws on. The entrance mark follows the radius and lies half a unit outside
    /// the ring: z is 14.5 for a yard and 22.5 for the pen.
    /// </summary>
    static (Shape, Timber, int Level, Enclosure) Begin(Bench bench, int sides, float radius = yardRadius)
    {
        var home = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        bench.Mark("HabitatEntranceParent", new(0, 6.5f, radius + 0.5f));
        bench.Mark("SpawnArea", new(0, 0.2f, 0));
        return (home, timber, (int)bench.Wish.Number("level", 0), new(bench, home, timber, radius, sides));
    }

    static void Shelter(Bench bench, Shape home, Timber timber, int level)
    {
        float wide = 6 + level, high = 3.6f;
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
            foreach (int z in (ReadOnlySpan<int>)[-1, 1]) home.Post(new(x * wide / 2, 0, z * 2.2f), high, 0.36f, timber, bench.Fine);
        // Seven boards of 0.43 at steps of 0.46 leave gaps of 0.03 and reach from about 0.19 to
        // 3.38. The single panel of the simpler models covers 0.2 to 3.4, so the wall keeps its
        // outline when the detail changes.
        for (int i = 0; i < (bench.Fine ? 7 : 1); i++)
            home.Box(new(0, bench.Fine ? 0.4f + i * 0.46f : 1.8f, -2.25f), new(wide, bench.Fine ? 0.43f : 3.2f, 0.13f),
                timber.Board * home.Dice.Between(0.86f, 1.05f));
        home.Roof(wide + 1.6f, 6.4f, high - 0.2f, high + 2.2f,
            level > 1 ? timber.Accent : Paint.Of("#A88440", "#DCBC68"), timber.Wood, timber.Snow, bench.Fine);
    }

    static void Trough(Shape home, Timber timber, bool fine)
    {
        home.Box(new(0, 0.42f, 0), new(3.4f, 0.16f, 1), timber.Wood);
        foreach (int z in (ReadOnlySpan<int>)[-1, 1]) home.Box(new(0, 0.66f, z * 0.5f), new(3.6f, 0.62f, 0.14f), timber.Board, 0, z * 0.14f);
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
        {
            home.Box(new(x * 1.72f, 0.62f, 0), new(0.14f, 0.6f, 1.05f), timber.Board);
            if (fine) home.Box(new(x * 1.3f, 0.2f, 0), new(0.2f, 0.5f, 1.2f), timber.Wood);
        }
        // The water is 3.3 long because the inner faces of the end boards lie at 1.65 on either
        // side, and its top at 0.765 stays below the rim. Gloss is raised for the water alone.
        home.Gloss = 0.9f;
        home.Box(new(0, 0.74f, 0), new(3.3f, 0.05f, 0.95f), Paint.Of("#3F8FB0", "#7CD0DC"));
        home.Gloss = 0.08f;
    }

    static void HayHeap(Shape home, Vector3 at, bool fine)
    {
        home.HayStack(at, 0.8f, fine);
        home.HayStack(at + new Vector3(1.3f, 0, 0.6f), 0.5f, fine);
    }

    static void Pond(Bench bench, Shape home, Vector3 centre, float radius)
    {
        const float aboveGrass = 0.5f;

        int sides = bench.Fine ? 18 : 8;
        home.Gloss = 0.95f;
        home.Turned(centre + new Vector3(0, aboveGrass, 0), [new(radius * 0.93f, 0), new(0.001f, 0.002f)], sides, Paint.Of("#3C98B4", "#6FD0C4"), false);
        home.Gloss = 0.08f;
        // Stone size is divided by the number of stones, so fewer stones are larger and the rim
        // stays equally closed. At radius 3, before the dice, 18 stones are 0.57 long and 8 are
        // 1.28.
        for (int i = 0; i < sides; i++)
            home.Stone(centre + new Vector3(Cos(i * Tau / sides) * radius, 0.08f, Sin(i * Tau / sides) * radius),
                new Vector3(radius * 3.4f / sides, aboveGrass * 1.5f, radius * 2.2f / sides) * home.Dice.Between(0.85f, 1.15f), bench.Fine ? 1 : 0, 8,
                Paint.Of("#7B7484", "#C4B8AC"), Paint.Read("#D8CFC0"), i);
    }

    /// <summary>A light on a pillar of the ring.</summary>
    static void Beacon(Bench bench, Enclosure ring, Shape home, Timber timber, int corner, float high)
    {
        var foot = ring.Corner(corner);
        // Only Meadow can come here with a coarse bench, since Fortress returns before its
        // beacons. The pillar is then left out, while bowl and flame stay as the part that catches
        // the eye.
        if (!bench.Coarse) ring.Pillar(foot, high);
        home.Turned(foot + new Vector3(0, high + 0.2f, 0), [new(0.3f, 0), new(0.62f, 0.5f), new(0.5f, 0.5f)], bench.Fine ? 8 : 5, timber.Second);
        home.Shines = true;
        // The flame starts 0.25 below the rim of the bowl, which ends at high + 0.7, so its foot
        // is hidden.
        home.Crystal(foot + new Vector3(0, high + 0.45f, 0), Vector3.UnitY, 1.1f, 0.33f, Paint.Of("#F0601C", "#FFD45A"));
        home.Shines = false;
    }

    /// <summary>
    /// Fills each second side of the ring, from corners 1 and 2 to corners 13 and 14, and so
    /// expects a ring of 14. Seven plants stand between 0.2 and 0.8 of a side, clear of the posts;
    /// the factor 1.045 pushes them outside the rails, as the ring is centred on the origin.
    /// </summary>
    static void Flowerbed(Shape home, Enclosure ring, Timber timber)
    {
        for (int i = 1; i < 14; i += 2)
            for (int k = 0; k < 7; k++)
            {
                var at = Vector3.Lerp(ring.Corner(i), ring.Corner(i + 1), 0.2f + k * 0.1f) * 1.045f;
                home.Ball(at + new Vector3(0, 0.15f, 0), new(0.36f, 0.3f, 0.36f), 0, 0, Paint.Of("#3F8048", "#97C653"), k, 0);
                home.Ball(at + new Vector3(0.08f, 0.45f, 0), new(0.15f), 0, 0, k % 2 == 0 ? timber.Accent * 1.15f : timber.Second, k, 0);
            }
    }

    static void NestRock(Bench bench, Shape home, Vector3 foot, float high, Timber timber)
    {
        home.Stone(foot + new Vector3(0, high * 0.3f, 0), new(1.9f, high, 1.7f),
            bench.Coarse ? 0 : 1, 14, timber.Stone, timber.Stone.High * 1.1f, (int)(foot.X * 3) + 40, 0.8f);
        if (bench.Coarse) return;

        // The profile runs from under the nest out to the rim and back in to a lower middle, 0.3
        // down to 0.19, which makes the hollow.
        var top = foot + new Vector3(0, high * 1.1f, 0);
        home.Turned(top, [new(0.3f, -0.45f), new(1, 0), new(0.88f, 0.3f), new(0.3f, 0.2f), new(0.001f, 0.19f)], bench.Fine ? 12 : 6, Paint.Of("#7C5C38", "#B8965C"));
        Hatching.Twigs(home, top, 0.95f, bench.Fine ? 26 : 6);
    }

    /// <summary>A hole in a mound, with a rim of stone. It opens along +z.</summary>
    static void Den(Bench bench, Shape home, Timber timber)
    {
        // ahead is larger than the mound's 2.75 along z, so the dark disc lies in front of the
        // mound. No hole is cut.
        const float mouth = 1.25f, ahead = 3.05f;

        home.Ball(new(0, -0.3f, 0), new(3.4f, 2.8f, 2.75f), bench.Fine ? 2 : 1, 0.05f, Paint.Of("#4C5E34", "#5F8A3E"), 4);
        // The quarter turn makes the axis of a turned shape point along +z, and the shift comes
        // after it. In the other order the shift would be turned too, and the mouth would land at
        // (0, -3.05, 0.9), under the ground.
        var hole = home.Within(Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(0, 0.9f, ahead));
        hole.Turned(Vector3.Zero, [new(mouth, 0.2f), new(mouth * 0.8f, 0.02f), new(0.001f, 0)], bench.Fine ? 14 : 8, Paint.Of("#14100E", "#3C2C22"));
        for (int i = 0; i < 9; i++)
        {
            // Nine stones have eight gaps between them, hence the 8. They run from 0.3 below level
            // on one side over the top, at i = 4, to 0.3 below on the other, leaving the threshold
            // free.
            float angle = -0.3f + i * (PI + 0.6f) / 8;
            home.Stone(new(Cos(angle) * mouth * 1.2f, 0.9f + Sin(angle) * mouth * 1.2f, ahead), new Vector3(0.46f, 0.46f, 0.7f) * home.Dice.Between(0.9f, 1.2f),
                bench.Fine ? 1 : 0, 8, timber.Stone, timber.Stone.High * 1.1f, i + 60);
        }
    }

    static void Perch(Shape home, Timber timber, float high)
    {
        home.Post(Vector3.Zero, high, 0.34f, timber, true);
        home.Beam(new(-1.7f, high - 0.15f, 0), new(1.7f, high + 0.1f, 0), 0.28f, 0.28f, timber.Wood);
        home.Beam(new(0, high * 0.62f, 0), new(1.5f, high * 0.74f, 0.5f), 0.24f, 0.24f, timber.Wood);
    }

    /// <summary>
    /// The rope hangs in a parabola that is zero at both ends and 0.8 deep in the middle (1.6 * 4 *
    /// 0.25 * 0.5), however far apart the ends are. Pieces share their end points, so the line has
    /// no breaks.
    /// </summary>
    static void Rope(Shape home, Vector3 from, Vector3 to, int pieces)
    {
        Vector3 At(float t) => Vector3.Lerp(from, to, t) - new Vector3(0, 1.6f * 4 * t * (1 - t) * 0.5f, 0);
        for (int i = 0; i < pieces; i++)
        {
            home.Tube([At(i / (float)pieces), At((i + 1f) / pieces)], [0.06f, 0.06f], 3, Paint.Rope);
            // Flags hang at the odd joints and change colour in turn: seven pieces give red,
            // yellow, red, and three give a single red one.
            if (i % 2 == 1)
                home.Box(At(i / (float)pieces) - new Vector3(0, 0.25f, 0), new(0.3f, 0.4f, 0.03f),
                    i % 4 == 1 ? Paint.Of("#CF4B3A") : Paint.Of("#E9B23F"), home.Dice.Between(0, 3), 0, 0, 0.2f);
        }
    }

    /// <summary>
    /// Ribs rise from the spine, bow out to 0.85 and close to 0.35 at the tips. The middle pair is
    /// tallest, 1.5, falling to 1.34 and 1.18 on both sides; the spine runs past the first and last
    /// pair.
    /// </summary>
    static void Bones(Shape home, Vector3 at, bool fine)
    {
        for (int i = 0; i < 5; i++)
        {
            float high = 1.5f - 0.16f * Abs(i - 2);
            foreach (int x in (ReadOnlySpan<int>)[-1, 1])
                home.Tube([at + new Vector3(0, 0.05f, i * 0.55f), at + new Vector3(x * 0.85f, high * 0.45f, i * 0.55f),
                    at + new Vector3(x * 0.35f, high, i * 0.55f + 0.1f)], [0.13f, 0.11f, 0.03f], fine ? 5 : 3, Paint.Bone);
        }
        home.Tube([at - new Vector3(0, 0, 0.6f), at + new Vector3(0, 0.12f, 1.1f), at + new Vector3(0, 0, 2.9f)], [0.1f, 0.17f, 0.06f], 5, Paint.Bone);
    }
}
