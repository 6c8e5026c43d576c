/*
 * Builds nests, an altar, a cave and a hatching machine, with the movements of that machine. Nest,
 * Altar and the nesting rocks of Habitats share Twigs for their rims. Hatchery puts its machine
 * together from several parts, all drawn in the same coordinates, with a pivot for each part that
 * moves; Movements then addresses the parts by name. A part's name, its pivot and the curves in
 * Movements therefore have to be changed together.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>Nests, and the machine that hatches eggs.</summary>
static class Hatching
{
    static readonly Paint brass = Paint.Of("#8C6834", "#E0C080");
    /// <summary>
    /// Boiler raises the iron post here and Arm takes its pivot from it, so both move together. The
    /// far end of the arm does not: it is fixed above the warm nest.
    /// </summary>
    static readonly Vector3 column = new(-2.2f, 0.5f, 0.2f); // carries the arm of the hatchery

    public static void Nest(Bench bench)
    {
        var nest = bench.Part(bench.Wish.Name);
        Twigs(nest, new(0, 0.05f, 0), 1.5f, bench.Fine ? 46 : bench.Coarse ? 8 : 18);
        nest.Turned(new(0, 0, 0), [new(1.5f, 0), new(1.25f, 0.3f), new(0.3f, 0.16f), new(0.001f, 0.15f)], bench.Fine ? 14 : 7, Paint.Of("#7C5C38", "#B8965C"));
        int eggs = (int)bench.Wish.Number("count", 3);
        for (int i = 0; i < eggs; i++)
        {
            // The eggs share a circle evenly: three stand a third of a turn apart. A count of 0
            // skips the loop, and a single egg lies 0.48 off the middle. Each egg is 5% darker
            // than the one before, so the third has 0.9 of the shell's colour.
            var at = new Vector3(Cos(i * Tau / eggs) * 0.48f, 0.5f, Sin(i * Tau / eggs) * 0.48f);
            nest.Gloss = 0.5f;
            nest.Ball(at, new(0.36f, 0.5f, 0.36f), bench.Fine ? 2 : 1, 0, bench.Wish.Paint("shell", "#E8DCC0") * (1 - 0.05f * i), i, 0);
            nest.Gloss = 0.08f;
        }
    }

    /// <summary>A stone drum with a nest on it.</summary>
    public static void Altar(Bench bench)
    {
        var altar = bench.Part(bench.Wish.Name);
        Paint stone = bench.Wish.Paint("rock", "#8A8478"), moss = Paint.Of("#4A6A34", "#86A850");
        altar.Turned(new(0, -0.2f, 0), [new(1.7f, 0), new(1.62f, 0.4f), new(1.12f, 0.46f), new(1.02f, 0.86f), new(1.14f, 0.94f), new(1.1f, 1.1f),
            new(0.01f, 1.12f)], bench.Fine ? 18 : 9, stone);
        // The detail test sits in the loop's condition, so simpler models get no blocks. Of the
        // nine, numbers 0, 3 and 6 are mossy.
        for (int i = 0; i < 9 && bench.Fine; i++)
        {
            float angle = i * Tau / 9;
            altar.Box(new(Cos(angle) * 1.06f, 0.46f, Sin(angle) * 1.06f), new(0.1f, 0.26f, 0.34f), i % 3 == 0 ? moss : stone * 1.15f, -angle);
        }
        Twigs(altar, new(0, 0.72f, 0), 0.8f, bench.Fine ? 54 : 16);
        altar.Turned(new(0, 0.9f, 0), [new(0.82f, 0), new(0.7f, 0.16f), new(0.3f, 0.09f), new(0.001f, 0.08f)], 14, Paint.Of("#7C5C38", "#C8A468"));
    }

    /// <summary>A cave seen from within: the dark in which an egg hatches. It is open to no side.</summary>
    public static void Cave(Bench bench)
    {
        var cave = bench.Part(bench.Wish.Name);
        Paint rock = bench.Wish.Paint("rock", "#28344C");
        float wide = bench.Wish.Number("width", 13);
        const int sides = 40, rows = 16;
        // Gives one corner of the dome. Neighbouring triangles ask for the same corner again, so
        // its shift must depend on row and side alone; a throw of the dice would tear the wall
        // open. The remainder makes side 40 the same as side 0, which closes the seam.
        Vector3 Wall(int row, int side)
        {
            side %= sides;
            // The lowest row stays at y = 0 to meet the floor, and the highest runs together in
            // one point. Between them, with a scatter from 0 to 1, a corner moves at most 0.4 of a
            // row and 0.45 of a side, too little to change places with its neighbour.
            bool isWithin = row > 0 && row < rows; // where corners lie unevenly, or the wall would look laid of tiles
            float up = (row + (isWithin ? 0.8f * Ripples.Scatter(row, side, 6) - 0.4f : 0)) / rows;
            float angle = (side + (isWithin ? 0.9f * Ripples.Scatter(row, side, 7) - 0.45f : 0)) * Tau / sides;
            var way = new Vector3(Cos(angle) * Cos(up * PI / 2), Sin(up * PI / 2) * 0.8f, Sin(angle) * Cos(up * PI / 2));
            float bulge = 1 + 0.15f * Ripples.At(way.X * 3 + 7, way.Y * 4 + way.Z * 3) + 0.08f * Ripples.At(way.X * 9, way.Y * 9 + way.Z * 8);
            return way * wide * bulge;
        }
        for (int row = 0; row < rows; row++)
            for (int k = 0; k < sides; k++)
            {
                Vector3 a = Wall(row, k), b = Wall(row, k + 1), c = Wall(row + 1, k + 1), d = Wall(row + 1, k);
                // The shade falls with height: the value handed to rock.At is 1 at the foot and
                // about 0.04 at the top, where y is near 0.8 of the width.
                Vector3 Colour(Vector3 p) => rock.At(1 - p.Y / wide * 1.2f) * (0.85f + 0.3f * Ripples.Scatter((int)(p.X * 9), (int)(p.Z * 9), 3));
                // The corners are ordered so that the right-hand normals of wall and floor point
                // into the cave. Swapping two of them would turn that face outwards.
                cave.Triangle(a, b, c, Colour(a));
                cave.Triangle(a, c, d, Colour(c));
            }
        for (int k = 0; k < sides; k++)
        {
            Vector3 a = Wall(0, k), b = Wall(0, k + 1);
            for (int ring = 0; ring < 6; ring++)
            {
                // Step 0 is the middle and step 6 the foot of the wall. Both stay free of ripples,
                // so that the floor meets in one point inside and joins the wall without a crack.
                Vector3 Floor(Vector3 rim, int at) =>
                    rim * (at / 6f) + new Vector3(0, at is 0 or 6 ? 0 : 0.16f * Ripples.At(rim.X * at * 0.2f, rim.Z * at * 0.2f, 5), 0);
                cave.Triangle(Floor(a, ring), Floor(b, ring + 1), Floor(a, ring + 1), rock.High * 0.9f);
                cave.Triangle(Floor(a, ring), Floor(b, ring), Floor(b, ring + 1), rock.High * 0.95f);
            }
        }
        for (int i = 0; i < 17 && !bench.Coarse; i++)
        {
            // The stones keep at least half the width away from the middle, 6.5 for a width of 13,
            // which leaves room there.
            float angle = i * 2.4f, away = wide * cave.Dice.Between(0.5f, 0.86f), size = cave.Dice.Between(0.5f, 1.5f);
            cave.Stone(new(Cos(angle) * away, size * 0.2f, Sin(angle) * away), new(size, size * cave.Dice.Between(0.6f, 1.6f), size), 1, 7, rock * 1.1f,
                rock.High * 1.2f, i + 3);
        }
    }

    /// <summary>A ring of twigs laid round and round.</summary>
    public static void Twigs(Shape nest, Vector3 centre, float radius, int count)
    {
        for (int i = 0; i < count; i++)
        {
            // A step of 2.4 is close to the golden angle, so twigs spread evenly round the ring
            // for any count. The height thrown by the dice grows with the radius: its factor is
            // 0.42 at radius 1.5 and 0.224 at 0.8.
            float angle = i * 2.4f, high = 0.1f + 0.42f * radius / 1.5f * nest.Dice.Next();
            // along is the tangent of the ring, tilted and slanted a little by the dice, so the
            // twigs cross one another. Each reaches 0.42 of the radius to both sides of its
            // middle.
            Vector3 out_ = new(Cos(angle), 0, Sin(angle)), along = new Vector3(-out_.Z, nest.Dice.Around(0.25f), out_.X) + out_ * nest.Dice.Around(0.3f);
            var middle = centre + out_ * radius * nest.Dice.Between(0.88f, 1.08f) + new Vector3(0, high, 0);
            nest.Tube([middle - along * radius * 0.42f, middle + along * radius * 0.42f], [0.06f, 0.035f], 3,
                Paint.Of("#6A4C30", "#B08C58") * nest.Dice.Between(0.85f, 1.1f));
        }
    }

    /// <summary>
    /// A boiler of copper and brass that keeps an egg warm. Its arm carries the egg (mark HatchSequenceEggBone);
    /// arm, wheel, bellows and valve are parts that move.
    /// </summary>
    public static void Hatchery(Bench bench)
    {
        var timber = Timber.Of(bench.Wish);
        Boiler(bench, timber);
        Arm(bench);
        Wheel(bench);
        Movements(bench);
        if (!bench.Coarse) Valve(bench, timber);
    }

    static void Boiler(Bench bench, Timber timber)
    {
        var body = bench.Part(bench.Wish.Name);
        var copper = Paint.Of("#9C5434", "#E8986A");
        int sides = bench.Fine ? 24 : 7;
        // The layers are stacked: the stone ends at 0.3 where the boards begin, and the boards end
        // at 0.53, just above the foot of the boiler at 0.5, so no gap shows.
        body.Turned(new(0, -0.2f, 0), [new(3.3f, 0), new(3.2f, 0.5f), new(0.01f, 0.5f)], sides, timber.Stone);
        body.Turned(new(0, 0.3f, 0), [new(2.4f, 0), new(2.3f, 0.22f), new(0.01f, 0.23f)], sides, timber.Board);
        body.Gloss = 0.8f;
        body.Turned(new(0, 0.5f, -1.5f), [new(1.15f, 0), new(1.3f, 0.5f), new(1.3f, 2.3f), new(0.95f, 3), new(0.4f, 3.3f), new(0.34f, 5), new(0.5f, 5.2f),
            new(0.45f, 5.35f), new(0.3f, 5.3f)], sides, copper);
        foreach (float y in (ReadOnlySpan<float>)[0.95f, 2.7f]) body.Turned(new(0, y, -1.5f), [new(1.3f, 0), new(1.38f, 0.05f), new(1.3f, 0.2f)], sides, brass);
        // The warm nest in front, with a glowing coil under the glass.
        body.Turned(new(0, 0.5f, 0.9f), [new(1.1f, 0), new(1.2f, 0.3f), new(0.95f, 0.62f), new(0.55f, 0.5f)], sides, brass);
        body.Shines = true;
        body.Turned(new(0, 0.5f, 0.9f), [new(0.8f, 0.53f), new(0.001f, 0.5f)], sides, Paint.Of("#F06A1C", "#FFC25A"));
        // The front of the boiler lies at z = -0.2 (1.3 - 1.5), so this glowing window is half
        // sunk in the wall and stands out by 0.05.
        body.Box(new(0, 1.35f, -0.2f), new(0.7f, 0.5f, 0.1f), Paint.Of("#F06A1C", "#FFC25A"));
        body.Shines = false;
        if (bench.Fine)
        {
            body.Gloss = 0.8f;
            foreach (int x in (ReadOnlySpan<int>)[-1, 1])
            {
                body.Tube([new(x * 1.2f, 2.1f, -1.4f), new(x * 1.9f, 2.1f, -0.9f), new(x * 1.95f, 1.2f, 0.2f), new(x * 1.05f, 0.8f, 0.9f)],
                    [0.16f, 0.16f, 0.16f, 0.16f], 7, copper);
                body.Tube([new(x * 0.6f, 3.2f, -1.5f), new(x * 1.1f, 3.9f, -1.5f), new(x * 1.1f, 4.5f, -1.5f)], [0.12f, 0.12f, 0.2f], 7, brass);
                // These two marks belong to the side pipes and exist only in the fine model, 0.1
                // above each mouth. Steam 2, over the chimney, is set in all of them.
                bench.Mark(x < 0 ? "Steam 0" : "Steam 1", new(x * 1.1f, 4.6f, -1.5f));
            }
            for (int i = 0; i < 10; i++) body.Ball(new(Cos(i * Tau / 10) * 1.31f, 1.9f, Sin(i * Tau / 10) * 1.31f - 1.5f), new(0.07f), 0, 0, brass, i, 0);
        }
        bench.Mark("Steam 2", new(0, 5.9f, -1.5f));
        body.Gloss = 0.6f;
        body.Tube([column, column + new Vector3(0, 3.7f, 0)], [0.22f, 0.18f], bench.Fine ? 8 : 4, Paint.Iron, 0, true);
    }

    static void Arm(Bench bench)
    {
        // The pivot lies on the axis of the post, so turning the part swings the arm round it. The
        // pieces below are still placed in the machine's coordinates, not from the pivot.
        var arm = bench.Part("Arm", column + new Vector3(0, 3.5f, 0));
        arm.Gloss = 0.7f;
        arm.Beam(column + new Vector3(-0.5f, 3.5f, 0), new(0.15f, 4.1f, 0.95f), 0.22f, 0.26f, brass);
        arm.Tube([new(0, 4.1f, 0.9f), new(0, 2.95f, 0.9f)], [0.06f, 0.06f], 5, Paint.Iron);
        for (int i = 0; i < 3 && !bench.Coarse; i++)
        {
            float angle = i * Tau / 3;
            Vector3 out_ = new(Cos(angle), 0, Sin(angle));
            // Three fingers spread to 0.5 and close again to 0.25 at the bottom, round the place
            // of the egg at 1.8.
            arm.Tube([new Vector3(0, 2.95f, 0.9f), new Vector3(0, 2.7f, 0.9f) + out_ * 0.5f, new Vector3(0, 2.1f, 0.9f) + out_ * 0.5f,
                new Vector3(0, 1.75f, 0.9f) + out_ * 0.25f], [0.05f, 0.05f, 0.05f, 0.03f], 4, Paint.Iron);
        }
        bench.Mark("HatchSequenceEggBone", new(0, 1.8f, 0.9f));
    }

    static void Wheel(Bench bench)
    {
        var hub = new Vector3(1.75f, 2.4f, -1.5f);
        var wheel = bench.Part("Wheel", hub);
        wheel.Gloss = 0.7f;
        int teeth = bench.Fine ? 12 : 6;
        for (int i = 0; i < teeth; i++)
        {
            // The rim lies in the plane of y and z, so the wheel turns about x. k may be a
            // fraction: i + 0.5 gives the direction of a tooth midway between two corners. Spokes
            // go to each third corner, four with 12 sides and two with 6.
            Vector3 Rim(float k) => hub + new Vector3(0, Sin(k * Tau / teeth), Cos(k * Tau / teeth)) * 0.85f;
            wheel.Beam(Rim(i), Rim(i + 1), 0.2f, 0.17f, brass);
            if (bench.Fine) wheel.Box(hub + (Rim(i + 0.5f) - hub) * 1.13f, new(0.18f, 0.2f, 0.2f), brass, 0, -(i + 0.5f) * Tau / teeth);
            if (i % 3 == 0) wheel.Beam(hub, Rim(i), 0.1f, 0.12f, brass);
        }
        wheel.Tube([hub - new Vector3(0.5f, 0, 0), hub + new Vector3(0.2f, 0, 0)], [0.16f, 0.16f], 7, Paint.Iron, 0, true);
    }

    static void Valve(Bench bench, Timber timber)
    {
        // The turn is about z, so only x and y of the pivot must match the centre of the ring.
        var valve = bench.Part("Valve", new(0, 2.15f, -0.12f));
        valve.Gloss = 0.7f;
        for (int i = 0; i < 8; i++)
        {
            Vector3 Rim(int k) => new(Cos(k * Tau / 8) * 0.3f, 2.15f + Sin(k * Tau / 8) * 0.3f, -0.05f);
            valve.Beam(Rim(i), Rim(i + 1), 0.07f, 0.07f, timber.Accent);
            if (i % 2 == 0) valve.Beam(new(0, 2.15f, -0.05f), Rim(i), 0.05f, 0.05f, timber.Accent);
        }
    }

    /// <summary>It works along by itself, fidgets, and lowers an egg into its nest.</summary>
    static void Movements(Bench bench)
    {
        static float Soft(float from, float to, float t) => Curves.Step(from, to, t);
        // Values are offsets from the pose as built, with turns in degrees. Over 4 seconds the
        // wheel turns 90, which brings the four spokes of the fine model onto one another, and the
        // arm completes one wave, so the end fits the start.
        bench.Move("Idle", 4, true, [], ("Wheel", t => new(default, new(t * 22.5f, 0, 0))), ("Arm", t => new(new(0, 0.04f * Sin(t * Tau / 4), 0))));
        // The fidgets end where they began: the valve turns 270 and back, Fidget2 makes two whole
        // turns, and in Fidget3 both lift and swing are taken back.
        bench.Move("Fidget1", 3, false, [(0.4f, "SteamStart"), (0.4f, "PlaySound"), (2.6f, "SteamEnd")],
            ("Valve", t => new(default, new(0, 0, 270 * (Soft(0, 0.6f, t) - Soft(2.2f, 2.9f, t))))));
        bench.Move("Fidget2", 3.5f, false, [(0.5f, "SteamStart"), (0.5f, "PlaySound"), (2.9f, "SteamEnd")],
            ("Wheel", t => new(default, new(720 * Soft(0, 3.4f, t), 0, 0))));
        bench.Move("Fidget3", 4, false, [(1.1f, "SteamStart"), (0.2f, "PlaySound"), (3.2f, "SteamEnd")],
            ("Arm", t => new(new(0, 0.5f * (Soft(0.2f, 1, t) - Soft(2.6f, 3.4f, t)), 0), new(0, -24 * (Soft(0.4f, 1.4f, t) - Soft(2, 3.3f, t)), 0))));

        // In from the side, down, a moment of care, and up and away.
        bench.Move("HatcheryHatch", 4.4f, false, [],
            ("Arm", t => new(
                new(0, 1.1f - 1.66f * Soft(0.9f, 2.1f, t) + 2.2f * Soft(2.65f, 3.8f, t), 0),
                new(0, -75 * (1 - Soft(0, 1.25f, t)) + 3 * Sin(t * 9) * Soft(1.1f, 1.3f, t) * (1 - Soft(1.3f, 2.1f, t)) - 95 * Soft(3, 4.3f, t), 0))),
            ("Wheel", t => new(default, new(540 * Soft(0, 4, t), 0, 0))));
    }
}
