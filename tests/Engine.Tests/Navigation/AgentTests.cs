/*
 * Checks how agents find their way and walk it, on small grounds built for each test. A test sets
 * up ground, obstacles and agents within Do, gives a Destination and lets the game run for some
 * seconds or frames; then it compares positions and paths with numbers that follow from the
 * layout. Field and Agent make the usual setting, a ground at height 5 and an agent with speed 4.
 * Some tests go without an agent and ask Navigation for a path directly.
 */
namespace PexloGames.Tests;

public class AgentTests
{
    static NavAgent Agent(Vector3 place, float speed = 4)
    {
        var agent = Build.At(place, "Agent").Add<NavAgent>();
        agent.speed = speed;
        return agent;
    }

    /// <summary>A flat field with whatever else stands on it.</summary>
    static void Field(Action? furnish = null)
    {
        Build.Ground((_, _) => 5);
        furnish?.Invoke();
        // Comes last, when the ground and what stands on it are already there.
        new SceneObject("Ways").Add<NavSurface>();
    }

    [Fact]
    public void It_walks_to_its_destination_and_rests_there()
    {
        using var game = new GameHost();
        var agent = game.Do(() =>
        {
            // The wall reaches from z 30 to 70, and the agent starts level with its middle. Round
            // either end it is about 45, against 20 straight through, hence the check for more
            // than 40.
            Field(() => Build.Box(new(50, 6, 50), new(1, 3, 40)));
            var agent = Agent(new(40, 5, 50));
            agent.Destination = new(60, 5, 50);
            return agent;
        });
        Assert.True(game.Do(() => agent.HasPath && agent.RemainingDistance > 40 && agent.PathStatus == PathStatus.Complete));

        game.Run(4);
        // After 4 seconds it has gone 16 at most and is still on its way to the end of the wall,
        // mostly along z.
        Assert.True(MathF.Abs(agent.Object.Forward.Z) > 0.9f, "it looks where it goes");
        game.Run(12);
        var (place, rests) = game.Do(() => (agent.Object.Position, !agent.HasPath && agent.RemainingDistance == 0 && agent.Velocity == default));
        Assert.True(rests && Vector3.Distance(place, new(60, 5, 50)) < 0.1f, $"{place}");
    }

    [Theory]
    [InlineData(0, 90, 0, 1), InlineData(2, 90, 1.5f, 3.5f)]
    [InlineData(2, 72, 0.7f, 1.5f)] // another wall leaves less room
    public void Who_leads_somebody_wide_gives_corners_a_wide_berth(float berth, float nextWall, float least, float most)
    {
        using var game = new GameHost();
        var agent = game.Do(() =>
        {
            Field(() =>
            {
                // This wall ends at z 70, the second begins at nextWall, and the third closes the
                // way round the other end. So the agent must take the gap, which is 20 wide or,
                // with nextWall at 72, only 2. There a berth of 2 cannot be kept, and 0.7 to 1.5
                // is expected.
                Build.Box(new(50, 6, 50), new(1, 3, 40));
                Build.Box(new(50, 6, nextWall + 20), new(1, 3, 40));
                Build.Box(new(50, 6, 15), new(1, 3, 30));
            });
            var agent = Agent(new(40, 5, 62));
            agent.berth = berth;
            agent.Destination = new(60, 5, 62);
            return agent;
        });
        float nearest = float.PositiveInfinity;
        for (int frame = 0; frame < 12 * Time.FramesPerSecond; frame++)
        {
            game.Frames(1);
            // Measured from the end of the first wall, with the height left out; the smallest
            // value of the whole walk counts.
            nearest = MathF.Min(nearest, game.Do(() => Vector3.Distance(agent.Object.Position with { Y = 0 }, new(50, 0, 70))));
        }
        Assert.InRange(nearest, least, most);
        Assert.InRange(agent.Object.Position.X, 59.5f, 60.5f);
    }

    [Fact]
    public void Who_leads_somebody_wide_passes_at_a_distance_also_what_he_need_not_go_round()
    {
        using var game = new GameHost();
        var agent = game.Do(() =>
        {
            // The box ends at z 52, so the straight line at 52.6 is free. With a berth of 2 the
            // agent must still swing out to 54 or more while it passes.
            Field(() => Build.Box(new(50, 6, 50), new(4, 3, 4)));
            var agent = Agent(new(35, 5, 52.6f));
            agent.berth = 2;
            agent.Destination = new(65, 5, 52.6f);
            return agent;
        });
        Assert.True(game.Do(() => agent.Object.Position.X < 36));
        while (game.Do(() => agent.Object.Position.X) < 50) game.Frames(1);
        Assert.InRange(agent.Object.Position.Z, 54, 55.5f);
    }

    [Theory]
    [InlineData(0, 10, true)]
    [InlineData(3, 10, false)]
    [InlineData(3, 80, true)] // the wall has no other end
    public void A_way_for_a_wide_body_goes_round_a_gap_if_it_can(float width, float wallEnd, bool leadsThroughGap)
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            const float gap = 2.4f;
            // The gap runs from 48.8 to 51.2. With wallEnd 10 the left wall begins at x 40 and can
            // be gone round. With 80 it begins at -30, and the gap has to do even for a width of
            // 3: width makes it less welcome, but does not close it.
            float begin = 50 - wallEnd, left = 50 - gap / 2, right = 50 + gap / 2;
            Field(() =>
            {
                Build.Box(new((begin + left) / 2, 6, 50), new(left - begin, 3, 1));
                Build.Box(new((right + 130) / 2, 6, 50), new(130 - right, 3, 1));
            });
            NavPath way = new();
            Assert.True(Navigation.FindPath(new(47, 5, 40), new(53, 5, 60), way, new NavFilter(0, Navigation.AllAreas, width)));
            // Start and end lie 3 to either side of x 50 and pass this check, while a way round
            // the wall's end at x 40 has a corner about 10 away.
            Assert.Equal(leadsThroughGap, way.Corners.All(static corner => MathF.Abs(corner.X - 50) < 4));
        });
    }

    [Fact]
    public void A_long_body_turns_before_it_goes_and_walks_round_the_whole_of_another()
    {
        using var game = new GameHost();
        var (walker, other) = game.Do(() =>
        {
            Field();
            var (walker, other) = (Agent(new(50, 5, 35), speed: 2), Agent(new(53, 5, 50)));
            walker.radius = 1;
            walker.length = 7;
            // It starts with its back to the destination, so the half turn alone takes 180 / 40 =
            // 4.5 seconds.
            walker.angularSpeed = 40;
            other.radius = 1;
            other.length = 7;
            (walker.Object.Rotation, other.Object.Rotation) = (Turn.Yaw(180), Turn.Yaw(90)); // its tail lies across the way
            walker.Destination = new(50, 5, 65);
            return (walker, other);
        });
        for (int i = 0; i < 250; i++)
        {
            game.Frames(6);
            var (place, ahead) = (walker.Object.Position, walker.Object.Forward);
            // Held only while it really moves, since a velocity near zero has no direction worth
            // comparing.
            if (walker.Velocity.Length() > 0.5f) Assert.InRange(Numbers.Angle(ahead, walker.Velocity), 0, 50);
            // If the ends are seen as circles of radius 1, their centres lie 3.5 - 1 = 2.5 from
            // the middle. This compares the walker's head with the other's tail: at 2 they would
            // touch, and 1.8 leaves a little tolerance.
            Assert.True(Vector3.Distance(place + ahead * 2.5f, other.Object.Position - other.Object.Forward * 2.5f) > 1.8f, $"{place}");
        }
        Assert.InRange(Vector3.Distance(walker.Object.Position, new(50, 5, 65)), 0, 0.1f);
    }

    [Theory]
    [InlineData(45, 12)]
    [InlineData(20, 4)]
    [InlineData(0, 0)]
    public void Steered_against_a_slanting_wall_it_slides_along(float slant, float advance)
    {
        using var game = new GameHost();
        var agent = game.Do(() =>
        {
            Field(() => Build.Box(new(50, 6, 50), new(60, 3, 1)).Object.Rotation = Turn.Yaw(slant));
            return Agent(new(50, 5, 45));
        });
        game.Run(0.1f);
        // 60 pushes of 0.1 make 6, enough for the 5 to the wall, so that the measured part begins
        // in contact with it.
        for (int i = 0; i < 60; i++) game.Do(() => agent.Move(new(0, 0, 0.1f)));
        float wall = agent.Object.Position.Z;
        // 300 pushes make 30. Sliding keeps sin(slant) of a push along the wall, and of that again
        // sin(slant) points along z. That is 30 x 0.5 = 15 at 45 degrees, 30 x 0.117 = 3.5 at 20
        // and nothing at 0, all within the limits checked next.
        for (int i = 0; i < 300; i++) game.Do(() => agent.Move(new(0, 0, 0.1f)));
        Assert.InRange(agent.Object.Position.Z - wall, advance * 0.8f, advance * 1.3f + 0.1f);
    }

    [Fact]
    public void It_goes_round_an_obstacle_that_appears_in_its_way_and_straight_on_when_that_is_gone()
    {
        using var game = new GameHost();
        var (agent, boulder) = game.Do(() =>
        {
            Field();
            var boulder = Build.At(new(50, 6, 50), "Sleeper").Add<NavObstacle>();
            boulder.size = new(6, 2, 6);
            boulder.Enabled = false;
            var agent = Agent(new(35, 5, 50));
            agent.Destination = new(65, 5, 50);
            return (agent, boulder);
        });
        game.Run(1);
        game.Do(() =>
        {
            // The boulder appears when the agent is already under way, so a path that was good at
            // the start has to change.
            boulder.isCarving = true;
            boulder.Enabled = true;
        });
        float aside = 0;
        for (int i = 0; i < 600; i++)
        {
            game.Frames(1);
            var place = agent.Object.Position;
            aside = MathF.Max(aside, MathF.Abs(place.Z - 50));
            // The boulder reaches 3 from its middle to each side, and the centre of the agent has
            // to stay another 0.4 away.
            Assert.False(MathF.Abs(place.X - 50) < 3.4f && MathF.Abs(place.Z - 50) < 3.4f, $"inside at {place}");
        }
        Assert.InRange(aside, 3.4f, 4.5f);
        Assert.Equal(65, agent.Object.Position.X, 0.1f);

        game.Do(() => boulder.Enabled = false);
        game.Frames(1);
        var path = new NavPath();
        Assert.True(game.Do(() => agent.FindPath(new(35, 5, 50), path)));
        // Only start and end are left as corners, so one frame was enough to give the ground back.
        Assert.Equal(2, path.CopyCorners(new Vector3[9]));
    }

    [Fact]
    public void Where_an_obstacle_has_taken_all_ground_it_waits_and_then_goes_on()
    {
        using var game = new GameHost();
        var (agent, boulder) = game.Do(() =>
        {
            Field();
            var boulder = Build.At(new(50, 6, 50), "Sleeper").Add<NavObstacle>();
            // Covers x 35 to 65. After 3 seconds the agent is at 47 at most, so the ground is
            // taken from under it.
            boulder.size = new(30, 2, 30);
            boulder.Enabled = false;
            var agent = Agent(new(35, 5, 50));
            agent.Destination = new(70, 5, 50);
            return (agent, boulder);
        });
        game.Run(3);
        game.Do(() =>
        {
            boulder.isCarving = true;
            boulder.Enabled = true;
        });
        game.Frames(1);
        // Noted one frame later, once the obstacle has had its effect. From then on the place must
        // stay exactly the same.
        var waits = agent.Object.Position;
        game.Run(1);
        Assert.Equal(waits, agent.Object.Position);

        game.Do(() => boulder.Enabled = false);
        game.Run(12);
        Assert.Equal(70, agent.Object.Position.X, 0.1f);
    }

    [Fact]
    public void One_crosses_the_bridge_while_another_walks_under_it()
    {
        using var game = new GameHost();
        var (above, below) = game.Do(() =>
        {
            SampleArea.Build(SampleArea.Land());
            // Both have 80 to go at the same speed, so they cross halfway, at x 80 and z 0, one
            // above the other.
            var (above, below) = (Agent(new(40, 20, 0)), Agent(new(80, 8, -40)));
            above.Destination = new(120, 20, 0);
            below.Destination = new(80, 8, 40);
            return (above, below);
        });
        bool haveMet = false;
        for (int i = 0; i < 60 * 24; i++)
        {
            game.Frames(1);
            var (a, b) = (above.Object.Position, below.Object.Position);
            if (MathF.Abs(a.X - 80) < 15) Assert.Equal(20.07f, a.Y, 0.02f);
            if (MathF.Abs(b.Z) < 5) Assert.InRange(b.Y, 7, 9);
            // Height is left out, since the two are about 12 apart in it when they meet.
            haveMet |= Vector2.Distance(new(a.X, a.Z), new(b.X, b.Z)) < 2;
        }
        Assert.True(haveMet);
        Assert.True(above.Object.Position.X > 119 && below.Object.Position.Z > 39, $"{above.Object.Position} {below.Object.Position}");
    }

    [Fact]
    public void An_island_cannot_be_reached_but_approached()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            // A ring from 8 to 12 around (70, 50) drops from 20 to 0 and cuts off the island
            // within it.
            Build.Ground((x, z) => Vector2.Distance(new(x, z), new(70, 50)) is > 8 and < 12 ? 0 : 20);
            new SceneObject("Ways").Add<NavSurface>();
            var path = new NavPath();
            Assert.False(Navigation.FindPath(new(20, 20, 50), new(70, 20, 50), path));
            Assert.Equal(PathStatus.Partial, path.Status);
            var corners = new Vector3[50];
            // CopyCorners returns how many corners there are, so this is the last one. Seen from
            // the start, the ring begins at x 70 - 12 = 58, and the partial path must end close to
            // that.
            Assert.Equal(57, corners[path.CopyCorners(corners) - 1].X, 1.1f);
            Assert.False(Navigation.CanReach(new(20, 20, 50), new(70, 20, 50), new(0, -1)));
            // At 25 from the middle this point lies beyond the ring, and there is ground to go
            // round it.
            Assert.True(Navigation.CanReach(new(20, 20, 50), new(95, 20, 50), new(0, -1)));
        });
    }

    [Fact]
    public void Forty_sent_to_one_point_end_beside_each_other_and_rest()
    {
        using var game = new GameHost();
        var agents = game.Do(() =>
        {
            Field();
            // Taking i as radians spreads the agents around the circle without putting two in one
            // place.
            return Enumerable.Range(0, 40).Select(i => Agent(new(50 + 30 * MathF.Cos(i), 5, 50 + 30 * MathF.Sin(i)))).ToArray();
        });
        game.Do(() => { foreach (var agent in agents) agent.Destination = new(50, 5, 50); });
        game.Run(20);
        var places = agents.Select(agent => agent.Object.Position).ToArray();
        for (int i = 0; i < 40; i++)
        {
            // They cannot all stand on the point itself, so the test asks for a place near it,
            // room between any two and, further down, that nobody still has a path.
            Assert.InRange(Vector3.Distance(places[i], new(50, 5, 50)), 0, 6);
            for (int j = 0; j < i; j++) Assert.True(Vector3.Distance(places[i], places[j]) > 0.9f, $"{i} and {j}: {Vector3.Distance(places[i], places[j])}");
        }
        Assert.All(agents, agent => Assert.False(agent.HasPath));
        game.Run(1);
        // Compared exactly: nobody may still be pushing another aside.
        Assert.Equal(places, agents.Select(agent => agent.Object.Position));
    }

    [Fact]
    public void Who_goes_through_others_comes_also_to_where_one_rests()
    {
        using var game = new GameHost();
        NavAgent Send(Vector3 from, bool avoidsOthers) => game.Do(() =>
        {
            var agent = Agent(from);
            agent.avoidsOthers = avoidsOthers;
            // The first is wide and will rest on the destination itself. The second is narrow and
            // does not avoid others, so it must come within 0.1 of the same point.
            agent.radius = avoidsOthers ? 1.5f : 0.4f;
            agent.Destination = new(50, 5, 50);
            return agent;
        });

        game.Do(() => Field());
        Send(new(45, 5, 50), avoidsOthers: true);
        // 5 at speed 4 takes little more than a second, so the first one rests before the second
        // sets out.
        game.Run(4);
        var late = Send(new(55, 5, 50), avoidsOthers: false);
        game.Run(4);
        Assert.InRange(Vector3.Distance(game.Do(() => late.Object.Position), new(50, 5, 50)), 0, 0.1f);
    }

    [Fact]
    public void Triggers_hear_it_coming()
    {
        using var game = new GameHost();
        var keeper = game.Do(() =>
        {
            Field();
            var box = Build.Box(new(50, 6, 50), new(4));
            box.isTrigger = true;
            var agent = Agent(new(45, 5, 50));
            agent.Object.Add<SphereCollider>();
            agent.Destination = new(55, 5, 50);
            return box.Object.Add<Doorkeeper>();
        });
        game.Run(5);
        // The two dots stand for any two characters, so the number of stays may vary, but there
        // must be one enter before and one exit after them.
        Assert.Matches("^enter Agent, stay Agent x.., exit Agent$", keeper.TakeNotes());
    }
}
