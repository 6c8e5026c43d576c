namespace PexloGames.Tests;

/// <summary>A player on foot, in the real base, who wants his dinosaur.</summary>
public sealed class CallingTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();

    public CallingTests()
    {
        game.Do(() => Keeping.Give("TriceratopsA")
            .SetIsSaddled(true));
        game.Run(1);
        game.Player.Press(Key.R);
        game.Run(1);
        game.Player.Click(game.Do(() => Objects.First<DinoIndexRideButton>()!.Object.Path) + "/Ride");
        game.Run(1);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void While_all_are_at_home_the_key_of_the_whistle_leads_into_the_saddle()
    {
        Assert.NotNull(game.Do(() => Game.CurrentMountedDino));
        game.Player.Press(Key.R);
        Assert.Equal(ViewNames.Follow, game.Do(() => MainSceneUIManager.Instance!.CurrentViewName));
    }

    [Fact]
    public void An_attacked_walker_gets_into_the_saddle_as_he_is_told()
    {
        game.Do(static () => HabitatManager.Instance.ReturnToHabitat(Game.CurrentMountedDino!));
        game.Run(2);
        var raptor = game.Do(static () => DinoSpawner.SpawnAIDino(Keeping.Wild("VelociraptorB", level: 3), null,
            Game.LocalRider!.Object.Position + 12 * Vector3.UnitX, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false));
        game.Frames(2);
        game.Do(() => raptor.AI!.StartAttacking(Game.LocalRider!, showCutscene: false));
        Assert.True(game.Player.RunUntil(() =>
            game.Told == "On foot, one blow can knock you out. Press R twice to ride your dinosaur", 3));
        game.Player.Press(Key.R);
        game.Run(1);
        game.Player.Press(Key.R);
        game.Run(0.5f);
        Assert.NotNull(game.Do(static () => Game.CurrentMountedDino));
    }

    /// <summary>In this moment the button comes that hears the key.</summary>
    [Fact]
    public void Who_presses_just_when_it_has_come_near_gets_on()
    {
        game.Do(static () => Game.LocalRider!.DismountInstant());
        game.Do(static () => Game.LocalRider!.joyPawn.MoveTo(Game.LocalRider.Object.Position - 25 * Vector3.UnitX));
        game.Run(1);
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => OwnMount.CanMount, 15));
        game.Player.Press(Key.R);
        game.Run(3);
        Assert.NotNull(game.Do(static () => Game.CurrentMountedDino));
    }

    [Fact]
    public void He_is_offered_the_one_he_rode_last_and_not_the_strongest()
    {
        var ridden = game.Do(() => Game.CurrentMountedDino!.dinoBlueprint);
        game.Do(() =>
        {
            var stronger = Keeping.Give("TriceratopsA");
            stronger.SetIsSaddled(true);
            stronger.LevelUp(5);
            HabitatManager.Instance.ReturnToHabitat(Game.CurrentMountedDino!);
        });
        game.Run(2);
        game.Player.Press(Key.R);
        game.Run(1);
        game.Player.Click(game.Do(() => Objects.First<DinoIndexRideButton>()!.Object.Path) + "/Ride");
        game.Run(1);
        Assert.Equal(ridden, game.Do(() => Game.CurrentMountedDino!.dinoBlueprint));
    }

    [Fact]
    public void The_buttons_of_its_abilities_come_half_a_second_after_he_gets_on()
    {
        var (rider, dino) = game.Do(() => (Game.LocalRider!, Game.CurrentMountedDino!));
        bool AreShown() => game.Do(() => rider.riderActionUI!.abilityButtons.Any(button => button.Object.ActiveSelf));
        game.Do(rider.Dismount);
        game.Run(2);
        game.Do(() => rider.Mount(dino));
        game.Run(0.4f);
        Assert.False(AreShown());
        game.Run(0.2f);
        Assert.True(AreShown());

        game.Do(rider.DismountInstant);
        game.Do(() => rider.MountInstant(dino));
        game.Do(rider.Dismount);
        game.Run(2);
        Assert.False(AreShown());
    }

    [Theory]
    [InlineData(30, Dino.DinoPositionStatus.isInWild, false, true)]
    [InlineData(31, Dino.DinoPositionStatus.isInWild, true, true)]
    [InlineData(31, Dino.DinoPositionStatus.isInPen, false, false)]
    public void Only_from_beyond_thirty_it_is_put_on_a_ring_around_him(float distance, Dino.DinoPositionStatus status, bool isMoved, bool comes) =>
        game.Do(() =>
    {
        var rider = Game.LocalRider!;
        var dino = Game.CurrentMountedDino!;
        rider.DismountInstant();
        rider.Object.Position = Vector3.Round(rider.Object.Position);
        var stood = dino.Object.Position = rider.Object.Position + new Vector3(0, 0, distance);
        dino.dinoPositionStatus = status;
        rider.Whistle();

        Assert.Equal((isMoved, comes), (Vector3.Distance(stood, dino.Object.Position) > 2, rider.followingDino == dino));
        Assert.InRange(((dino.Object.Position - rider.Object.Position) with { Y = 0 }).Length(), 24, 36);
    });

    [Fact]
    public void Where_it_cannot_get_to_it_does_not_come()
    {
        var rider = game.Do(() => Game.LocalRider!);
        game.Do(() =>
        {
            rider.DismountInstant();
            rider.Object.Position += new Vector3(0, 100, 0);
            rider.Whistle();
        });
        Assert.Null(rider.followingDino);
    }

    [Theory]
    [InlineData("Glacier bridge")]
    [InlineData("Lake bridge")]
    [InlineData("East bridge")]
    public void It_also_comes_to_a_bridge(string bridge)
    {
        var rider = game.Do(() => Game.LocalRider!);
        game.Do(rider.DismountInstant);
        game.Do(() =>
        {
            var deck = Objects.All<NavMeshBridge>().Select(deck => deck.Object).Single(deck => deck.Path.Contains(bridge)).Position;
            Assert.True(Navigation.Sample(deck, out var middle, 4));
            PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Middle") { Position = middle });
        });
        game.Run(1.5f);
        game.Player.Press(Key.R);
        game.Run(8);
        Assert.InRange(Vector3.Distance(rider.Object.Position, rider.followingDino!.Object.Position), 0, 12);
    }

    [Theory]
    [InlineData(-357, 43, -375, 62)] // on a slope
    [InlineData(81.2f, -108.1f, 89.1f, -89.7f)] // a long way round
    public void It_also_comes_to_where_the_way_is_not_level_or_straight(float x, float z, float itsX, float itsZ)
    {
        var (rider, dino) = game.Do(static () => (Game.LocalRider!, Game.CurrentMountedDino!));
        game.Do(rider.DismountInstant);
        for (int yaw = 0; yaw < 360; yaw += 90)
        {
            game.Do(() =>
            {
                rider.StopLeading();
                dino.Object.Position = Stroll.OnGround(new(itsX, 0, itsZ));
                PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Place") { Position = Stroll.OnGround(new(x, 0, z)), Rotation = Turn.Yaw(yaw) });
            });
            game.Run(1.5f);
            game.Player.Press(Key.R);
            Assert.True(game.Player.RunUntil(static () => OwnMount.CanMount, 10), $"He looks to {yaw}");
        }
    }

    [Fact]
    public void It_stands_on_the_planks_of_the_landing_stage_and_not_on_the_ground_below()
    {
        float up = game.Do(static () =>
        {
            var stage = Objects.Named("Places/Landing stage")!;
            return TerrainUtility.GetNormal(new SceneObject("On it") { Position = stage.Position + 10.1f * stage.Forward + 0.1f * Vector3.UnitY }, isFlying: false).Y;
        });
        Assert.InRange(up, 0.99f, 1);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_dead_one_does_not_come(bool wasOnItsWay)
    {
        var (rider, dino) = game.Do(() => (Game.LocalRider!, Game.CurrentMountedDino!));
        game.Do(rider.DismountInstant);
        if (wasOnItsWay) game.Do(rider.Whistle);
        game.Do(() => dino.battleEntity!.ApplyDamage(dino.battleEntity, 1e6f));
        game.Run(1);
        game.Do(rider.Whistle);
        Assert.Null(rider.followingDino);
    }

    [Fact]
    public void One_that_is_sent_home_is_no_longer_led() => game.Do(static () =>
    {
        var rider = Game.LocalRider!;
        var dino = Game.CurrentMountedDino!;
        rider.DismountInstant();
        rider.StartLeading(dino);
        int changes = 0;
        rider.OnFollowingDinoChanged.Add(() => changes++);
        HabitatManager.Instance.ReturnToHabitat(dino);
        Assert.Equal((1, null), (changes, rider.followingDino));
    });

    [Fact]
    public void From_far_away_it_comes_to_his_side_and_not_into_the_camera()
    {
        var (rider, dino) = game.Do(() => (Game.LocalRider!, Game.CurrentMountedDino!));
        game.Do(rider.DismountInstant);
        game.Run(1);
        game.Player.Hold(Key.W, 7);
        Assert.InRange(Vector3.Distance(rider.Object.Position, dino.Object.Position), 32, 50);
        game.Player.Press(Key.R);
        game.Player.Hold(Key.W, 4);
        game.Run(8);

        Assert.Equal(dino, rider.followingDino);
        Assert.InRange(Vector3.Distance(rider.Object.Position, dino.Object.Position), 3, 9);
        game.Do(() => Assert.InRange(MathF.Abs(Camera.Main!.Object.PointFromWorld(dino.Object.Position).X), 2.5f, 9));
    }

    [Fact]
    public void While_it_comes_a_second_call_is_answered_and_beside_him_the_next_one_gets_him_on()
    {
        var rider = game.Do(() => Game.LocalRider!);
        game.Do(rider.DismountInstant);
        game.Run(1);
        game.Player.Hold(Key.W, 5);
        game.Player.Press(Key.R);
        game.Do(static () => UIFramework.Instance!.EndInfo());
        game.Run(0.2f);
        game.Player.Press(Key.R);
        Assert.True(game.Do(static () => UIFramework.Instance!.IsShowingInfo));

        game.Run(6);
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(() => rider is { MountedDino: not null, isInTransition: false }, 4));
    }

    [Fact]
    public void Keys_that_have_a_button_only_in_the_saddle_or_on_foot_are_answered_where_it_is_missing()
    {
        AssertAnswers(Key.C);
        game.Do(() => Game.LocalRider!.DismountInstant());
        game.Run(1);
        foreach (var key in (ReadOnlySpan<Key>)[Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4, Key.K]) AssertAnswers(key);

        void AssertAnswers(Key key)
        {
            game.Do(Tell.Nothing);
            game.Run(1);
            Assert.True(game.Do(() => Tell.IsSilent));
            game.Player.Press(key);
            Assert.False(game.Do(() => Tell.IsSilent), $"{key} does nothing");
        }
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void From_the_other_end_of_the_valley_it_comes_at_once(bool wentAlong)
    {
        var (rider, dino) = game.Do(() => (Game.LocalRider!, Game.CurrentMountedDino!));
        game.Do(rider.DismountInstant);
        game.Run(1);
        if (wentAlong) game.Do(() => rider.StartLeading(dino));
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(Objects.Named("Lake road")!));
        game.Run(1);
        game.Player.Click(game.Do(static () => Objects.First<WhistleButton>()!.button.Object.Path));
        game.Run(8);

        Assert.InRange(Vector3.Distance(rider.Object.Position, dino.Object.Position), 0, 10);
    }
}
