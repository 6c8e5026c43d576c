/*
 * Moves a CharacterController over terrain and boxes and checks where it ends up and how it gets
 * there. Walk makes one move for each sixtieth of a second and returns the position after every
 * move, so places[k] is the place after k + 1 moves. The expected heights contain the 0.02 units
 * that the controller keeps from what it stands on or leans against.
 */
namespace PexloGames.Tests;

public class CharacterControllerTests
{
    /// <summary>Walks for a while and tells where it was after every frame.</summary>
    static List<Vector3> Walk(GameHost game, CharacterController walker, Vector3 velocity, float seconds, bool falls = false)
    {
        List<Vector3> places = [];
        for (int i = 0; i < seconds * 60; i++)
            places.Add(game.Do(() =>
            {
                // SimpleMove takes a velocity and adds the fall itself; Move takes the way for one
                // frame and does not fall.
                if (falls) walker.SimpleMove(velocity);
                else walker.Move(velocity / 60);
                return walker.Object.Position;
            }));
        return places;
    }

    [Theory]
    [InlineData(0.5f, 2, 40, 5, true)]
    [InlineData(2.5f, 7, 40, 12, true)] // on the largest dinosaur
    [InlineData(0.5f, 2, -40, 12, true)]
    [InlineData(0.5f, 2, 50, 5, false)]
    public void It_climbs_what_is_not_too_steep_and_follows_the_ground_downhill(float radius, float height, float degrees, float speed, bool getsOn)
    {
        using var game = new GameHost();
        float slope = MathF.Tan(degrees * MathF.PI / 180);
        // Flat at 45 up to x = 50, then sloping. From that height even 40 degrees downhill stays
        // above 0 at the far edge, and 50 degrees uphill stays below the top of 120.
        float Ground(float x, float z) => MathF.Max(0, x - 50) * slope + 45;
        var walker = game.Do(() =>
        {
            Build.Ground(Ground, top: 120);
            return Build.Walker(new(45, 45.02f, 50), radius, height);
        });

        var places = Walk(game, walker, new(speed, 0, 0), 2);
        var end = places[^1];
        if (getsOn) Assert.Equal(45 + speed * 2, end.X, 0.8f);
        else Assert.InRange(end.X, 45, 50.5f);
        // About 0.15 for radius 0.5 at 40 degrees, and 0.76 for radius 2.5.
        float lifted = radius * (1 / MathF.Cos(degrees * MathF.PI / 180) - 1); // a round foot does not reach into the slope
        Assert.All(places, place => Assert.InRange(place.Y - Ground(place.X, 0), -0.01f, lifted + 0.1f));
        Assert.True(walker.IsGrounded);
    }

    [Fact]
    public void It_slides_along_a_wall_and_stops_in_a_corner()
    {
        using var game = new GameHost();
        var walker = game.Do(() =>
        {
            Build.Ground((_, _) => 1);
            Build.Box(new(52, 3, 50), new(1, 4, 40));
            Build.Box(new(45, 3, 60), new(20, 4, 1));
            return Build.Walker(new(50, 1, 45));
        });

        var places = Walk(game, walker, new(3, 0, 3), 6);
        // 41 moves of 0.05 give 2.05 units along z, so touching the wall after about 20 of them
        // must not slow the slide.
        Assert.Equal(47, places[40].Z, 0.2f);
        // The wall's face is at x = 51.5; less the radius 0.5 and the gap 0.02 that leaves 50.98.
        // Along z it is 59.5 - 0.52 = 58.98.
        Assert.Equal(new Vector3(50.98f, 1.02f, 58.98f), places[^1], (a, b) => Vector3.Distance(a, b) < 0.02f);
        Assert.Equal(places[^10], places[^1], (a, b) => Vector3.Distance(a, b) < 0.001f);
    }

    [Fact]
    public void It_steps_over_a_kerb_without_a_jolt_but_not_over_a_wall()
    {
        using var game = new GameHost();
        var walker = game.Do(() =>
        {
            Build.Ground((_, _) => 1);
            Build.Box(new(60, 1, 50), new(10, 0.5f, 10));
            Build.Box(new(70, 1, 50), new(4, 2, 10));
            return Build.Walker(new(50, 1, 50));
        });

        var places = Walk(game, walker, new(5, 0, 0), 4.5f);
        // After 121 moves it is near x = 60, on the kerb, whose top is at 1.25.
        Assert.Equal(1.27f, places[120].Y, 0.02f);
        // The second box begins at x = 68 and is 1 unit higher than the ground, so the walker
        // stops one radius before it.
        Assert.Equal(67.5f, places[^1].X, 0.05f);
        Assert.Equal(1.02f, places[^1].Y, 0.02f);
        // A full move is 0.083 units. The kerb is 0.25 high, so a rise below 0.15 a frame has to
        // be spread over several frames. Pairs from x = 67 on are left out, since the wall stops
        // it there.
        foreach (var (a, b) in places.Zip(places.Skip(1)))
            if (b.X < 67) Assert.True(MathF.Abs(b.Y - a.Y) < 0.15f && b.X - a.X > 0.07f, $"{a} to {b}");
    }

    [Fact]
    public void It_never_gets_below_the_ground_and_falls_only_when_told_to()
    {
        using var game = new GameHost();
        var walker = game.Do(() =>
        {
            Build.Ground((x, z) => 20 + 10 * MathF.Sin(x / 5) * MathF.Cos(z / 7));
            return Build.Walker(new(50, 80, 50));
        });
        float Above() => game.Do(() => walker.Object.Position.Y - Terrain.All[0].HeightAt(walker.Object.Position));

        Walk(game, walker, new(0, 1, 0), 1);
        Assert.True(Above() > 50 && !walker.IsGrounded);
        Walk(game, walker, new(0.1f, 0, 0), 1);
        Assert.True(Above() > 50);

        // 0.02 seconds make two moves of 100 units each, enough to pass right through the ground
        // if only the end of a move were tested.
        Walk(game, walker, new(0, -6000, 0), 0.02f);
        Assert.InRange(Above(), 0, 0.5f);
        Assert.True(walker.IsGrounded);

        // Most of these have no downward part, so the walker must follow the hills by itself. The
        // whole way stays within the 100 by 100 units of ground.
        foreach (var direction in new[] { new Vector3(9, 0, 4), new(-12, 0, 3), new(-3, 0, -12), new(15, -10, -8) })
            for (int i = 0; i < 180; i++)
            {
                Walk(game, walker, direction, 1 / 60f);
                Assert.InRange(Above(), 0, 1.5f);
            }
    }

    [Fact]
    public void Put_a_little_above_or_below_the_ground_it_stands_on_it_after_the_next_move()
    {
        using var game = new GameHost();
        var walker = game.Do(() =>
        {
            Build.Ground((_, _) => 10);
            Build.Box(new(70, 14.5f, 70), new(20, 1, 20));
            return Build.Walker(new(50, 11.5f, 50));
        });
        // The ground is at 10 and the top of the box at 15. Places above, exactly at and below
        // each must all end 0.02 over it after a move of no length.
        foreach (var (place, y) in new[] { (new Vector3(30, 11.5f, 30), 10), (new(30, 10, 30), 10), (new(30, 4, 30), 10), (new(70, 16.5f, 70), 15),
            (new(70, 15, 70), 15), (new(70, 14.9f, 70), 15) })
        {
            game.Do(() => walker.Object.Position = place);
            Assert.Equal(y + 0.02f, Walk(game, walker, default, 1 / 60f)[0].Y, 0.01f);
            Assert.True(walker.IsGrounded);
        }
    }

    [Fact]
    public void Simple_moves_fall()
    {
        using var game = new GameHost();
        var walker = game.Do(() =>
        {
            Build.Ground((_, _) => 10);
            return Build.Walker(new(50, 30, 50));
        });
        var places = Walk(game, walker, new(1, 0, 0), 1, falls: true);
        // One second of free fall is 9.81 / 2 units; the tolerance takes up the error of falling
        // in 60 steps.
        Assert.Equal(30 - 9.81f / 2, places[59].Y, 0.2f);
        Assert.Equal(10.02f, Walk(game, walker, new(1, 0, 0), 2, falls: true)[^1].Y, 0.02f);
    }
}
