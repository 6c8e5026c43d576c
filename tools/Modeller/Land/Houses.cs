/*
 * Builds four buildings on a bench, one for each public method, which opens a part named after the
 * wish and takes its paints from that wish. Large shapes come first, and tests of the bench's
 * level of detail then end the method early or skip the small ones, so the outline stays much the
 * same from level to level. Hut hands its gables, flower box and distant front to private helpers
 * that draw into the same shape. Heights run along y from a ground near 0, and a yaw of 0 looks
 * along +z, PI / 2 along +x.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>Where people live and work. Doors look along z.</summary>
static class Houses
{
    /// <summary>Stone foot, timber frame, lit windows, chimney and a sagging roof.</summary>
    public static void Hut(Bench bench)
    {
        var house = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        Paint wall = bench.Wish.Paint("wall", "#ECD3A8"), roof = bench.Wish.Paint("roof", "#BD5640");
        // The walls start at 0.6 and the ridge is 3.1 above the wished height, so the gables rise
        // 2.5 whatever that height is: 2.7 gives walls up to 3.3 and a ridge at 5.8.
        float wide = bench.Wish.Number("wide", 6), deep = bench.Wish.Number("deep", 4.8f), high = bench.Wish.Number("height", 2.7f), ridge = high + 3.1f;
        // A box is given by its middle and full size, so the foot reaches from -0.4, below the
        // ground, to 0.6, where the walls begin.
        house.Box(new(0, 0.1f, 0), new(wide + 0.5f, 1, deep + 0.5f), timber.Stone, 0, 0, 0, 0.97f);
        house.Box(new(0, 0.6f + high / 2, 0), new(wide, high, deep), wall);
        Gables(house, wide, deep, 0.6f + high, ridge, wall);
        house.Roof(wide + 1.5f, deep + 2.2f, high + 0.05f, ridge + 0.25f, roof, timber.Wood, timber.Snow, bench.Fine);
        if (bench.Coarse) return;

        Vector3 chimney = new(wide * 0.28f, ridge - 0.4f, -deep * 0.2f);
        house.Box(chimney, new(0.9f, 2.6f, 0.9f), timber.Stone, 0, 0, 0, 0.86f);
        house.Box(chimney + new Vector3(0, 1.32f, 0), new(1, 0.22f, 1), timber.Stone * 1.1f);
        // The corner posts start inside the foot and end 0.1 above the walls, so neither end
        // leaves a gap.
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
            foreach (int z in (ReadOnlySpan<int>)[-1, 1])
                house.Beam(new(x * wide / 2, 0.5f, z * deep / 2), new(x * wide / 2, 0.7f + high, z * deep / 2), 0.32f, 0.32f, timber.Wood);
        // Only the middle level gets here without being fine. FarFront repeats positions used
        // below, so a door or window moved in one place must move in the other, or it jumps when
        // the level changes.
        if (!bench.Fine)
        {
            FarFront(house, wide, deep, high, timber);
            return;
        }

        foreach (int z in (ReadOnlySpan<int>)[-1, 1])
        {
            house.Beam(new(-wide / 2, 0.55f + high, z * deep / 2), new(wide / 2, 0.55f + high, z * deep / 2), 0.26f, 0.26f, timber.Wood);
            house.Beam(new(-wide / 2, 0.75f, z * deep / 2), new(wide / 2, 0.75f, z * deep / 2), 0.22f, 0.2f, timber.Wood);
        }
        // The extra 0.02 lifts these beams off the wall's plane. Each gable side gets a beam along
        // the wall top, an upright to the ridge and a slanting brace.
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
        {
            house.Beam(new(x * (wide / 2 + 0.02f), 0.55f + high, -deep / 2), new(x * (wide / 2 + 0.02f), 0.55f + high, deep / 2), 0.26f, 0.26f, timber.Wood);
            house.Beam(new(x * (wide / 2 + 0.02f), 0.7f + high, 0), new(x * (wide / 2 + 0.02f), ridge - 0.1f, 0), 0.22f, 0.22f, timber.Wood);
            house.Beam(new(x * (wide / 2 + 0.02f), 0.75f, -deep * 0.45f), new(x * (wide / 2 + 0.02f), 0.5f + high, -deep * 0.12f), 0.18f, 0.18f, timber.Wood);
        }
        house.Door(new(-wide * 0.2f, 0.5f, deep / 2), 0, timber);
        // Each yaw must match the wall that the window sits on: 0 for the front, PI / 2 and -PI /
        // 2 for the sides, PI for the back.
        house.Window(new(wide * 0.24f, 0.75f + high * 0.5f, deep / 2), 0, 1, 0.95f, timber);
        house.Window(new(wide / 2, 0.75f + high * 0.5f, deep * 0.16f), PI / 2, 0.9f, 0.9f, timber);
        house.Window(new(-wide / 2, 0.75f + high * 0.5f, 0), -PI / 2, 0.9f, 0.9f, timber);
        house.Window(new(0, 0.75f + high * 0.5f, -deep / 2), PI, 1, 0.95f, timber);
        house.Lantern(new(-wide * 0.2f + 1.25f, 2.95f, deep / 2 + 0.35f), 0.8f);
        // Shares its x with the front window, so that it hangs below it.
        FlowerBox(house, new(wide * 0.24f, 0.65f, deep / 2 + 0.3f), timber);
    }

    /// <summary>What is left of door, windows and timber at a distance. Without them, a hut is a bare box.</summary>
    static void FarFront(Shape house, float wide, float deep, float high, Timber timber)
    {
        house.Box(new(-wide * 0.2f, 1.6f, deep / 2), new(1.4f, 2.3f, 0.16f), timber.Accent * 0.7f);
        // Same coordinates as the side beams in Hut; the other beams are left out here.
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
            house.Beam(new(x * (wide / 2 + 0.02f), 0.55f + high, -deep / 2), new(x * (wide / 2 + 0.02f), 0.55f + high, deep / 2), 0.26f, 0.26f, timber.Wood);
        float middle = 0.75f + high * 0.5f;
        // The four windows of Hut, as place and yaw.
        foreach (var (at, yaw) in (ReadOnlySpan<(Vector3, float)>)[(new(wide * 0.24f, middle, deep / 2), 0), (new(wide / 2, middle, deep * 0.16f), PI / 2),
            (new(-wide / 2, middle, 0), -PI / 2), (new(0, middle, -deep / 2), PI)])
        {
            // In this frame +z points out of the wall, so one pair of boxes serves all four sides.
            var wall = house.At(at, yaw);
            wall.Box(new(0, 0, 0.02f), new(1.5f, 1.25f, 0.1f), timber.Wood);
            // Only the pane may glow, so the switch goes back off right after it. The pane's front
            // lies at 0.11 and the frame's at 0.07, which keeps the light from being buried in the
            // wood.
            wall.Shines = true;
            wall.Box(new(0, 0, 0.06f), new(0.95f, 0.9f, 0.1f), Paint.LampLight);
            wall.Shines = false;
        }
    }

    /// <summary>
    /// Closes the two triangles that the wall box leaves open below the roof, between the height
    /// given as from and the ridge.
    /// </summary>
    static void Gables(Shape house, float wide, float deep, float from, float ridge, Paint wall)
    {
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
        {
            Vector3 a = new(x * wide / 2, from, -deep / 2), b = new(x * wide / 2, from, deep / 2), top = new(x * wide / 2, ridge, 0);
            // The order of the corners decides which way a triangle faces. At +x the order a, top,
            // b faces +x; the other end needs it reversed to face outwards too.
            if (x > 0) house.Triangle(a, top, b, wall.High, wall.High * 0.96f, wall.High);
            else house.Triangle(b, top, a, wall.High, wall.High * 0.96f, wall.High);
        }
    }

    static void FlowerBox(Shape house, Vector3 at, Timber timber)
    {
        // No flowers where there is snow.
        if (timber.Snow) return;
        house.Box(at, new(1.3f, 0.26f, 0.34f), timber.Board);
        // Six tufts, 0.22 apart, run from -0.55 to 0.55 and so stay within the box, which ends at
        // 0.65 on either side. The blossoms sit higher and further forward, in two alternating
        // colours.
        for (int i = 0; i < 6; i++)
        {
            house.Ball(at + new Vector3(i * 0.22f - 0.55f, 0.2f, 0), new(0.16f, 0.13f, 0.15f), 0, 0, Paint.Of("#3F8048", "#97C653"), i, 0);
            house.Ball(at + new Vector3(i * 0.22f - 0.55f, 0.33f, 0.06f), new(0.08f), 0, 0, i % 2 == 0 ? timber.Accent * 1.1f : timber.Second, i, 0);
        }
    }

    /// <summary>A round hut on stilts under palm leaves.</summary>
    public static void StiltHut(Bench bench)
    {
        var house = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        var thatch = bench.Wish.Paint("roof");
        // Floor is the top of the platform and Radius that of the wall's foot; nearly all else is
        // measured from these two.
        const float Floor = 1.6f, Radius = 2.9f;
        int sides = bench.Fine ? 10 : 6;
        // Turned spins a profile of (radius, height) points around the upright axis. The radius of
        // 0.01 closes the disc at its middle; it lies between 1.3 and 1.6.
        house.Turned(new(0, Floor - 0.3f, 0), [new(0.01f, 0), new(Radius + 0.9f, 0), new(Radius + 0.9f, 0.3f), new(0.01f, 0.3f)], sides, timber.Board);
        house.Turned(new(0, Floor, 0), [new(Radius, 0), new(Radius * 0.97f, 2.3f)], sides, bench.Wish.Paint("wall", "#C9A468"));
        house.Turned(new(0, Floor + 1.9f, 0), [new(Radius + 0.3f, 0.35f), new(Radius + 1.5f, -0.15f), new(Radius + 1.5f, 0.05f), new(Radius * 0.72f, 1.5f)],
            sides, thatch);
        // The upper tier starts at 4.7 with a radius of 2.49, while the lower one ends at 5.0 with
        // 2.09, so they overlap and no gap shows between them.
        house.Turned(new(0, Floor + 3.2f, 0), [new(Radius * 0.86f, -0.1f), new(Radius * 0.45f, 1.35f), new(0.01f, 2.2f)], sides, thatch * 1.06f);
        // The stilts stand under the wall and are exactly as long as the floor is high.
        for (int i = 0; i < 6; i++)
        {
            float angle = i * Tau / 6 + 0.5f;
            house.Post(new(Cos(angle) * Radius, 0, Sin(angle) * Radius), Floor, 0.3f, timber);
        }
        if (!bench.Fine) return;

        house.RoundAbout = null;
        for (int i = 0; i < 22; i++)
        {
            // The thatch ends in single leaves that hang over the edge.
            float angle = i * Tau / 22;
            // The edge point lies within the thickness of the roof's rim, which spans 3.35 to
            // 3.55. The side vector is out_ turned by a right angle, so it runs along the rim.
            Vector3 out_ = new(Cos(angle), 0, Sin(angle)), edge = out_ * (Radius + 1.5f) + new Vector3(0, Floor + 1.83f, 0),
                side = new(-out_.Z * 0.36f, 0, out_.X * 0.36f);
            house.Triangle(edge - side, edge + side, edge + out_ * 0.2f - new Vector3(0, house.Dice.Between(0.35f, 0.65f), 0), thatch.High, thatch.High,
                thatch.Low);
            // The same leaf in reverse order, so that it also shows from below, all in the dark
            // tone. It rolls its own length, so the two tips seldom meet.
            house.Triangle(edge + side, edge - side, edge + out_ * 0.2f - new Vector3(0, house.Dice.Between(0.35f, 0.65f), 0), thatch.Low, thatch.Low,
                thatch.Low);
        }
        house.Door(new(0, Floor, Radius * 0.93f), 0, timber);
        house.Window(new(Radius * 0.93f, Floor + 1.3f, 0), PI / 2, 0.8f, 0.8f, timber);
        house.Window(new(-Radius * 0.93f, Floor + 1.3f, 0), -PI / 2, 0.8f, 0.8f, timber);
        // Steps go down from 1.3 to 0.1. Each is 0.42 deep but only 0.36 further out than the
        // last, so they overlap, and the first begins just outside the platform's rim at 3.8.
        for (int i = 0; i < 5; i++)
            house.Box(new(0, Floor - 0.3f - i * 0.3f, Radius + 1.15f + i * 0.36f), new(1.6f, 0.14f, 0.42f), timber.Board * house.Dice.Between(0.9f, 1.05f));
        // Counting starts at 1 because post 0 would stand at PI / 2, which is +z, in the way of
        // door and steps.
        for (int i = 1; i < 8; i++)
        {
            float angle = PI / 2 + i * Tau / 8;
            house.Post(new(Cos(angle) * (Radius + 0.75f), Floor, Sin(angle) * (Radius + 0.75f)), 0.85f, 0.12f, timber);
        }
        house.Lantern(new(0.95f, Floor + 2.1f, Radius + 1.1f), 0.8f);
        house.Horn(new(0.1f, Floor + 5.2f, 0), Vector3.UnitX, 0.7f);
        house.Horn(new(-0.1f, Floor + 5.2f, 0), -Vector3.UnitX, 0.7f);
    }

    /// <summary>The look-out: four splayed legs, a platform, a pointed roof and a long pennant.</summary>
    public static void Tower(Bench bench)
    {
        var tower = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        var roof = bench.Wish.Paint("roof", "#4F8190");
        const float Deck = 8;
        // The middle line of leg i at height y. Its distance from the axis shrinks from 3.4 on the
        // ground to 2.1 at the deck, and Lerp goes on beyond that: about 1.55 at 11.4. Leg 4 falls
        // on leg 0, so i + 1 below needs no wrapping.
        Vector3 Leg(int i, float y) =>
            new Vector3(Cos(i * PI / 2 + PI / 4), 0, Sin(i * PI / 2 + PI / 4)) * float.Lerp(3.4f, 2.1f, y / Deck) + new Vector3(0, y, 0);
        for (int i = 0; i < 4; i++)
        {
            tower.Beam(Leg(i, -0.5f), Leg(i, 11.4f), 0.42f, 0.42f, timber.Wood, 0.75f);
            // From far away the legs, deck and roof are enough.
            if (bench.Coarse) continue;
            tower.Beam(Leg(i, 3.2f), Leg(i + 1, 3.2f), 0.2f, 0.24f, timber.Wood);
            // Two braces zigzag up each side: from leg i to the next at 3.2, then back to leg i at
            // 6.6.
            tower.Beam(Leg(i, 0.7f), Leg(i + 1, 3.2f), 0.15f, 0.18f, timber.Wood);
            tower.Beam(Leg(i + 1, 3.2f), Leg(i, 6.6f), 0.15f, 0.18f, timber.Wood);
            tower.Beam(Leg(i, 6.6f), Leg(i + 1, 6.6f), 0.2f, 0.24f, timber.Wood);
            // A quarter turn for each side lets the rails be written once, for the side at z =
            // 2.3.
            var turn = tower.At(Vector3.Zero, i * PI / 2);
            foreach (float y in (ReadOnlySpan<float>)[0.55f, 1.05f]) turn.Rail(new(-2.3f, Deck + y, 2.3f), new(2.3f, Deck + y, 2.3f), 0.17f, timber);
        }
        tower.Box(new(0, Deck - 0.05f, 0), new(5, 0.28f, 5), timber.Board);
        int sides = 8;
        tower.Turned(new(0, 10.9f, 0), [new(3.5f, 0), new(3.4f, 0.12f), new(1.55f, 1.8f), new(0.02f, 4.4f)], sides, timber.Snow ? Paint.White : roof);
        // The underside runs from the middle out to the rim, against the direction of the roof's
        // profile, so that it faces down. The legs end just above it, hidden in the roof.
        tower.Turned(new(0, 10.9f, 0), [new(0.01f, 0.4f), new(3.5f, 0)], sides, timber.Wood * 0.6f);
        if (!bench.Fine) return;

        // The rungs lean inwards by 0.05 for each 0.42 they climb, nearly the slope of the two
        // rails in the next line; change both together.
        for (int i = 0; i < 19; i++) tower.Box(new(0, i * 0.42f, -3.3f + i * 0.05f), new(0.9f, 0.09f, 0.09f), timber.Board);
        foreach (int x in (ReadOnlySpan<int>)[-1, 1]) tower.Beam(new(x * 0.45f, -0.3f, -3.36f), new(x * 0.45f, 8.5f, -2.4f), 0.13f, 0.13f, timber.Wood);
        // The pole starts inside the roof, whose tip is at 15.3.
        tower.Tube([new(0, 14.9f, 0), new(0, 18.2f, 0)], [0.1f, 0.06f], 5, timber.Wood);
        tower.Pennant(new(0, 18, 0), 3, timber.Accent);
        tower.Lantern(new(0, 10.9f, 0), 1.5f);
    }

    /// <summary>A mill whose sails turn: the part "Sails" has its axle as its pivot.</summary>
    public static void Windmill(Bench bench)
    {
        var mill = bench.Part(bench.Wish.Name);
        var timber = Timber.Of(bench.Wish);
        int sides = bench.Fine ? 10 : 6;
        mill.Turned(new(0, -0.5f, 0), [new(4.1f, 0), new(3.9f, 2.4f)], sides, timber.Stone);
        mill.Turned(new(0, 1.9f, 0), [new(3.7f, 0), new(2.5f, 8.6f)], sides, bench.Wish.Paint("wall", "#ECD3A8"));
        mill.Turned(new(0, 10.3f, 0), [new(0.01f, -0.1f), new(3.15f, 0), new(3.1f, 0.25f), new(1.9f, 1.9f), new(0.02f, 3.4f)], sides,
            bench.Wish.Paint("roof", "#BD5640"));
        // End of the axle, in front of the cap's rim, and also the pivot of the sails.
        var hub = new Vector3(0, 10.2f, 3.6f);
        mill.Tube([new(0, 10.2f, 1), hub], [0.32f, 0.26f], 6, timber.Wood);
        if (bench.Fine)
        {
            mill.Door(new(0, 0.05f, 3.75f), 0, timber);
            mill.Window(new(0, 5.6f, 3.05f), 0, 0.9f, 1, timber);
            for (int k = 0; k < sides; k++)
            {
                float corner = k * Tau / sides, face = corner + PI / sides;
                // A point on the plastered wall at a given height. The numbers repeat the profile
                // above, 3.7 at height 1.9 and 2.5 at 10.5: 3.97 - 1.9 * 0.14 gives 3.70. A new
                // profile needs new numbers here.
                Vector3 Wall(float angle, float up) => new Vector3(Cos(angle), 0, Sin(angle)) * (3.97f - up * 0.14f) + new Vector3(0, up, 0);
                mill.Beam(Wall(corner, 1.8f), Wall(corner, 10.4f), 0.2f, 0.2f, timber.Wood);
                foreach (float up in (ReadOnlySpan<float>)[3.6f, 7.2f]) mill.Beam(Wall(corner, up), Wall(corner + Tau / sides, up), 0.16f, 0.22f, timber.Wood);
                // Wall gives the radius of the corners, but the middle of a flat lies nearer the
                // axis: with ten sides by cos(PI / 10), about 0.95. PI / 2 - face turns +z
                // outwards. Flat 2 looks to the front and stays free for the door. On the bare
                // patches i / 2 is a whole number, so five stones make rows of two, two and one.
                if (k is 0 or 4 or 7) mill.Window(Wall(face, k == 7 ? 8.5f : 5.3f) * new Vector3(0.95f, 1, 0.95f), PI / 2 - face, 0.9f, 1, timber);
                else if (k % 2 == 1) // where the plaster has come off
                    for (int i = 0; i < 5; i++)
                        mill.At(Wall(face, 4.3f + i / 2 * 0.34f + k * 0.1f) * new Vector3(0.95f, 1, 0.95f), PI / 2 - face)
                            .Box(new(i % 2 * 0.62f - 0.4f + i / 2 * 0.16f, 0, 0), new(0.56f, 0.28f, 0.1f), timber.Stone * 1.15f);
            }
        }
        // Hub is only the pivot; shapes in this part are still placed in the mill's own
        // coordinates.
        var sails = bench.Part("Sails", hub);
        sails.Tube([hub - new Vector3(0, 0, 0.15f), hub + new Vector3(0, 0, 0.35f)], [0.5f, 0.4f], 8, timber.Accent, 0, true);
        for (int i = 0; i < 4; i++)
        {
            // The turn comes before the move. The other way round, the arms would swing around the
            // mill's origin instead of the hub.
            var arm = sails.Within(Matrix4x4.CreateRotationZ(i * PI / 2 + 0.3f) * Matrix4x4.CreateTranslation(hub + new Vector3(0, 0, 0.1f)));
            arm.Beam(new(0, 0, 0), new(0, 7.2f, 0), 0.22f, 0.22f, timber.Wood, 0.6f);
            arm.Sheet(new(0.1f, 1.4f, 0), new(1.6f, 1.5f, 0.18f), new(1.5f, 6.9f, 0.22f), new(0.08f, 7, 0), Paint.Bone.Low * 1.05f, Paint.Bone.High);
            // Six laths, from 1.6 to 6.6, stay within the length of the cloth.
            if (bench.Fine) for (int k = 0; k < 6; k++) arm.Box(new(0.8f, 1.6f + k, 0.14f), new(1.6f, 0.09f, 0.07f), timber.Board);
        }
    }
}
