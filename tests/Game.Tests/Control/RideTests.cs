namespace PexloGames.Tests;

/// <summary>In the saddle, on the ground and in the air.</summary>
public class RideTests
{
    const string wall = """, "Wall": { "position": [0, 1.5, 20], "BoxCollider": { "size": [60, 3, 1] } }""";

    HeldStick steering = null!, climbing = null!;

    Paddock Mounted(string kind, string more = "")
    {
        var paddock = new Paddock(kind, more);
        paddock.Game.Do(() =>
        {
            var rider = paddock.Rider;
            rider.MountInstant(paddock.Dino);
            (steering, climbing) = (rider.Object.Add<HeldStick>(), rider.Object.Add<HeldStick>());
            (rider.joyPawn.groundedInput, rider.joyPawn.flyingInput) = (steering, climbing);
            rider.joyPawn.ChangeMoveMode(MoveMode.Tank);
        });
        paddock.Game.Run(1);
        return paddock;
    }

    [Fact]
    public void The_head_of_a_large_mount_stays_out_of_walls_and_its_legs_rest()
    {
        using var paddock = Mounted("TriceratopsA", wall);
        steering.Direction = new(0, 1, 0);
        paddock.Game.Run(6);

        var pawn = paddock.Rider.joyPawn;
        float length = paddock.Dino.Object.Get<CapsuleCollider>()!.height;
        Assert.InRange(19.5f - pawn.Object.Position.Z, length / 2 - 0.3f, length / 2 + 0.3f);
        Assert.Equal(0, paddock.Dino.animator.GetFloat("velY"), 0.05f);
    }

    [Fact]
    public void Who_is_stunned_at_a_gallop_stands_still_and_does_not_wince_when_he_comes_round()
    {
        using var game = GameHost.InBase();
        var mount = game.Do(static () => Keeping.Saddle("TriceratopsA", level: 5));
        game.Run(1);
        game.Do(static () => Input.Set(Key.W, true));
        game.Run(1);
        game.Do(() => mount.battleEntity!.ApplyBuff(Buff.Stun, 1));
        game.Run(0.5f);
        Assert.Equal((0, 0), (mount.animator.GetFloat("velY"), game.Do(static () => Game.LocalRider!.riderAnim.GetFloat("velY"))));
        Assert.False(game.Player.RunUntil(() => mount.animator.State.Clip!.Name.EndsWith("being hit", StringComparison.Ordinal), 2));
    }

    [Theory]
    [InlineData("TriceratopsA", 0, 1)]
    [InlineData("TriceratopsA", 1, 1)]
    [InlineData("TriceratopsA", 1, 0)]
    [InlineData("BrontosaurusA", -1, 1)]
    [InlineData("BrontosaurusA", -1, 0)]
    [InlineData("Trex", 1, 1)]
    [InlineData("Trex", 1, 0)]
    [InlineData("VelociraptorA", 1, 1)]
    [InlineData("VelociraptorA", 1, 0)]
    public void Feet_that_are_down_stay_where_they_are(string kind, float sideways, float forward)
    {
        using var paddock = Mounted(kind);
        steering.Direction = new(sideways, forward, 0);
        paddock.Game.Run(3);

        var animator = paddock.Dino.animator;
        var rest = new Pose(animator.model!);
        int[] feet = [.. Enum.GetNames<Limb>().Select(rest.Model.NodeIndex).Where(foot => rest[foot].Position.Y < 0.5f)];
        Vector3?[] Down() =>
            [.. feet.Select(foot => animator.Pose![foot].Position.Y < rest[foot].Position.Y + 0.04f
                ? animator.Object.PointToWorld(animator.Pose[foot].Position) : (Vector3?)null)];

        List<float> slips = [];
        for (int frame = 0; frame < 180; frame++)
        {
            var before = Down();
            paddock.Game.Frames(1);
            slips.AddRange(before.Zip(Down(), (from, to) => (to - from)?.Length() * Time.FramesPerSecond).OfType<float>());
        }
        Assert.InRange(slips.Average(), 0, 0.7f);
    }

    [Theory]
    [InlineData("TriceratopsA")]
    [InlineData("VelociraptorA")]
    public void Driven_on_it_walks_round_a_rock(string kind)
    {
        using var paddock = Mounted(kind, """, "Rock": { "position": [0, 0.8, 14], "BoxCollider": { "size": [3, 1.6, 3] } }""");
        steering.Direction = new(0, 1, 0);
        paddock.Game.Run(7);
        Assert.True(paddock.Rider.Object.Position.Z > 18, $"It stands at {paddock.Rider.Object.Position}");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(300)]
    public void Driven_on_it_turns_away_from_a_steep_drop(float yaw)
    {
        Vector3 spur = new(326, 9.9f, 130); // in the jungle, above the river

        using var game = GameHost.InBase();
        game.Travel(SceneNames.JUNGLE_SCENE);
        game.SendHerdsAway();
        StorySteps.Ride(game, "VelociraptorA");
        game.Do(() =>
        {
            var pawn = Game.LocalRider!.joyPawn;
            pawn.MoveTo(spur);
            pawn.Object.Rotation = Turn.Yaw(yaw);
        });

        game.Player.Hold(Key.W, 4);

        Assert.InRange(game.Do(() => Vector3.Distance(Game.LocalRider!.Object.Position, spur)), 5, 60);
    }

    [Theory]
    [InlineData(-2.9f, 1)]
    [InlineData(2.9f, -1)]
    public void He_gets_off_on_the_side_where_there_is_room(float wallAt, int side)
    {
        using var paddock = Mounted("TriceratopsA", $$""", "Hedge": { "position": [{{wallAt}}, 1.5, 0], "BoxCollider": { "size": [1.4, 3, 30] } }""");
        paddock.Game.Do(() => paddock.Rider.Dismount());
        paddock.Game.Run(4);
        Assert.InRange(side * (paddock.Rider.Object.Position.X - paddock.Dino.Object.Position.X), 0.5f, 3);
    }

    [Fact]
    public void It_dodges_what_is_thin()
    {
        using var paddock = Mounted("TriceratopsA", """, "Post": { "position": [0, 1.5, 20], "BoxCollider": { "size": [0.3, 3, 0.3] } }""");
        steering.Direction = new(0, 1, 0);
        paddock.Game.Run(6);
        Assert.InRange(paddock.Rider.joyPawn.Object.Position.Z, 30, 70);
    }

    [Fact]
    public void A_flyer_takes_off_hovers_and_lands_where_it_comes_down()
    {
        using var paddock = Mounted("PteranodonA");
        var pawn = paddock.Rider.joyPawn;
        List<bool> told = [];
        paddock.Game.Do(() => pawn.OnFlyingChanged.Add(told.Add));

        climbing.Direction = new(0, 1, 0);
        paddock.Game.Run(3);
        Assert.True(pawn.isFlying);
        Assert.InRange(pawn.Object.Position.Y, 12, 18);
        paddock.Game.Do(() => paddock.Rider.Dismount());
        Assert.NotNull(paddock.Rider.MountedDino);

        climbing.Direction = default;
        paddock.Game.Run(2);
        float height = pawn.Object.Position.Y;
        paddock.Game.Run(1);
        Assert.Equal(height, pawn.Object.Position.Y, 0.01f);

        climbing.Direction = new(0, -1, 0);
        paddock.Game.Run(5);
        Assert.Equal(MoveMode.Tank, pawn.moveMode);
        Assert.Equal([true, false], told);
    }

    [Theory]
    [InlineData("TriceratopsA")]
    [InlineData("VelociraptorA")]
    [InlineData("Trex")]
    public void Who_is_thrown_off_comes_to_rest_clear_of_the_fallen_body(string kind)
    {
        using var paddock = Mounted(kind);
        paddock.Game.Do(() => paddock.Dino.animator.SetBool(AnimationManager.DEAD, true));
        paddock.Game.Run(5);

        var (rider, dino) = (Joints(paddock.Rider.riderAnim), Joints(paddock.Dino.animator));
        Assert.InRange(rider.Min(joint => dino.Min(other => Vector3.Distance(joint, other))), 0.5f, 3);
        Assert.InRange(rider.Max(joint => joint.Y), 0.8f, 1.5f); // on his knees

        static Vector3[] Joints(Animator body) =>
            [.. Enumerable.Range(0, body.model!.Nodes.Length).Where(node => !body.model.Nodes[node].Name.Contains("Node"))
                .Select(node => body.Object.PointToWorld(body.Pose![node].Position))];
    }

    [Fact]
    public void A_flyer_leaves_the_ground_in_one_arc()
    {
        using var paddock = Mounted("PteranodonA");
        climbing.Direction = new(0, 1, 0);
        List<float> heights = [];
        for (int i = 0; i < 120; i++)
        {
            paddock.Game.Frames(1);
            heights.Add(paddock.Dino.animator.Object.PointToWorld(paddock.Dino.animator.Pose![0].Position).Y);
        }

        float[] rising = [.. heights.Skip(heights.IndexOf(heights.Min()) + 12)
            .Zip(heights.Skip(heights.IndexOf(heights.Min()) + 13), (before, now) => (now - before) * Time.FramesPerSecond)];
        Assert.All(rising, speed => Assert.InRange(speed, 2, 14));
    }

    [Fact]
    public void Nobody_takes_off_where_players_survive()
    {
        using var paddock = Mounted("PteranodonA");
        paddock.Game.Do(() => NetworkRoomInfo.RoomType = RoomType.Survival);
        climbing.Direction = new(0, 1, 0);
        paddock.Game.Run(1);
        Assert.Equal(MoveMode.Tank, paddock.Rider.joyPawn.moveMode);
    }

    [Theory]
    [InlineData(39.9f, 0, true)]
    [InlineData(41, 0, false)]
    [InlineData(0, 1.5f, true)]
    [InlineData(0, 3, false)] // too far from where one can walk
    public void One_lands_only_where_one_can_stand(float slope, float height, bool isSafe)
    {
        using var stage = new PawnStage();
        stage.Game.Do(() =>
        {
            const int side = 33;
            var land = new TerrainData { Size = new(32, 64, 32), Heights = new float[side, side] };
            float rise = MathF.Tan(slope * MathF.PI / 180);
            for (int row = 0; row < side; row++)
                for (int column = 0; column < side; column++) land.Heights[row, column] = column * rise / 64;
            var ground = new SceneObject("Ground") { LocalPosition = new(-16, -16 * rise - height, -16), Layer = (int)Layers.Terrain, ActiveSelf = false };
            ground.Add<Terrain>().data = land;
            ground.Add<NavSurface>();
            ground.ActiveSelf = true;
        });
        stage.Game.Frames(2);
        Assert.Equal(isSafe, stage.Game.Do(() => new JoypawnFlyingMovement(stage.Pawn).SafeToLand()));
    }
}
