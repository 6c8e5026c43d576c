namespace PexloGames.Tests;

/// <summary>A player who hovers high above the home valley.</summary>
public sealed class FlightTests : IDisposable
{
    readonly ServiceHost service = new();
    readonly GameHost game;
    readonly JoyPawn pawn;
    readonly HeldStick climbing;
    readonly Vector3 ground;

    public FlightTests()
    {
        game = GameHost.InBase(service);
        (pawn, climbing, ground) = game.Do(() =>
        {
            var rider = Game.LocalRider!;
            Keeping.Saddle("PteranodonA", level: 5);
            return (rider.joyPawn, rider.Object.Add<HeldStick>(), rider.Object.Position);
        });
        Together.Run(1, game);
        Climb(1, 2);
        Climb(0, 1);
        Assert.InRange(pawn.currentHeightAboveGround, 10, 30);
    }

    public void Dispose()
    {
        game.Dispose();
        service.Dispose();
    }

    void Climb(float push, float seconds)
    {
        pawn.flyingInput = climbing;
        climbing.Direction = new(0, push, 0);
        Together.Run(seconds, game);
    }

    void AssertLands()
    {
        Assert.Equal(pawn.MovementProfile.horizontalflyingTopSpeed, pawn.CurrentMaxSpeed);
        Climb(-1, 5);
        Assert.Equal((false, MoveMode.Tank), (pawn.isFlying, pawn.moveMode));
    }

    [Fact]
    public void The_rider_lies_over_the_neck_until_he_has_landed()
    {
        Assert.Equal("Ride Fly", Pose());
        Climb(-1, 5);
        Assert.Equal("Ride", Pose());
        Climb(1, 2);
        game.Do(static () => Game.LocalRider!.DismountInstant());
        Together.Run(1, game);
        Assert.Equal("Idle", Pose());

        string Pose() => game.Do(static () => Game.LocalRider!.riderAnim.State.Name);
    }

    [Fact]
    public void Over_the_lake_he_comes_down_to_the_water_and_no_deeper()
    {
        game.Do(() => pawn.Object.Position = new(20, 15, 110));
        Climb(-1, 6);
        Assert.True(pawn.isFlying);
        Assert.InRange(pawn.currentHeightAboveGround, 4, 8);

        game.Do(() => pawn.Object.Position = ground + new Vector3(0, 15, 0));
        AssertLands();
    }

    [Fact]
    public void Time_may_stop_while_he_skims_the_water()
    {
        game.Do(() => pawn.Object.Position = new(20, 15, 110));
        Climb(-1, 6);
        var before = game.Do(() => pawn.Object.Position);
        game.Do(() => TimeScaleUtility.Pause(this));
        Together.Run(1, game);
        Assert.Equal(before, game.Do(() => pawn.Object.Position));
    }

    [Fact]
    public void Others_too_see_him_glide_down_and_beat_his_wings_again()
    {
        using var other = GameHost.InBase(service, "Bob");
        Together.Run(2, game, other);
        var copy = other.Do(() => Objects.All<Dino>().Single(dino => dino.IsCopy).animator);
        bool Glides() => other.Do(() => copy.GetBool(AnimationManager.SINKING));
        Assert.False(Glides());

        game.Do(() => (pawn.groundedInput, pawn.flyingInput) = (Stick(1), Stick(-1)));
        Together.RunUntil(Glides, game, other);
        Assert.True(game.Do(() => pawn.isFlying));
        game.Do(() => pawn.flyingInput = Stick(0));
        Together.Run(2, game, other);
        Assert.False(Glides());

        HeldStick Stick(float push)
        {
            var stick = pawn.Object.Add<HeldStick>();
            stick.Direction = new(0, push, 0);
            return stick;
        }
    }

    [Theory]
    [InlineData(9.6f, -21.2f)] // the beam beside the village road
    [InlineData(-22, -28)] // the roof of a house
    public void Whoever_comes_down_where_nobody_can_stand_hears_why_he_does_not_land(float x, float z)
    {
        game.Do(() => pawn.Object.Position = new(x, pawn.Object.Position.Y, z));
        Climb(-1, 5);
        Assert.True(pawn.isFlying);
        Assert.Equal("You can't land here. Fly a little further", game.Told);
    }

    [Fact]
    public void After_a_look_into_the_menu_he_can_still_come_down()
    {
        foreach (var view in new[] { ViewNames.Settings, ViewNames.Follow })
        {
            game.Do(() => MainSceneUIManager.Instance!.ChangeView(view));
            Together.Run(1, game);
        }
        AssertLands();
    }

    [Fact]
    public void However_often_he_clicks_his_mount_he_is_told_to_land_first()
    {
        for (int i = 0; i < 3; i++)
        {
            game.Do(static () => Game.CurrentMountedDino!.Object.GetBelow<ContextWheelInteractable>()!.OnInteraction());
            Together.Run(0.3f, game);
            Assert.Null(game.Do(static () => ContextWheelManager.Instance!.OpenDinoWheel));
            Assert.Equal("You have to land first", game.Told);
        }
    }

    [Theory]
    [InlineData(Key.Space)]
    [InlineData(Key.Digit1)]
    public void Who_wants_to_fight_from_the_air_hears_why_not(Key key)
    {
        Together.Run(1.5f, game);
        game.Do(Tell.Nothing);
        game.Player.Press(key);
        Assert.True(game.Do(static () => UIFramework.Instance!.IsShowingInfo));
    }

    [Fact]
    public void Whoever_chooses_an_enemy_in_the_air_hears_that_he_has_to_land_and_may_take_off_on_his_way_to_it()
    {
        var enemy = game.Do(() => DinoSpawner.SpawnAIDino(Keeping.Wild("StegosaurusA", 1), null, ground + new Vector3(0, 0, 30), Quaternion.Identity, true, isOwnedByPlayer: false));
        Together.Run(0.5f, game);
        game.Do(enemy.DisableDinoAI);
        Click();
        AssertIsTold();
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.SetInCombat(true));
        game.Player.Press(Key.Space);
        AssertIsTold();
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.SetInCombat(false));

        Climb(-1, 5);
        Climb(0, 0.1f);
        Click();
        Together.Run(0.5f, game);
        Assert.True(game.Do(static () => Game.LocalRider!.targetActionAI.HasTarget));
        Climb(1, 0.1f); // the end of the way gives him his own stick back
        Climb(1, 1);
        Assert.True(pawn.isFlying);

        void Click() => game.Do(() => LockOnController.Instance!.rayCaster.OnRaycastHit.Raise(new RayHit { Collider = enemy.Object.Get<Collider>()! }));

        void AssertIsTold()
        {
            Together.Run(0.2f, game);
            Assert.Equal("You have to land first", game.Told);
            game.Do(Tell.Nothing);
            Together.Run(1, game);
        }
    }

    [Fact]
    public void Who_takes_off_as_soon_as_he_has_arrived_flies()
    {
        Climb(-1, 5);
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Place") { Position = ground }));
        Climb(1, 3);
        Assert.InRange(pawn.currentHeightAboveGround, 10, 40);
        AssertLands();
    }

    [Fact]
    public void Who_lets_go_of_the_stick_just_above_the_ground_stands_on_it()
    {
        Climb(-1, 5);
        Climb(1, 0.15f);
        Assert.True(pawn.isFlying);
        Climb(0, 2);
        Assert.False(pawn.isFlying);
    }

    [Theory]
    [InlineData(290, 50, 298, 45)]
    [InlineData(160, 32, -371, 177), InlineData(59.7f, 26.5f, -399.7f, 165)] // in hollows
    public void Who_flies_on_into_a_mountain_goes_along_it_and_does_not_end_on_a_ledge(float x, float y, float z, float yaw)
    {
        game.Do(() => (pawn.Object.Position, pawn.Object.Rotation) = (new(x, y, z), Turn.Yaw(yaw)));
        game.Player.Hold(Key.W, 4);
        var from = pawn.Object.Position;
        game.Player.Hold(Key.W, 4);
        Assert.InRange(Vector3.Distance(from, pawn.Object.Position), 20, 200);
    }

    [Fact]
    public void Who_flies_low_is_still_attacked()
    {
        var hunter = game.Do(() =>
        {
            pawn.Object.Position = ground + 4 * Vector3.UnitY;
            return DinoSpawner.SpawnAIDino(Keeping.Wild("Trex", level: 5), null, ground + 16 * Vector3.UnitX, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false);
        });
        Together.Run(0.1f, game);
        game.Do(() => hunter.AI!.StartAttacking(Game.LocalRider!, showCutscene: false));
        Assert.True(game.Player.RunUntil(() => Stroll.Distance(hunter.Object.Position, pawn.Object.Position) < 7, 8));
    }

    [Fact]
    public void A_fight_that_ends_while_the_stick_is_away_does_not_keep_him_on_the_ground()
    {
        Climb(-1, 5);
        var stick = game.Do(() => Objects.First<JoystickFlyFoldoutToggle>()!);
        (bool Cross, bool Knob) Shown() => game.Do(() => (stick.crossIcon!.ActiveSelf, stick.joystickKnob!.ActiveSelf));
        void Fight(bool on) => game.Do(() => Game.LocalRider!.CurrentBattleEntity.SetInCombat(on));

        Fight(true);
        Assert.Equal((true, false), Shown());
        game.Player.Press(Key.Shift);
        Assert.Equal("Can't do that in combat!", game.Told);
        game.Do(() => stick.Object.ActiveSelf = false);
        Fight(false);
        game.Do(() => stick.Object.ActiveSelf = true);
        Assert.Equal((false, true), Shown());
    }

    [Fact]
    public void In_survival_he_hears_that_nobody_flies()
    {
        game.Travel(SceneNames.JUNGLE_SCENE, RoomType.Survival);
        Together.Run(2, game);
        game.Player.Press(Key.Shift);
        Assert.Equal("Nobody flies in survival", game.Told);
    }

    [Fact]
    public void After_a_lost_line_he_can_still_come_down()
    {
        foreach (bool isPulled in new[] { true, false })
        {
            game.Line.IsPulled = isPulled;
            Together.RunUntil(() => game.Do(() => Net.InRoom) != isPulled, game);
        }
        Together.Run(1, game);
        AssertLands();
    }

    [Fact]
    public void The_arrows_of_a_quest_lie_on_the_ground_below()
    {
        var arrows = game.Do(() => Objects.First<DrawNavPath>()!);
        game.Do(() =>
        {
            arrows.StopDisplayNavPath();
            arrows.DrawPath(new SceneObject("Goal") { Position = ground + new Vector3(-6, 0, -8) });
        });
        Together.Run(0.5f, game);
        Assert.InRange(arrows.line.PointCount, 5, 30);
        Assert.InRange(arrows.line.points[0].Y - ground.Y, -2, 2);
    }

    [Fact]
    public void Above_the_lake_too_he_is_led_to_the_nearest_of_several_things()
    {
        var (story, near) = game.Do(() => (OversightModel.Instance.StoryQuestController, new SceneObject("Near") { Position = ground + new Vector3(-6, 0, -8) }));
        SceneObject[] things = [game.Do(() => new SceneObject("Far") { Position = ground + new Vector3(-6, 0, -60) }), near];
        foreach (var place in new[] { pawn.Object.Position, new(20, 20, 110) })
        {
            game.Do(() =>
            {
                pawn.Object.Position = place;
                story.drawNavPath!.DrawPath(things[0]);
                story.StartPointToClosestCoroutine(things);
            });
            Together.Run(0.5f, game);
            Assert.Same(near, game.Do(() => story.drawNavPath!.Target));
        }
    }

    [Fact]
    public void From_above_the_island_arrows_lead_through_the_air()
    {
        game.Do(() =>
        {
            pawn.Object.Position = new(64, 16, 108);
            OversightModel.Instance.StoryQuestController.drawNavPath!.DrawPath(new SceneObject("On the shore") { Position = ground });
        });
        Together.Run(0.5f, game);
        game.Do(() =>
        {
            var line = OversightModel.Instance.StoryQuestController.drawNavPath!.line;
            var here = pawn.Object.Position;
            var points = line.points.Take(line.PointCount).ToArray();
            Assert.All(points, point => Assert.InRange(here.Y - point.Y, 0, 5));
            Assert.True(Vector3.Distance(points[^1], ground) < Vector3.Distance(here, ground) - 10);
            Assert.Contains(points, point => Vector3.Dot(point - here, pawn.Object.Forward) > 1);
        });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_is_beyond_the_land_after_all_stands_on_it_again(bool falls)
    {
        game.Do(() =>
        {
            pawn.Object.Position = new(0, 60, -700);
            if (falls) pawn.ExitFlying();
        });
        Together.Run(2, game);
        Assert.True(game.Do(() => !pawn.isFlying && SafeGround.CanWalkTo(pawn.Object.Position)), $"{pawn.Object.Position}");
    }

    [Theory]
    [InlineData(-480, -480)] // mountains
    [InlineData(205, 72)] // the bridge over the lake
    [InlineData(150, 150)]
    public void Who_is_set_down_can_walk_home(float x, float z)
    {
        game.Do(() =>
        {
            var above = new Vector3(x, 0, z);
            pawn.Object.Position = above with { Y = Terrain.Active!.Object.Position.Y + Terrain.Active.HeightAt(above) + 12 };
            Game.LocalRider!.DismountInstant();
            Assert.True(Navigation.CanReach(pawn.Object.Position, ground, new NavFilter(0, Navigation.AllAreas)));
            Assert.InRange(((pawn.Object.Position - above) with { Y = 0 }).Length(), 0, 250);
        });
    }
}
