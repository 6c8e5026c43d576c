namespace PexloGames.Tests;

public class WaysTests
{
    public static TheoryData<string> Areas => [.. Repository.Areas];

    static GameHost In(string area) => new("Place", new Dictionary<string, string>
    {
        ["scenes/Place"] = $$"""{ "children": { "Ground": { "template": "areas/Ground", "area": "{{area}}" }, "Places": { "template": "../made/areas/{{area}}.places" } } }""",
    });

    static Dino Ride(GameHost game, Vector3 from, float yaw)
    {
        var mount = game.Do(() => Keeping.Saddle("TriceratopsA", level: 5));
        game.Run(2);
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Start") { Position = from, Rotation = Turn.Yaw(yaw) }));
        game.Run(2);
        return mount;
    }

    static float LengthOfWay(Vector3 from, Vector3 to)
    {
        var path = new NavPath();
        if (!Navigation.Sample(from, out from, 4) || !Navigation.Sample(to, out to, 4) || !Navigation.FindPath(from, to, path)
            || path.Status != PathStatus.Complete)
            return float.PositiveInfinity;
        return path.Corners.Zip(path.Corners.Skip(1), Vector3.Distance).Sum();
    }

    [Theory]
    [MemberData(nameof(Areas))]
    public void One_walks_over_every_bridge_and_on_to_every_place_of_arrival(string area)
    {
        using var game = In(area);
        game.Do(() =>
        {
            foreach (var deck in Objects.All<NavMeshBridge>().ToArray())
            {
                var (middle, half) = (deck.Object.Position, deck.Object.Forward * (deck.Object.Get<MeshHolder>()!.mesh!.Bounds.Max.Z + 2));
                Assert.True(LengthOfWay(middle - half, middle + half) < half.Length() * 2.3f, $"{deck.Object.Path} leads nowhere");
                Assert.False(deck.Object.Get<MeshRenderer>()!.Enabled);
            }

            SceneObject[] arrivals = [.. Objects.Named("Places")!.Children.Where(place => place.Name.EndsWith(" spawn") || place.Name.StartsWith("Survival ")
                && place.Name != "Survival field")];
            Assert.All(arrivals, arrival => Assert.True(float.IsFinite(LengthOfWay(arrivals[0].Position, arrival.Position)),
                $"No way leads to {arrival.Name}"));

            foreach (var herd in Objects.All<SpawnArea>())
                Assert.True(float.IsFinite(LengthOfWay(arrivals[0].Position, herd.Object.Position)), $"No way leads to {herd.Object.Parent!.Name}");

            // Who arrives on foot would not live long among them.
            foreach (var arrival in arrivals.Where(static place => place.Name.EndsWith(" spawn")))
                foreach (var herd in Objects.All<SpawnArea>())
                {
                    var off = Vector3.Abs(arrival.Position - herd.Object.Position) - herd.Size / 2;
                    Assert.True(off.X > 0 || off.Z > 0, $"{arrival.Name} lies among {herd.Object.Parent!.Name}");
                }
        });
    }

    [Theory]
    [MemberData(nameof(Areas))]
    public void Nobody_walks_through_the_posts_of_a_gate_but_between_them(string area)
    {
        const float half = 5, before = 6;

        using var game = In(area);
        game.Do(() =>
        {
            foreach (var gate in Objects.All<ChangeSceneGate>().Select(static gate => gate.Object).Where(static gate => gate.GetBelow<Gate>() is not null).ToArray())
            {
                Assert.True(IsWay(0), gate.Path);
                Assert.False(IsWay(-half) || IsWay(half), gate.Path);

                bool IsWay(float aside) => Navigation.Sample(Stroll.OnGround(gate.PointToWorld(new(aside, 0, -before))), out var from, 2)
                    && Navigation.IsStraight(from, Stroll.OnGround(gate.PointToWorld(new(aside, 0, before))), Navigation.AllAreas);
            }
        });
    }

    [Theory]
    [MemberData(nameof(Areas))]
    public void Whatever_can_be_gathered_can_be_reached_on_foot(string area)
    {
        const float arm = 3;

        using var game = In(area);
        game.Do(() =>
        {
            var arrival = Objects.Named("Places")!.Children.First(static place => place.Name.EndsWith(" spawn")).Position;
            var things = Objects.All<CraftingResource>().ToArray();
            Assert.NotEmpty(things);
            Assert.Empty(things.Where(thing => !Navigation.Sample(thing.Object.Position, out var beside, arm)
                || !Navigation.CanReach(arrival, beside, new(0, Navigation.AllAreas))).Select(static thing => $"{thing.Object.Name} {thing.Object.Position}"));
        });
    }

    /// <summary>Whoever follows a path would stand at a corner for ever if he could not go on from exactly there.</summary>
    [Theory]
    [MemberData(nameof(Areas))]
    public void From_each_corner_of_a_way_over_a_bridge_one_comes_straight_to_the_next(string area)
    {
        const int sides = 24;
        using var game = In(area);
        game.Do(() =>
        {
            NavPath way = new();
            foreach (var deck in Objects.All<NavMeshBridge>().ToArray())
                for (int side = 0; side < sides; side++)
                {
                    var (middle, off) = (deck.Object.Position, Vector3.Transform(Vector3.UnitZ * 40, Turn.Yaw(side * 360 / sides)));
                    if (!Navigation.Sample(middle + off, out var from, 8) || !Navigation.Sample(middle - off, out var to, 8)) continue;

                    Navigation.FindPath(from, to, way);
                    for (int i = 1; i < way.Corners.Count; i++)
                        Assert.True(Navigation.IsStraight(way.Corners[i - 1], way.Corners[i], Navigation.AllAreas),
                            $"{deck.Object.Path}: {way.Corners[i - 1]} to {way.Corners[i]}");
                }
        });
    }

    /// <summary>Between the trees beside it there are ways of the same length, on which he would see neither arrows nor land.</summary>
    [Theory]
    [InlineData("Base", "Default spawn", "Jungle gate", 0.9f)]
    [InlineData("Base", "Default spawn", "Landing stage", 0.9f)]
    [InlineData("Jungle", "East spawn", "River bridge", 0.6f)]
    public void Who_rides_is_led_along_the_road(string area, string from, string to, float least)
    {
        const float width = 4, beside = 4;

        using var game = In(area);
        game.Do(() =>
        {
            NavPath path = new();
            Navigation.FindPath(Objects.Named(from)!.Position, Objects.Named(to)!.Position, path, new NavFilter(0, Navigation.AllAreas, width, "Path"));
            Vector3[] way = [.. path.Corners.Zip(path.Corners.Skip(1)).SelectMany(static part =>
                Enumerable.Range(0, (int)Vector3.Distance(part.First, part.Second)).Select(i => Vector3.Lerp(part.First, part.Second, i / Vector3.Distance(part.First, part.Second))))];
            Assert.InRange(way.Count(IsOnRoad) / (float)way.Length, least, 1);
        });

        static bool IsOnRoad(Vector3 point)
        {
            var land = Terrain.Active!;
            return Enumerable.Range(0, 8).Any(turn =>
            {
                var at = point + Vector3.Transform(new(0, 0, beside), Turn.Yaw(turn * 45)) - land.Object.Position;
                return land.data.LayerAt(at.X / land.data.Size.X, at.Z / land.data.Size.Z)?.Name == "Path";
            });
        }
    }

    /// <summary>Here two ways are about as long. A few steps along the one, the other seems shorter.</summary>
    [Theory]
    [InlineData(-256.1f, 3.5f, 76.9f, -261.9f, 6.2f, -31.7f, 0)]
    [InlineData(-167.6f, 6.7f, 65.1f, 45.1f, 4.6f, -60, 2.5f)]
    public void Who_follows_the_arrows_arrives(float x, float y, float z, float toX, float toY, float toZ, float width)
    {
        const float step = 2;

        using var game = In("Jungle");
        game.Do(() =>
        {
            Vector3 here = new(x, y, z), goal = new(toX, toY, toZ);
            NavPath path = new();
            float left = 2 * Vector3.Distance(here, goal);
            for (; left > 0 && Vector3.Distance(here, goal) > step; left -= step)
            {
                WayToTask.Lead(here, goal, path, new NavFilter(0, Navigation.AllAreas, width, "Path"));
                here = WayToTask.Along(path.Corners, step);
            }
            Assert.True(left > 0, $"He goes to and fro at {here}");
        });
    }

    [Theory]
    [MemberData(nameof(Areas))]
    public void Who_fights_to_survive_finds_water_near_the_middle_of_the_field(string area)
    {
        using var game = In(area);
        game.Do(() =>
        {
            var middle = Bounds.Of([.. Objects.Named("Places")!.Children.Single(place => place.Name == "Survival field")
                .Children.Select(post => post.Position)]).Centre;
            Assert.InRange(Objects.All<TargettableWater>().Min(water => Vector3.Distance(water.NearestVertexTo(middle), middle)), 0, 100);
        });
    }

    [Theory]
    [MemberData(nameof(Areas))]
    public void From_no_side_does_one_see_who_crouches_in_high_grass(string area)
    {
        using var game = In(area);
        game.Do(() =>
        {
            SceneObject[] patches = [.. Objects.WithTag("SneakGrass")];
            Assert.NotEmpty(patches);
            foreach (var patch in patches)
                for (int side = 0; side < 8; side++)
                {
                    Vector3 hidden = Over(patch.Position, 0.5f), eye = Over(patch.Position + Vector3.Transform(Vector3.UnitZ * 16, Turn.Yaw(side * 45)), 2);
                    Assert.True(Physics.Ray(eye, hidden - eye, out _, Vector3.Distance(eye, hidden), LayerMask.Of("SneakGrass")),
                        $"{patch.Name} hides nobody from {eye}");
                }
        });

        static Vector3 Over(Vector3 place, float height) => place with { Y = Terrain.Active!.Object.Position.Y + Terrain.Active.HeightAt(place) + height };
    }

    [Fact]
    public void A_mount_stays_level_on_the_long_bridge_and_gets_over_it()
    {
        using var game = GameHost.InBase();
        game.Travel(SceneNames.JUNGLE_SCENE);
        var mount = Ride(game, from: new(-112, 3, 230), yaw: 90);

        game.Do(() => Input.Set(Key.W, true));
        for (int step = 0; step < 100 && mount.Object.Position.X < -76; step++)
        {
            game.Run(0.1f);
            Assert.InRange(Numbers.Angle(mount.Object.Up, Vector3.UnitY), 0, 20);
        }
        Assert.InRange(mount.Object.Position.X, -76, 0);
    }

    [Fact]
    public void Who_rides_through_the_ford_splashes_and_hears_the_brook_beside_him()
    {
        using var game = GameHost.InBase();
        var mount = Ride(game, from: new(102, 7, -17), yaw: -100);
        game.Do(() => Input.Set(Key.W, true));
        Assert.True(game.Player.RunUntil(() => Objects.All<ParticleSystem>()
            .Any(spray => spray.Object.Name.StartsWith("Splash") && spray.Object.Position.Y > 3), 4));

        Assert.True(game.Player.RunUntil(() => mount.waterParticles.Exists(drops => drops.Object.ActiveSelf), 1));

        var murmur = game.Do(() => Objects.Named("Farm brook")!.GetBelow<AudioSource>()!);
        Assert.True(murmur.IsPlaying);
        Assert.InRange(Vector3.Distance(murmur.Object.Position, mount.Object.Position), 0, 5);
        Assert.True(game.Player.RunUntil(() => mount.Object.Position.X < 80, 5));
    }

    [Theory]
    [InlineData("Base", "Farm brook")]
    [InlineData("Jungle", "Falling brook")]
    public void A_brook_runs_downhill_in_its_bed_and_is_in_nobodys_way(string area, string name)
    {
        using var game = In(area);
        game.Do(() =>
        {
            var line = Objects.Named(name)!.Get<River>()!.spline;
            var ground = Terrain.Active!;
            for (float t = 0; t < 0.99f; t += 0.01f) Assert.InRange(line.GetPoint(t + 0.01f).Y - line.GetPoint(t).Y, -2, 0.001f);
            for (float t = 0.4f; t < 0.85f; t += 0.05f)
            {
                var (middle, aside) = (line.GetPoint(t), line.GetBinormal(t, Vector3.UnitY) * 6);
                Assert.InRange(middle.Y - ground.HeightAt(middle) - ground.Object.Position.Y, 0.3f, 0.7f);
                Assert.InRange(LengthOfWay(middle - aside, middle + aside), 8, 16);
            }
        });
    }
}
