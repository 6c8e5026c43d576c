/*
 * Recipes for stones, dead wood and snow, each building one thing on the Bench it is given. Most
 * call Begin for the part and its paints and then place Stone, Tube or Ball pieces by hand.
 * Things.Make runs a recipe again for levels 0 to 3 and drops a level that keeps more than three
 * quarters of the triangles of the last one kept, so coarser levels must save noticeably. Things
 * are made in parallel, so a recipe should keep no shared static state.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>Rocks, cliffs and fallen wood.</summary>
static class Stones
{
    /// <summary>One big stone with a small one leaning on it.</summary>
    public static void Rock(Bench bench)
    {
        var (rock, stone, cover) = Begin(bench);
        float high = bench.Wish.Number("height", 1);
        // Levels 0 to 3 give fineness 2, 1, 0, 0; Max keeps it in the range Sphere.At accepts. The
        // seed ignores the level, so the same planes cut the stone at each one and its outline
        // holds. Its lower part is below the ground.
        rock.Stone(new(0, 0.25f * high, 0), new(1.25f, 0.95f * high, 1.05f), Math.Max(0, 2 - bench.Level), 20, stone, cover, bench.Wish.Seed);
        if (bench.Fine) rock.Stone(new(1.15f, 0.05f, 0.5f), new(0.55f, 0.45f, 0.5f), 1, 8, stone, cover, bench.Wish.Seed + 9);
    }

    /// <summary>A wall of slabs that stand one before the other.</summary>
    public static void Cliff(Bench bench)
    {
        var (rock, stone, cover) = Begin(bench);
        float high = bench.Wish.Number("height", 7);
        int slabs = bench.Fine ? 6 : bench.Coarse ? 2 : 4;
        for (int i = 0; i < slabs; i++)
        {
            // Slabs are spread evenly from side to side, for six from -0.83 to 0.83, and the
            // outermost are about 31% lower before the dice.
            float along = (i + 0.5f) / slabs * 2 - 1, tall = high * (1 - 0.45f * along * along) * rock.Dice.Between(0.72f, 1);
            // Dividing by the root of the count widens the slabs when there are fewer, from 0.31
            // of the height for six to 0.53 for two, so the wall stays covered.
            rock.Stone(new(along * high * 0.62f, tall * 0.36f, rock.Dice.Around(0.9f)), new(high * 0.75f / Sqrt(slabs), tall * 0.72f, high * 0.3f),
                bench.Coarse ? 0 : 1, 13,
                stone * rock.Dice.Between(0.94f, 1.05f), cover, bench.Wish.Seed + i, 0.66f);
        }
        if (!bench.Fine) return;
        for (int i = 0; i < 8; i++) // lower steps before both faces, on which moss or snow lies
        {
            // Whole-number division makes pairs: i = 0 and 1 share a place along the wall, the
            // even one before it and the odd one behind.
            float along = (i / 2 - 1.5f) * high * 0.36f + rock.Dice.Around(high * 0.08f),
                up = high * rock.Dice.Between(0.14f, 0.5f) * (1 - 0.4f * Abs(along) / high);
            rock.Stone(new(along, up * 0.3f, high * (i % 2 == 0 ? 0.22f : -0.22f)), new(high * rock.Dice.Between(0.13f, 0.2f), up, high * 0.16f), 1, 9,
                stone * rock.Dice.Between(0.98f, 1.1f), cover, bench.Wish.Seed + 30 + i, 0.6f);
        }
        // Loose stones at the back. Their seeds start at 20 and those of the steps at 30, clear of
        // the slabs' seeds, so no two stones are cut alike.
        for (int i = 0; i < 4; i++)
            rock.Stone(new(rock.Dice.Around(high * 0.7f), 0.2f, high * -0.36f), new Vector3(0.9f, 0.6f, 0.8f) * rock.Dice.Between(0.6f, 1.3f), 1, 9, stone,
                cover, bench.Wish.Seed + 20 + i);
    }

    /// <summary>A gateway that water and wind have cut through a rock.</summary>
    public static void RockArch(Bench bench)
    {
        var (rock, stone, cover) = Begin(bench);
        // Level 3 would give -1, which Sphere.At cannot take, so this relies on Coarse being true
        // there.
        int fine = bench.Coarse ? 0 : 2 - bench.Level;
        // Two pillars leave a gap from about -2.9 to 2.7. The two upper stones sink into the
        // pillar tops and overlap each other between about -1.1 and 2.8, so cutting opens no gap
        // at the joint.
        rock.Stone(new(-5.5f, 2.6f, 0), new(2.6f, 5.2f, 2.7f), fine, 12, stone, cover, bench.Wish.Seed);
        rock.Stone(new(5.6f, 2.2f, 0.3f), new(2.9f, 4.9f, 2.9f), fine, 12, stone * 0.96f, cover, bench.Wish.Seed + 1);
        rock.Stone(new(-1.9f, 7.7f, 0), new(4.7f, 1.9f, 2.3f), fine, 10, stone * 1.03f, cover, bench.Wish.Seed + 2);
        rock.Stone(new(3, 7.2f, 0.2f), new(4.1f, 1.9f, 2.4f), fine, 10, stone, cover, bench.Wish.Seed + 3);
        if (bench.Fine)
            for (int i = 0; i < 5; i++)
                rock.Stone(new(i % 2 == 0 ? -7.2f : 7.6f, 0.2f, i - 2.5f), new Vector3(1.3f, 0.8f, 1.1f) * rock.Dice.Between(0.5f, 1.1f), 1, 9, stone, cover,
                    bench.Wish.Seed + 10 + i);
    }

    public static void Pebbles(Bench bench)
    {
        var (rock, stone, cover) = Begin(bench);
        // The pebbles wind outward in a spiral, 2.4 radians and 0.28 further each time: the first
        // lies in the middle, the fifth 1.12 away. The first three keep their places and seeds
        // when the count drops.
        for (int i = 0; i < (bench.Fine ? 5 : 3); i++)
            rock.Stone(new Vector3(Cos(i * 2.4f), 0, Sin(i * 2.4f)) * 0.28f * i, new Vector3(0.2f, 0.13f, 0.17f) * rock.Dice.Between(0.5f, 1.3f),
                bench.Fine ? 1 : 0, 7, stone, cover, bench.Wish.Seed + i);
    }

    /// <summary>A fallen trunk with rings at its ends, moss or snow along its back.</summary>
    public static void Log(Bench bench)
    {
        var (log, bark, cover) = Begin(bench);
        float length = bench.Wish.Number("length", 5), thick = bench.Wish.Number("thick", 0.5f);
        int sides = bench.Fine ? 9 : 5;
        Vector3 left = new(-length / 2, thick * 0.8f, 0), right = new(length / 2, thick * 0.72f, 0.15f);
        // The bark tube is left open; the two short heart tubes below fill its ends.
        log.Tube([left, Vector3.Lerp(left, right, 0.35f) + new Vector3(0, 0.05f, 0.08f), right], [thick, thick * 0.93f, thick * 0.82f], sides, bark);
        var heart = Paint.Of("#C79B66", "#E2BF8A");
        // The points run from inside to outside, so the raised lid faces out, and the heart stands
        // 0.03 proud of the bark.
        log.Tube([left + new Vector3(0.06f, 0, 0), left - new Vector3(0.03f, 0, 0)], [thick * 0.86f, thick * 0.84f], sides, heart, 0, true);
        log.Tube([right - new Vector3(0.06f, 0, 0), right + new Vector3(0.03f, 0, 0)], [thick * 0.7f, thick * 0.68f], sides, heart, 0, true);
        if (!bench.Fine) return;

        // Broken branches start inside the trunk, which hides their foot.
        log.Tube([new(length * 0.12f, thick, 0), new(length * 0.2f, thick * 2.6f, thick * 0.6f)], [thick * 0.3f, thick * 0.16f], 5, bark, 0, true);
        log.Tube([new(-length * 0.2f, thick, 0), new(-length * 0.27f, thick * 1.9f, -thick)], [thick * 0.26f, thick * 0.15f], 5, bark, 0, true);
        // Set only after the wood is built, so that just the cover gets rounded normals. The
        // centre below the ground turns them mostly upward.
        log.RoundAbout = new(0, -1, 0);
        for (int i = 0; i < 4; i++)
            log.Ball(new(length * (i * 0.2f - 0.32f), thick * 1.62f, log.Dice.Around(thick * 0.3f)), new(length * 0.1f, thick * 0.22f, thick * 0.55f), 1, 0.12f,
                new(cover * 0.75f, cover), i, 0.5f);
    }

    public static void Stump(Bench bench)
    {
        var (stump, bark, cover) = Begin(bench);
        // The flare acts on the first ring alone, at -0.3, so the roots are widest underground and
        // draw in to 0.62 at height 0.25.
        stump.Tube([new(0, -0.3f, 0), new(0, 0.25f, 0), new(0.03f, 0.85f, 0)], [1, 0.62f, 0.56f], bench.Fine ? 9 : 5, bark, 0.35f);
        // The cut face ends at 0.87, just above the bark's edge at 0.85, and closes the open tube.
        stump.Tube([new(0.03f, 0.8f, 0), new(0.03f, 0.87f, 0)], [0.5f, 0.48f], bench.Fine ? 9 : 5, Paint.Of("#C79B66", "#E2BF8A"), 0, true);
        // The cushions sit at 0.62 from the middle, the bark's radius at that height, so they are
        // half sunk into it.
        if (bench.Fine)
            for (int i = 0; i < 3; i++)
                stump.Ball(new(Cos(i * 2.3f) * 0.62f, 0.25f, Sin(i * 2.3f) * 0.62f), new(0.3f, 0.2f, 0.3f), 1, 0.1f, new(cover * 0.75f, cover), i);
    }

    /// <summary>Wind has piled up snow here.</summary>
    public static void Drift(Bench bench)
    {
        // Snow needs no stone or cover paint, so Begin is not used. The rounding must be set
        // before anything is added, as it acts only on later corners.
        var drift = bench.Part(bench.Wish.Name);
        (drift.RoundAbout, drift.Roundness) = (new(0, -1.2f, 0), 0.75f);
        drift.Crown([new(new(0, -0.1f, 0), new(2.2f, 0.75f, 1.4f)), new(new(1.5f, -0.1f, 0.4f), new(1.3f, 0.45f, 1))],
            bench.Coarse ? 0 : 2 - bench.Level, 0.03f, Paint.White, 0, 0.6f);
    }

    /// <summary>
    /// Call it once at the start of a recipe. Only the High colour of the cover is passed on, since
    /// Stone wears it as one flat colour.
    /// </summary>
    static (Shape, Paint Stone, Vector3 Cover) Begin(Bench bench) =>
        (bench.Part(bench.Wish.Name), bench.Wish.Paint("stone"), bench.Wish.Paint("cover", "#CFC6B4").High);
}
