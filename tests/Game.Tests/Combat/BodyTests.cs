namespace PexloGames.Tests;

/// <summary>Dinosaurs keep out of each other and out of the camera's way, on a meadow near the player's home.</summary>
public sealed class BodyTests : IDisposable
{
    readonly Match match = new();
    readonly GameHost game;
    readonly BattleEntity mount;
    readonly Vector3 meadow;

    public BodyTests()
    {
        game = match.NewPlayer("Ann");
        match.Run(1);
        game.Do(() =>
        {
            Game.LocalRider!.joyPawn.MoveTo(OnGround(new(-90, 0, -158)));
            Game.LocalRider.Object.Rotation = Quaternion.Identity;
        });
        match.Run(1);
        mount = Match.OwnFighter(game);
        meadow = mount.Object.Position;
    }

    public void Dispose() => match.Dispose();

    static Vector3 OnGround(Vector3 place) => place with { Y = Terrain.Active!.Object.Position.Y + Terrain.Active.HeightAt(place) };

    BattleEntity Put(string kind, float x, float z, float yaw)
    {
        var wild = game.Do(() =>
        {
            var record = Keeping.Wild(kind, level: 5);
            return DinoSpawner.SpawnAIDino(record, null, OnGround(meadow + new Vector3(x, 0, z)), Turn.Yaw(yaw), true, isOwnedByPlayer: false);
        });
        game.Frames(2);
        game.Do(wild.DisableDinoAI);
        return wild.battleEntity!;
    }

    float Gap(BattleEntity other) => game.Do(() => Footprint.Of(mount.Object).GapTo(Footprint.Of(other.Object), out _));

    /// <summary>How near the two came meanwhile.</summary>
    float LeastGap(BattleEntity other, float seconds)
    {
        float least = float.PositiveInfinity;
        for (int i = 0; i < seconds * 20; i++)
        {
            match.Run(0.05f);
            least = MathF.Min(least, Gap(other));
        }
        return least;
    }

    [Fact]
    public void A_mount_glides_past_an_animal_in_its_way()
    {
        var other = Put("TriceratopsA", 1.2f, 14, 180);
        game.Do(() => Input.Set(Key.W, true));
        Assert.InRange(LeastGap(other, 4), -0.35f, 0.1f);
        Assert.True(mount.Object.Position.Z > other.Object.Position.Z + 3);
    }

    [Fact]
    public void A_flank_stops_him_but_who_presses_on_is_not_hemmed_in()
    {
        var other = Put("BrontosaurusA", 0, 10, 90);
        game.Do(() => Input.Set(Key.W, true));
        Assert.InRange(LeastGap(other, 3), -0.35f, 0.1f);
        match.Run(7);
        Assert.True(mount.Object.Position.Z > other.Object.Position.Z + 3);
    }

    [Fact]
    public void A_person_in_his_way_stops_him()
    {
        var person = game.Do(() => Objects.Copy(NPCSpawner.Instance.malePrefab, OnGround(meadow + new Vector3(0, 0, 10)), Quaternion.Identity));
        game.Do(() => Input.Set(Key.W, true));
        match.Run(2.5f);
        Assert.InRange(game.Do(() => Footprint.Of(mount.Object).DistanceTo(person.Position)), 0, 1.5f);
    }

    [Fact]
    public void He_does_not_ride_over_a_hurt_animal()
    {
        var patient = PutHurt("PteranodonA", 0, 10);
        game.Do(() => Input.Set(Key.W, true));
        match.Run(2.5f);
        Assert.InRange(game.Do(() => Footprint.Of(mount.Object).GapTo(Footprint.Of(patient), out _)), -0.35f, 0.6f);
    }

    [Fact]
    public void On_foot_he_does_not_stand_in_the_tail_of_a_hurt_animal()
    {
        var patient = PutHurt("BrontosaurusA", 4.5f, 10);
        match.Run(1);
        var rider = game.Do(() => Game.LocalRider!);
        game.Do(rider.DismountInstant);
        game.Do(() => rider.joyPawn.MoveTo(OnGround(meadow + new Vector3(0, 0, 7))));
        game.Do(() => rider.joyPawn.SetPath(OnGround(meadow + new Vector3(0, 0, 10))));
        match.Run(3);
        Assert.InRange(game.Do(() => Footprint.TailNear(rider.Object.Position, patient)!.Value.DistanceTo(rider.Object.Position)), 0.1f, 1);
    }

    [Fact]
    public void On_foot_he_gets_out_from_under_his_mount_and_not_into_an_animal()
    {
        var other = Put("BrontosaurusA", 0, 12, 90);
        var rider = game.Do(() => Game.LocalRider!);
        game.Do(rider.DismountInstant);
        game.Do(() => rider.joyPawn.SetPath(OnGround(meadow + new Vector3(0, 0, 20))));
        match.Run(4);
        Assert.InRange(game.Do(() => Footprint.Of(other.Object).DistanceTo(rider.Object.Position)), 0.2f, 1.6f); // he leaves room to see whom he could tame
    }

    [Fact]
    public void On_foot_he_walks_round_his_own_dinosaur_to_what_he_gathers()
    {
        var rider = game.Do(() => Game.LocalRider!);
        game.Do(rider.DismountInstant);
        game.Do(() =>
        {
            rider.joyPawn.MoveTo(OnGround(mount.Object.Position - mount.Object.Right * 2.2f));
            rider.joyPawn.SetPath(OnGround(mount.Object.Position + mount.Object.Right * 5));
        });
        match.Run(4);
        Assert.InRange(game.Do(() => Vector3.Dot(rider.Object.Position - mount.Object.Position, mount.Object.Right)), 3, 6);
        Assert.InRange(game.Do(() => rider.Object.Position.Y - OnGround(rider.Object.Position).Y), -0.1f, 0.1f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void He_says_so_when_he_cannot_get_at_his_enemy(bool isOnRock)
    {
        var other = Put("VelociraptorA", 0, 20, 180);
        var rider = game.Do(() => Game.LocalRider!);
        game.Do(() =>
        {
            var wall = Objects.Create<BoxCollider>();
            (wall.size, wall.Object.Position) = (new(60, 40, 1), meadow + new Vector3(0, 0, 10));
            other.Dino!.AI!.navMeshAgent.Enabled = false;
            if (isOnRock) other.Object.Position += new Vector3(0, 15, 0);
            rider.MoveToTargetAndPerformAbility(mount.BasicAttack!, other);
        });
        Assert.True(game.Player.RunUntil(() => !rider.targetActionAI.HasTarget, isOnRock ? 3 : 8));
        Assert.Equal((MoveMode.Tank, true), (rider.joyPawn.moveMode, rider.joyPawn.CanMove));
        Assert.Contains("You can't get there from here", game.Do(() => Objects.All<Label>().Select(label => label.text).ToArray()));
    }

    [Fact]
    public void Out_of_deep_water_he_gets_to_the_shore_and_at_his_enemy()
    {
        var shore = new Vector3(-110, 0, 92);
        var other = Put("StegosaurusA", shore.X - meadow.X, shore.Z - meadow.Z, 90);
        var rider = game.Do(() => Game.LocalRider!);
        game.Do(() =>
        {
            rider.joyPawn.navAgent!.Enabled = false;
            rider.joyPawn.Object.Position = OnGround(shore + new Vector3(58, 0, 0));
            rider.joyPawn.navAgent!.Enabled = true;
            Assert.False(rider.joyPawn.navAgent!.IsOnMesh);
            rider.MoveToTargetAndPerformAbility(mount.BasicAttack!, other);
        });
        Assert.True(game.Player.RunUntil(() => other.GetHP() < other.GetMaxHP(), 12));
    }

    [Fact]
    public void Nobody_shoves_a_player_who_stands()
    {
        var other = Put("Trex", 1, 1, 0);
        match.Run(2);
        Assert.True(Gap(other) < -1);
        Assert.InRange(Vector3.Distance(meadow, mount.Object.Position), 0, 0.05f);
    }

    [Fact]
    public void A_wild_one_walks_round_the_player()
    {
        var other = Put("StegosaurusA", -14, 0, 90);
        game.Do(() => other.Dino!.AI!.StartMovingToPoint(OnGround(meadow + new Vector3(16, 0, 0))));
        Assert.InRange(LeastGap(other, 14), -0.3f, 3);
        Assert.True(other.Object.Position.X > meadow.X + 6);
    }

    /// <summary>He goes by so much of his own length, and his head flies aside.</summary>
    [Theory]
    [InlineData("TriceratopsA", "Trex", 0, 0.12f, 0.35f)]
    [InlineData("VelociraptorA", "Trex", 1, 0.25f, 0.6f)]
    [InlineData("BrontosaurusA", "VelociraptorA", 0, 0.02f, 0.08f)]
    public void A_blow_moves_whom_it_meets_by_his_weight(string struck, string by, int anim, float least, float most)
    {
        var (victim, other) = (Put(struck, 0, 14, 180), Put(by, 0, 22, 180));
        game.Do(() => victim.Object.Get<NavAgent>()!.Enabled = true);
        game.Frames(2);
        var (place, head) = game.Do(() => (victim.Object.Position, Head()));
        game.Do(() => other.CastBasicAttack(victim, new BasicAttackPacket(0, anim, 10, IsHeavy: false)));
        Assert.True(game.Player.RunUntil(() => victim.GetHP() < victim.GetMaxHP(), 3));

        game.Frames(8);
        Assert.True(Vector3.Distance(head, game.Do(Head)) > 0.4f);
        game.Frames(32);
        Assert.InRange(game.Do(() => Vector3.Distance(place, victim.Object.Position) / Footprint.Of(victim.Object).Length), least, most);

        Vector3 Head() => victim.Object.PointFromWorld(victim.RigPoint(Point.Mouth).Position);
    }

    [Fact]
    public void A_blow_drives_nobody_into_a_wall()
    {
        var other = Put("Trex", 0, 7, 180);
        game.Do(() =>
        {
            var wall = Objects.Create<BoxCollider>();
            (wall.size, wall.Object.Position) = (new(60, 40, 1), meadow - new Vector3(0, 0, Footprint.Of(mount.Object).Length / 2 + 1));
        });
        game.Frames(2);
        game.Do(() => other.CastBasicAttack(mount, new BasicAttackPacket(0, 0, 10, IsHeavy: true)));
        Assert.True(game.Player.RunUntil(() => mount.LastAttackedBy is not null, 3));
        match.Run(1);
        Assert.InRange(meadow.Z - mount.Object.Position.Z, 0, 1.4f);
    }

    [Theory]
    [InlineData("BrontosaurusA", 180)]
    [InlineData("BrontosaurusA", 90)]
    [InlineData("VelociraptorA", 180)]
    public void He_strikes_from_where_his_snout_is_before_the_other(string kind, float yaw)
    {
        var other = Put(kind, 0, 18, yaw);
        game.Do(() => Game.LocalRider!.MoveToTargetAndPerformAbility(mount.BasicAttack!, other));
        Assert.True(game.Player.RunUntil(() => other.GetHP() < other.GetMaxHP(), 5));
        Assert.InRange(Gap(other), 0, 1.3f);
    }

    [Theory]
    [InlineData(3.5f, 2)]
    [InlineData(-3.5f, 0)]
    public void He_does_not_swing_a_long_neck_through_who_stands_at_his_flank(float x, float z)
    {
        var other = Put("TriceratopsA", x, z, 0);
        var neck = game.Do(() =>
        {
            Game.LocalRider!.DismountInstant();
            Objects.Destroy(mount.Object);
            return Keeping.Saddle("BrontosaurusA", level: 10).battleEntity!;
        });
        match.Run(1);
        game.Do(() => Game.LocalRider!.MoveToTargetAndPerformAbility(neck.BasicAttack!, other));
        float least = float.PositiveInfinity;
        Assert.True(game.Player.RunUntil(() =>
        {
            least = MathF.Min(least, Footprint.Of(neck.Object).GapTo(Footprint.Of(other.Object), out _));
            return neck.IsProcessingAbility;
        }, 5));
        Assert.InRange(least, -1.5f, 1); // his neck is thinner than his footprint
    }

    [Fact]
    public void Whoever_is_pushed_while_he_strikes_does_not_end_in_the_lake()
    {
        var moved = game.Do(static () =>
        {
            var pawn = Game.LocalRider!.joyPawn;
            pawn.MoveTo(OnGround(new(-16, 0, 39)));
            pawn.EnableAgent(false); // as during each blow
            var shore = pawn.Object.Position;
            for (int i = 0; i < 30; i++) pawn.Shove(new Vector3(0.07f, 0, 0.07f));
            return pawn.Object.Position - shore;
        });
        Assert.InRange(moved.Length(), 0, 0.5f);
    }

    [Fact]
    public void A_wild_one_steps_back_before_it_strikes_whom_it_stands_over()
    {
        var other = Put("BrontosaurusA", 0, 5, 180);
        game.Do(() =>
        {
            other.Dino!.AI!.navMeshAgent.Enabled = true;
            other.Dino.AI.StartAttacking(Game.LocalRider!, showCutscene: false);
            other.Dino.AI.Enabled = true;
        });
        Assert.True(game.Player.RunUntil(() => other.IsProcessingAbility, 5));
        Assert.InRange(Gap(other), -1.5f, 0);
    }

    [Fact]
    public void Nobody_trembles_on_the_edge_of_his_range()
    {
        const float seconds = 20, clearTurn = 0.3f;

        BattleEntity[] pack = [Put("Trex", 8, 3, 270), Put("VelociraptorB", 8, 6, 270)];
        game.Do(() =>
        {
            foreach (var mind in pack.Select(static one => one.Dino!.AI!))
            {
                mind.navMeshAgent.Enabled = true;
                mind.StartAttacking(Game.LocalRider!, showCutscene: false);
                mind.Enabled = true;
            }
        });
        var (ahead, before, changes) = (pack[0].Object.Forward, 0f, 0);
        for (int frame = 0; frame < seconds * Time.FramesPerSecond; frame++)
        {
            game.Frames(1);
            float turn = Numbers.AngleAbout(ahead, pack[0].Object.Forward, Vector3.UnitY);
            if (turn * before < 0 && MathF.Min(MathF.Abs(turn), MathF.Abs(before)) > clearTurn) changes++;
            (ahead, before) = (pack[0].Object.Forward, turn);
        }
        Assert.InRange(changes, 0, 10);
    }

    [Theory]
    [InlineData(135)]
    [InlineData(135, 210, 320)]
    [InlineData(135, 45, 225, 315)]
    public void The_film_of_a_defeat_is_not_taken_from_inside_a_winner(params int[] sides)
    {
        var winners = sides.Select(side =>
        {
            var place = Vector3.Transform(Vector3.UnitZ * -6.4f, Turn.Yaw(side));
            return Put("TrexDominus", place.X, place.Z, side);
        }).ToArray();
        game.Do(() => mount.ApplyDamage(winners[0], 100000));
        match.Run(2);
        game.Do(() =>
        {
            var eye = GameCamera.Instance.Object.Position;
            Assert.All(winners, winner => Assert.True(eye.Y > winner.Dino!.dinoMeshRenderer!.Bounds.Max.Y || Footprint.Of(winner.Object)
                .DistanceTo(eye) > 1.5f));
        });
    }

    [Fact]
    public void The_film_of_an_attack_is_not_taken_from_inside_who_stands_over_him()
    {
        var attacker = Put("TriceratopsB", 0, 4.5f, 180);
        game.Do(() => GameManager.Instance!.cutsceneSequenceManager.PerformSpottedSequence(attacker.Dino!, Game.LocalRider!));
        match.Run(2);
        Assert.True(game.Do(() => Footprint.Of(attacker.Object)
            .DistanceTo(GameManager.Instance!.cutsceneSequenceManager.cutsceneCamera.Object.Position)) > 0.5f);
    }

    [Fact]
    public void An_enemy_straight_ahead_is_seen_beside_the_mount()
    {
        var other = Put("VelociraptorA", 0, 18, 180);
        game.Do(() => mount.AddTargetter(other.Object));
        match.Run(3);
        game.Do(() =>
        {
            var eye = GameCamera.Instance.Object.Position;
            var past = Vector3.Lerp(eye, other.Object.Position, (meadow.Z - eye.Z) / (other.Object.Position.Z - eye.Z));
            Assert.True(Footprint.Of(mount.Object).DistanceTo(past) > 0);
        });
    }

    [Theory]
    [InlineData(6)]
    [InlineData(-6)]
    public void A_fight_beside_a_wall_is_seen_from_the_open_side(float wallAt)
    {
        var other = Put("Trex", 0, 7, 180);
        game.Do(() =>
        {
            var wall = Objects.Create<BoxCollider>();
            (wall.size, wall.Object.Position) = (new(1, 40, 60), meadow + new Vector3(wallAt, 0, 0));
            Game.LocalRider!.MoveToTargetAndPerformAbility(mount.BasicAttack!, other);
        });
        match.Run(4);
        Assert.True(game.Do(() => GameCamera.Instance.Object.Position.X - meadow.X) * -MathF.Sign(wallAt) > 8);
    }

    [Theory]
    [InlineData(7)]
    [InlineData(-7)]
    public void Who_can_help_a_hurt_animal_from_the_saddle_sees_it(float x)
    {
        PutHurt("BrontosaurusA", x, 2);
        match.Run(4);
        Assert.True(game.Do(() => GameCamera.Instance.Object.Position.X - meadow.X) * MathF.Sign(x) > 1);
    }

    SceneObject PutHurt(string kind, float x, float z) => game.Do(() =>
    {
        var record = DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>($"species/{kind}")!, 1, 1, -1, storyAIDino: false);
        var hurt = DinoSpawner.SpawnDisplayDino(record, null, OnGround(meadow + new Vector3(x, 0, z)), Turn.Yaw(90), false, false, false, false).Object;
        hurt.LocalScale *= 0.5f;
        hurt.Add<InjuredDino>().Initialise(new HealQuest());
        return hurt;
    });
}
