namespace PexloGames.Tests;

/// <summary>Nothing holds the player that he cannot let go of with the keys that he uses anyway.</summary>
public sealed class ReinsTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();

    public void Dispose() => game.Dispose();

    static Rider Player => Game.LocalRider!;
    static ActionButton Button => ActionUI.instance!.mainActionButton;

    Dino Wild(float distance) => game.Do(() =>
    {
        var from = Player.riderAnim.Object;
        Navigation.Sample(from.Position + from.Forward * distance, out var place, 10);
        var dino = DinoSpawner.SpawnAIDino(Keeping.Wild("StegosaurusA", 1), null, place, Quaternion.Identity, true, isOwnedByPlayer: false);
        dino.AI!.Enabled = false;
        return dino;
    });

    Dino Mount(string species) => game.Do(() =>
    {
        var dino = DinoSpawner.SpawnOnline(new PlayerDino(Keeping.Wild(species, 10)), Player, Player.Object.Position, Player.riderAnim.Object.Rotation);
        Player.MountInstant(dino);
        return dino;
    });

    void Ride()
    {
        Mount("TriceratopsA");
        game.Run(1);
    }

    void RideOwn()
    {
        game.Do(() =>
        {
            var own = Keeping.Give("TriceratopsA");
            own.SetIsSaddled(true);
            own.Ride();
        });
        game.Run(1);
    }

    [Theory]
    [InlineData(false, Key.D, 0.5f, false)]
    [InlineData(false, Key.W, 0.5f, true)]
    [InlineData(true, Key.D, 1.5f, true)]
    [InlineData(true, Key.S, 0.3f, true)]
    [InlineData(true, Key.S, 1.2f, false)]
    public void Steering_away_lets_go_of_an_animal_and_backing_off_of_an_enemy(bool fights, Key key, float seconds, bool staysLocked)
    {
        var animal = Wild(15);
        Ride();
        game.Do(() =>
        {
            Player.OnStartActionOnTarget.Raise(animal.Object.Get<ITargettable>()!);
            if (fights) Player.CurrentBattleEntity.SetInCombat(true);
        });
        Assert.True(game.Do(() => Player.lockedOn));
        game.Player.Hold(key, seconds);
        Assert.Equal(staysLocked, game.Do(() => Player.lockedOn));
    }

    [Fact]
    public void One_key_gets_off_calls_and_gets_on_again()
    {
        RideOwn();
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        game.Do(() => Player.joyPawn.MoveTo(Player.Object.Position + Player.Object.Forward * 28));
        game.Run(0.5f);
        game.Player.Press(Key.R);
        var dino = game.Do(() => Player.followingDino!);
        game.Run(8);
        var place = game.Do(() => Camera.Main!.ToViewport(dino.Object.Position + Vector3.UnitY * 2));
        Assert.True(place is { X: > 0.05f and < 0.95f, Y: > 0 and < 1, Z: > 0 }, $"It waits outside the picture, at {place}");
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: not null, isInTransition: false }, 5));
    }

    [Theory]
    [InlineData(-0.05f)] // before the other key is up again
    [InlineData(0.1f)]
    [InlineData(0.25f)]
    [InlineData(0.35f)]
    public void Pressed_while_the_view_changes_the_key_gets_off_too(float later)
    {
        RideOwn();
        if (later < 0) game.Do(static () => Input.Set(Key.R, true));
        game.Player.Press(Key.Q);
        game.Run(MathF.Abs(later));
        if (later < 0) game.Do(static () => Input.Set(Key.R, false));
        else game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        game.Run(1);
        Assert.Null(game.Do(static () => Game.CurrentMountedDino));
    }

    [Fact]
    public void Pressed_twice_as_he_is_told_the_key_brings_him_his_dinosaur_from_home_however_fast_he_is()
    {
        RideOwn();
        game.Do(static () =>
        {
            Player.DismountInstant();
            HabitatManager.Instance.ReturnToHabitat(Game.CurrentOutOfHabitatDino!);
        });
        game.Run(1);
        game.Player.Press(Key.R);
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => Game.CurrentMountedDino is not null, 5));

        game.Player.Press(Key.R); // once too often
        game.Run(1);
        Assert.NotNull(game.Do(static () => Game.CurrentMountedDino));
    }

    [Theory]
    [InlineData(-3)]
    [InlineData(-1)]
    [InlineData(0)]
    [InlineData(1)]
    public void Pressed_while_the_whistle_turns_into_the_saddle_the_key_does_the_one_or_the_other(int frame)
    {
        RideOwn();
        var dino = game.Do(static () => Player.MountedDino!);
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        game.Do(() => Player.joyPawn.MoveTo(dino.Object.Position + Player.Object.Forward * (OwnMount.reach + 3)));
        game.Run(0.5f);
        Assert.False(game.Do(static () => OwnMount.CanMount));

        for (int i = -5; i < 6; i++)
        {
            game.Do(() =>
            {
                if (i == frame) Input.Set(Key.R, true);
                if (i == frame + 4) Input.Set(Key.R, false);
                if (i == 0) Player.joyPawn.MoveTo(dino.Object.Position + Player.Object.Forward * (OwnMount.reach - 3));
            });
            game.Frames(1);
        }
        Assert.True(game.Player.RunUntil(static () => Player.followingDino is not null || Player.isInTransition || Player.MountedDino is not null, 1));
    }

    [Fact]
    public void Whoever_is_threatened_beside_his_mount_reads_that_he_can_get_on()
    {
        RideOwn();
        var dino = game.Do(static () => Player.MountedDino!);
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        Assert.EndsWith("Get on your dinosaur with {Mount}", game.Do(static () => OwnMount.WarningOnFoot));

        game.Do(() => Player.joyPawn.MoveTo(dino.Object.Position + Player.Object.Forward * (OwnMount.reach + 3)));
        game.Run(0.5f);
        Assert.EndsWith("Call your dinosaur with {Mount}", game.Do(static () => OwnMount.WarningOnFoot));
    }

    [Theory]
    [InlineData(Key.Space, false)]
    [InlineData(Key.R, false)]
    [InlineData(Key.Space, true)]
    public void Whoever_rides_up_to_an_animal_that_shall_be_tamed_gets_off_with_either_key(Key key, bool playsAsDino)
    {
        var animal = Wild(9);
        game.Do(() => animal.IsTameQuestDino = true);
        Ride();
        if (playsAsDino) game.Do(() => Player.SetPlayingAsDino(true, Player.MountedDino));
        Assert.Equal("dismount", game.Do(() => Button.actionIconSprite.sprite));
        game.Do(() => Player.CurrentBattleEntity.SetInCombat(true));
        game.Player.Press(key);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        game.Do(() => Player.battleEntity.SetInCombat(false));
        game.Run(0.5f);
        Assert.Equal(("gas_canister_A", false), game.Do(() => (Button.actionIconSprite.sprite, Player.PlayingAsDino)));
    }

    [Theory]
    [InlineData(false, "Nobody sneaks in the saddle. Get off with R")]
    [InlineData(true, "Dinosaurs can't sneak")]
    public void Whoever_wants_to_sneak_with_his_mount_hears_why_not(bool playsAsDino, string answer)
    {
        Ride();
        if (playsAsDino) game.Do(() => Player.SetPlayingAsDino(true, Player.MountedDino));
        game.Player.Press(Key.C);
        Assert.Equal(answer, game.Told);
    }

    [Theory]
    [InlineData(-2, 16)]
    [InlineData(4, 14)] // the landing stage ends the shore on one side
    public void Ridden_on_into_the_lake_a_mount_goes_on_along_the_shore_and_he_reads_why(float x, float z)
    {
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Shore") { Position = new(x, 0, z) }));
        Ride();
        game.Do(static () => Input.Set(Key.W, true));
        Assert.True(game.Player.RunUntil(static () => Player.Object.Position.Y < 0, 3), "It never came into the water");
        bool told = false;
        var ahead = game.Do(static () => Player.Object.Forward);
        float mostTurned = 0f;
        for (int i = 0; i < 60; i++)
        {
            game.Run(0.1f);
            told |= game.Told == "The water is too deep here";
            mostTurned = MathF.Max(mostTurned, game.Do(() => Numbers.Angle(ahead, Player.Object.Forward)));
        }
        Assert.True(told);
        Assert.InRange(mostTurned, 30, 120);
        Assert.True(game.Do(static () => Player.joyPawn.vel.Length()) > 2, "It stands in the water");
    }

    [Fact]
    public void On_foot_he_sees_through_his_own_dinosaur_only_while_it_hides_him()
    {
        Ride();
        var own = game.Do(() => Player.MountedDino!);
        game.Do(() => Player.mountingController.DismountInstant());
        game.Run(1);
        Put(behind: 3); // the camera may stand in it
        Assert.True(game.Player.RunUntil(() => Thinned() > 0.6f, 2));
        Put(behind: 1, beside: Footprint.Of(own.Object).Radius + 0.5f);
        Assert.True(game.Player.RunUntil(() => Thinned() == 0, 6)); // it may be on its way aside
        Put(behind: -20);
        game.Run(2);
        Assert.Equal(0, game.Do(Thinned));

        float Thinned() => own.dinoMeshRenderer!.SharedMaterial!.Float("_DitherAmount");

        void Put(float behind, float beside = 0) =>
            game.Do(() =>
            {
                var eye = Camera.Main!.Object;
                own.Object.Forward = (eye.Forward with { Y = 0 }).Normalised();
                own.Object.Position = Player.Object.Position - own.Object.Forward * behind + eye.Right * beside;
            });
    }

    [Fact]
    public void Animals_that_only_stand_there_keep_him_out_too()
    {
        Ride();
        var raptor = game.Do(() => Objects.Copy(Assets.Template("quests/Stranger")!, Player.Object.Position + Player.Object.Forward * 9).Find("Raptor")!);
        game.Do(() => raptor.Position = Player.Object.Position + Player.Object.Forward * 9);
        float closest = 9;
        game.Do(() => Input.Set(Key.W, true));
        for (int i = 0; i < 150; i++)
        {
            game.Frames(1);
            closest = MathF.Min(closest, game.Do(() => Footprint.Of(Player.MountedDino!.Object).GapTo(raptor.Get<StandingBody>()!.Footprint, out _)));
        }
        Assert.InRange(closest, -0.4f, 1);
    }

    [Theory]
    [InlineData(true, 0, 30)]
    [InlineData(false, 140, 180)]
    public void On_foot_the_view_comes_round_to_people_of_the_story_while_they_talk(bool isOfStory, float least, float most)
    {
        var guard = game.Do(() =>
        {
            foreach (var other in NPC.All.ToArray()) other.Object.ActiveSelf = false;
            var guard = Objects.Copy(Assets.Template("quests/Somebody")!, Player.Object.Position - Camera.Main!.Object.Forward * 8);
            guard.Get<NPC>()!.isOfStory = isOfStory;
            DialogueManager.Instance!.PlayOrQueueConversation(new Conversation { dialogueLines = [new() { speaker = Assets.Load<Character>("story/people/Ansa")!, text = "Halt!" }] }, canSkip: true);
            return guard;
        });
        game.Run(4);
        Assert.InRange(game.Do(() => Numbers.Angle(Camera.Main!.Object.Forward with { Y = 0 }, (guard.Position - Player.Object.Position) with { Y = 0 })),
            least, most);
    }

    [Fact]
    public void Who_sneaks_is_shown_what_a_wild_animal_sees()
    {
        var animal = Wild(30);
        var line = game.Do(() => Objects.First<SneakSights>()!.lines[0]);
        game.Run(0.1f);
        Assert.Equal(0, line.PointCount);
        game.Player.Press(Key.C);
        game.Run(0.1f);
        game.Do(() => Assert.All(line.points, point => Assert.Equal(20, ((point - animal.Object.Position) with { Y = 0 }).Length(), 0.1f)));
        Assert.True(line.PointCount > 10);
        Assert.True(game.Player.RunUntil(() => game.Told.StartsWith("The white line"), 2));

        game.Do(static () => DialogueManager.Instance!.PlayOrQueueConversation(new Conversation { dialogueLines = [new() { speaker = Assets.Load<Character>("story/people/Ansa")!, text = "Halt!" }] }, canSkip: true));
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 2));
        game.Run(0.1f);
        Assert.Equal(0, line.PointCount);
    }

    [Fact]
    public void A_blow_that_is_asked_for_during_another_follows_it()
    {
        Wild(8);
        Ride();
        game.Do(() => Player.CurrentBattleEntity.Stamina = 1);
        int blows = 0;
        game.Do(() => Player.CurrentBattleEntity.AbilityComplete.Add(() => blows++));
        game.Player.Press(Key.Space);
        game.Run(0.3f);
        game.Player.Press(Key.Space);
        game.Run(6);
        Assert.Equal(2, blows);
    }

    [Theory]
    [InlineData("TriceratopsA")]
    [InlineData("BrontosaurusA")]
    public void On_foot_he_walks_round_his_dinosaur_to_whatever_lies_beyond_it(string species)
    {
        const int places = 12;
        const float beside = 1;
        var mount = Mount(species);
        game.Do(() => Player.Dismount());
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        for (int i = 0; i < places; i++)
        {
            var goal = game.Do(() =>
            {
                var body = Footprint.Of(mount.Object);
                var way = Vector3.Transform(Vector3.UnitZ, Turn.Yaw(i * 5 * 360f / places)); // each from nearly the other side
                var place = body.Middle + way * 30;
                place -= way * (body.DistanceTo(place) - beside);
                Navigation.Sample(place, out var ground, 3);
                Player.joyPawn.SetPath(ground);
                return ground;
            });
            Assert.True(game.Player.RunUntil(() => ((Player.Object.Position - goal) with { Y = 0 }).Length() < 0.7f, 8),
                $"Place {i}: he is at {game.Do(() => Player.Object.Position)}, not at {goal}");
        }
    }

    [Theory]
    [InlineData("TriceratopsA")]
    [InlineData("BrontosaurusA")]
    public void On_a_narrow_ledge_too_he_gets_off_beside_his_mount(string species)
    {
        const int tried = 25;
        var ledges = game.Do(Ledges);
        var mount = Mount(species);
        for (int i = 0; i < tried; i++)
        {
            var ledge = ledges[i * ledges.Count / tried];
            game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Ledge") { Position = ledge, Rotation = Turn.Yaw(i * 77) }));
            game.Run(0.3f);
            game.Do(() => Player.Dismount());
            Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
            game.Run(0.5f);
            Assert.True(game.Do(() => Footprint.Of(mount.Object).DistanceTo(Player.Object.Position)) > -0.15f, $"He stands inside it at {ledge}");
            game.Do(() => Player.MountInstant(mount));
        }
    }

    [Fact]
    public void Beside_the_notices_he_gets_off_on_the_ground_and_not_on_their_roof()
    {
        var mount = Mount("TriceratopsA");
        foreach (var (x, z, turn) in new[] { (9.2f, -46f, 295), (10.1f, -48.6f, 24), (6.3f, -48.4f, 192) })
        {
            game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Place") { Position = new(x, 6.5f, z), Rotation = Turn.Yaw(turn) }));
            game.Run(0.3f);
            game.Do(() => Player.Dismount());
            Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
            game.Run(0.5f);
            Assert.InRange(game.Do(() => Player.Object.Position.Y - mount.Object.Position.Y), -1, 1);
            game.Do(() => Player.MountInstant(mount));
        }
    }

    [Fact]
    public void Arrows_keep_to_the_middle_of_a_bridge_and_out_from_under_the_dinosaur_that_waits_beside_him()
    {
        var mount = Mount("TriceratopsA");
        var (arrows, bridge) = game.Do(() => (Objects.First<DrawNavPath>()!, Objects.Named("East bridge")!.Position));
        game.Do(() => Player.Dismount());
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        var body = game.Do(() => Footprint.Of(mount.Object));
        LeadTo(body.Middle + ((body.Middle - game.Do(() => Player.Object.Position)) with { Y = 0 }).Normalised() * 7);
        Assert.All(arrows.Points, point => Assert.True(body.DistanceTo(point) > -0.15f, $"{point} lies below it"));

        game.Do(() => Player.MountInstant(mount));
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Bank")
        {
            Position = bridge + new Vector3(-18, 6, -8),
            Rotation = Turn.Yaw(60)
        }));
        LeadTo(bridge + new Vector3(18, 2, 0));
        Assert.All(arrows.Points.Where(point => MathF.Abs(point.X - bridge.X) < 6), point => Assert.InRange(point.Z - bridge.Z, -0.8f, 0.8f));

        void LeadTo(Vector3 goal)
        {
            game.Do(() => arrows.DrawPath(new SceneObject("Goal") { Position = goal }));
            game.Run(0.5f);
            Assert.InRange(arrows.Points.Count, 5, 50);
        }
    }

    [Theory]
    [InlineData(0, -116, 0, 0, -66)]
    [InlineData(170, 193.6f, -85, 25, 212)] // here it hides all but the last ones
    public void Arrows_straight_ahead_are_seen_past_a_wide_mount_and_not_on_its_flanks(float x, float z, float turn, float goalX, float goalZ)
    {
        var mount = Mount("StegosaurusA");
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Road") { Position = new(x, 6, z), Rotation = Turn.Yaw(turn) }));
        game.Run(2);
        game.Do(() => Objects.First<DrawNavPath>()!.DrawPath(new SceneObject("Goal") { Position = new(goalX, 7, goalZ) }));
        game.Run(1);

        var seen = game.Do(() =>
        {
            var line = Objects.First<DrawNavPath>()!.line.Alive()!;
            return line.points.Take(line.PointCount).Where((_, i) => line.colours.keys[i].colour.A > 0.5f)
                .Select(point => Footprint.Of(mount.Object).DistanceTo(point)).ToList();
        });
        Assert.NotEmpty(seen);
        Assert.All(seen, distance => Assert.True(distance > 1.5f, $"{distance} m from it"));
    }

    /// <summary>Where the player can come to, and hardly stand beside anything.</summary>
    static List<Vector3> Ledges()
    {
        const int border = 20, between = 15, sides = 8, mostFree = 4;
        const float aside = 3;
        var land = Terrain.Active!;
        NavPath way = new();
        List<Vector3> found = [];
        for (int x = border; x < land.data.Size.X - border; x += between)
            for (int z = border; z < land.data.Size.Z - border; z += between)
            {
                var at = land.Object.Position + new Vector3(x, 0, z);
                at.Y = land.Object.Position.Y + land.HeightAt(at);
                if (!Navigation.Sample(at, out at, 0.5f) || Enumerable.Range(0, sides)
                    .Count(side => IsFree(at + Vector3.Transform(Vector3.UnitZ * aside, Turn.Yaw(360f * side / sides)))) > mostFree)
                    continue;

                Navigation.FindPath(Player.Object.Position, at, way, Player.riderNavAgent.CreateQueryFilter());
                if (way.Status == PathStatus.Complete) found.Add(at);
            }
        return found;

        static bool IsFree(Vector3 place) => Navigation.Sample(place, out var near, 2) && ((near - place) with { Y = 0 }).Length() < 0.4f;
    }

    [Fact]
    public void Who_runs_towards_his_own_view_sees_the_ground_before_him_and_then_what_he_came_to()
    {
        float before = Ahead();
        game.Player.Hold(Key.S, 1.5f);
        Assert.True(Ahead() > before * 1.4f, $"He sees {Ahead()} ahead, and {before} when he stands");
        game.Run(2.5f);
        Assert.InRange(game.Do(() => Numbers.Angle(Camera.Main!.Object.Forward with { Y = 0 }, Player.riderAnim.Object.Forward with { Y = 0 })), 0, 15);

        // Between him and the lower edge of the picture.
        float Ahead() => game.Do(() =>
        {
            var eye = Camera.Main!;
            var back = -(eye.Object.Forward with { Y = 0 }).Normalised();
            float far = 0;
            while (far < 30 && eye.ToViewport(Player.Object.Position + back * far).Y > 0 && eye.ToViewport(Player.Object.Position + back * far).Z > 0)
                far += 0.1f;
            return far;
        });
    }
}
