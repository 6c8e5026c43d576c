namespace PexloGames.Tests;

/// <summary>Short scenes in the middle of play, in the real base.</summary>
public sealed class CameraSequenceTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();

    static CutsceneSequenceManager Scenes => GameManager.Instance!.cutsceneSequenceManager;
    static Rider Rider => Game.LocalRider!;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(null, 1, true)] // on foot everybody is strong
    [InlineData(10, 15, false)]
    [InlineData(10, 16, true)]
    public void Only_the_beginning_of_a_hard_fight_is_shown(int? ownLevel, int enemyLevel, bool shown)
    {
        game.Run(1);
        game.Do(() =>
        {
            if (ownLevel is { } level)
                Keeping.Saddle("TriceratopsA", level);
            Assert.Equal(shown, Scenes.ShouldPerformBattleCutscene(Rider, Enemy(enemyLevel)));
        });
    }

    [Fact]
    public void The_player_stands_still_while_his_enemy_roars_and_then_can_act_again()
    {
        game.Run(1);
        int ended = 0;
        game.Do(() =>
        {
            Scenes.OnSequenceFinished.Add(() => ended++);
            Scenes.PerformBattleStartSequence(Enemy(9), Rider);
            Scenes.PerformSpottedSequence(Enemy(9), Rider); // one at a time
        });
        game.Run(1);
        Assert.Equal((true, false, ViewNames.Cutscene), game.Do(() => (Scenes.CutscenePlaying, Rider.joyPawn.CanMove,
            MainSceneUIManager.Instance!.CurrentViewName)));

        Assert.True(game.Player.RunUntil(() => !Scenes.CutscenePlaying, 10));
        game.Frames(2);
        Assert.Equal((1, true, ViewNames.Follow), game.Do(() => (ended, Rider.joyPawn.CanMove, MainSceneUIManager.Instance!.CurrentViewName)));
        Assert.False(game.Do(() => Scenes.ShouldPerformBattleCutscene(Rider, Enemy(9)))); // not again within a minute
    }

    [Fact]
    public void The_picture_is_free_as_soon_as_a_film_begins_and_the_buttons_come_back_after_it()
    {
        game.Run(1);
        game.Do(static () => Scenes.PerformBattleStartSequence(Enemy(9), Rider));
        game.Run(0.15f);
        Assert.Equal([0f], Seen());
        Assert.True(game.Player.RunUntil(static () => !Scenes.CutscenePlaying, 10));
        game.Run(0.2f);
        Assert.Equal([1f], Seen());

        float[] Seen() => game.Do(static () => Objects.All<GoesForFilms>().Select(static group => group.Object.Get<Panel>()!.alpha).Distinct().ToArray());
    }

    [Fact]
    public void Who_gets_off_as_a_film_begins_sees_no_button_before_it_is_over()
    {
        game.Run(1);
        var sneak = game.Do(static () => Objects.First<MovestyleUI>()!.button);
        game.Do(static () => Keeping.Saddle("TriceratopsA", level: 3));
        game.Run(1);
        game.Do(static () => Rider.Dismount());
        game.Run(0.2f);
        game.Do(static () => Scenes.PerformSpottedSequence(Enemy(9), Rider));
        bool IsShown() => game.Do(() => sneak.Object.IsActive);
        game.Run(2);
        Assert.Equal((true, null, false), (game.Do(static () => Scenes.CutscenePlaying), game.Do(static () => Game.CurrentMountedDino), IsShown()));

        Assert.True(game.Player.RunUntil(static () => !Scenes.CutscenePlaying, 10));
        game.Run(1);
        Assert.True(IsShown());
    }

    [Fact]
    public void Who_was_on_his_way_stops_and_roars_in_the_players_face()
    {
        game.Run(1);
        var enemy = game.Do(() => Enemy(9));
        game.Run(0.5f);
        game.Do(() =>
        {
            enemy.AI!.CanAttack = false;
            enemy.AI.StartPatrollingImmediately();
            Scenes.PerformSpottedSequence(enemy, Rider);
        });
        game.Run(1.5f);
        var place = game.Do(() => enemy.Object.Position);
        game.Run(1.5f);
        Assert.True(game.Do(() => Scenes.CutscenePlaying && enemy.Object.IsFacingTarget(Rider.Object, 10)));
        Assert.InRange(Vector3.Distance(place, game.Do(() => enemy.Object.Position)), 0, 0.3f);
    }

    /// <summary>On foot, he could tame somebody who stands beside him. The view has turned to that one before.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Who_had_looked_elsewhere_sees_his_enemy_after_the_roar(bool isMounted)
    {
        game.Run(1);
        if (isMounted) game.Do(static () => Keeping.Saddle("TriceratopsA", level: 9));
        else game.Do(static () => DinoSpawner.SpawnAIDino(Blueprint(2), null, Rider.Object.Position + Vector3.UnitX * 5, Quaternion.Identity, true, false).DisableDinoAI());
        game.Run(2);
        var enemy = game.Do(() => Enemy(9));
        float DegreesToEnemy() => game.Do(() =>
            Numbers.AngleAbout(Camera.Main!.Object.Forward with { Y = 0 }, (enemy.Object.Position - Rider.Object.Position) with { Y = 0 }, Vector3.UnitY));
        float degrees = DegreesToEnemy();
        game.Do(() =>
        {
            enemy.AI!.CanAttack = false;
            GameCamera.Instance.TurnView(degrees + 150);
        });
        game.Run(0.3f);
        Assert.InRange(MathF.Abs(DegreesToEnemy()), 90, 180);

        game.Do(() => Scenes.PerformSpottedSequence(enemy, Rider));
        Assert.True(game.Player.RunUntil(() => !Scenes.CutscenePlaying, 12));
        Assert.InRange(DegreesToEnemy(), -30, 30);
    }

    [Fact]
    public void A_death_in_the_middle_of_another_scene_takes_its_place_and_frees_the_player()
    {
        game.Run(1);
        int ended = 0;
        var enemy = game.Do(static () => Enemy(9));
        game.Do(() => Scenes.PerformBattleStartSequence(enemy, Rider));
        Assert.True(game.Player.RunUntil(() => enemy.OnRoarStarted.IsHeard, 3));
        game.Do(() =>
        {
            Scenes.OnSequenceFinished.Add(() => ended++);
            Scenes.PerformDeathSequence(Enemy(1), doFadeOut: true);
        });
        Assert.False(enemy.OnRoarStarted.IsHeard);
        game.Run(7.9f);
        Assert.Equal(0, ended);
        game.Run(0.3f);
        Assert.Equal(1, ended);

        game.Run(2.2f);
        Assert.Equal((1, true, ViewNames.Follow), game.Do(() => (ended, Rider.joyPawn.CanMove, MainSceneUIManager.Instance!.CurrentViewName)));
    }

    [Fact]
    public void The_player_does_not_hide_what_he_is_shown()
    {
        game.Run(1);
        var thing = game.Do(() => new SceneObject("Thing") { Position = Stroll.OnGround(Rider.Object.Position + 20 * (Camera.Main!.Object.Forward with { Y = 0 }).Normalised()) });
        game.Do(() => Scenes.PerformLookAtSequence(thing, Rider));
        game.Run(1.5f);
        var (him, shown) = game.Do(() => (Camera.Main!.ToViewport(Rider.trackingPoints.Get(Point.Head).Position), Camera.Main.ToViewport(thing.Position)));
        Assert.InRange(shown.Y, 0.3f, 0.7f);
        Assert.False(him is { X: > 0.3f and < 0.7f, Y: > 0.3f, Z: > 0 }, $"he stands before it at {him}");
    }

    [Fact]
    public void Nobody_stands_in_the_jaws_that_roar_at_him()
    {
        game.Run(1);
        var enemy = game.Do(static () => Enemy(9));
        game.Run(0.5f);
        game.Do(() =>
        {
            enemy.AI!.CanAttack = false;
            enemy.Object.Position = Rider.Object.Position + Vector3.UnitX;
            Scenes.PerformSpottedSequence(enemy, Rider);
        });
        game.Run(2.5f);
        Assert.True(game.Do(static () => Scenes.CutscenePlaying));
        Assert.True(game.Do(() => Footprint.Of(Rider.Object).ReachFrom(enemy.Object.Position) > Footprint.Of(enemy.Object).Snout));
    }

    [Fact]
    public void A_dinosaur_far_away_is_shown_from_near_without_trees_before_it_and_then_he_sees_himself_at_once()
    {
        game.Run(1);
        var far = game.Do(() =>
        {
            var enemy = Enemy(9);
            enemy.DisableDinoAI();
            enemy.Object.Position = Stroll.OnGround(Rider.Object.Position + 50 * (Camera.Main!.Object.Forward with { Y = 0 }).Normalised());
            return enemy;
        });
        game.Do(() => Scenes.PerformLookAtSequence(far.Object, Rider));
        game.Frames(3); // a flight there would lead through trees
        SeesItNear();
        game.Run(1.5f);
        SeesItNear();
        game.Do(() => Assert.Same(far.headJoint, Camera.Main!.alsoKeepsInSight));
        Assert.True(game.Player.RunUntil(() => !Scenes.CutscenePlaying, 3));
        game.Frames(2);
        Assert.InRange(game.Do(() => Vector3.Distance(Camera.Main!.Object.Position, Rider.Object.Position)), 0, 10);

        void SeesItNear() => Assert.InRange(game.Do(() => Vector3.Distance(Camera.Main!.Object.Position, far.Object.Position)), 5, 30);
    }

    [Fact]
    public void The_mount_leaves_the_middle_of_the_picture_to_what_its_rider_is_shown()
    {
        game.Run(1);
        game.Do(static () => Keeping.Give("TriceratopsA").Ride());
        game.Run(3);
        game.Do(() =>
        {
            PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Before the bridge") { Position = Stroll.OnGround(new(282.4f, 0, -43.3f)), Rotation = Turn.Yaw(80) });
            Scenes.PerformLookAtSequence(Objects.Named("Places/East bridge/Boards")!, Rider);
        });
        game.Run(1.5f);
        game.Do(() =>
        {
            var ground = Footprint.Of(Rider.MountedDino!.Object);
            for (float along = -1; along <= 1; along += 0.5f)
                for (float aside = -1; aside <= 1; aside++)
                {
                    var skin = ground.Middle + along * ground.Spine + aside * ground.Radius * Camera.Main!.Object.Right;
                    var seen = Camera.Main.ToViewport(skin with { Y = Rider.MountedDino.Object.Position.Y + 1.5f });
                    Assert.False(seen is { X: > 0.3f and < 0.7f, Y: > 0.2f and < 0.8f, Z: > 0 }, $"It stands at {seen}");
                }
        });
    }

    [Fact]
    public void An_animal_beside_him_is_not_in_the_way_of_who_roars_at_him()
    {
        game.Do(static () => PlayerSpawner.instance!.MovePlayerToPosition(new("Meadow") { Position = Stroll.OnGround(new(-145, 0, 126)), Rotation = Turn.Yaw(30) }));
        game.Run(1);
        var (giant, enemy) = game.Do(static () => (Put(CharacterDataList.DinosaurIDs.BrontosaurusA, -3, 3, 120), Put(CharacterDataList.DinosaurIDs.Trex, 6, 9, 215)));
        game.Frames(2);
        game.Do(giant.DisableDinoAI);
        game.Run(1);
        game.Do(() => Scenes.PerformSpottedSequence(enemy, Rider));
        foreach (float seconds in new[] { 0.9f, 1.1f }) // behind the player, and before the one who roars
        {
            game.Run(seconds);
            game.Do(() =>
            {
                Vector3 eye = Camera.Main!.Object.Position, way = enemy.headJoint!.Position - eye;
                Assert.False(!Dither.IsSeenThrough(giant.dinoMeshRenderer!) && Skin.DistanceTo(giant.dinoMeshRenderer!, new(eye, way.Normalised()), margin: 0) < way.Length());
            });
        }

        static Dino Put(CharacterDataList.DinosaurIDs species, float east, float north, float turned) => DinoSpawner.SpawnAIDino(Keeping.Wild(species, level: 30), null,
            Stroll.OnGround(Rider.Object.Position + new Vector3(east, 0, north)), Turn.Yaw(turned), worldPositionStays: true, isOwnedByPlayer: false);
    }

    [Theory]
    [InlineData("VelociraptorA", 210), InlineData("VelociraptorA", 255), InlineData("Trex", 255)]
    public void Who_touches_the_mount_does_not_roar_behind_it(string kind, float yaw)
    {
        game.Do(static () => PlayerSpawner.instance!.MovePlayerToPosition(new("Meadow") { Position = Stroll.OnGround(new(-20, 0, -340)), Rotation = Turn.Yaw(30) }));
        game.Do(static () => Keeping.Give("TriceratopsA").Ride());
        game.Run(1);
        var enemy = game.Do(() =>
        {
            var mount = Rider.MountedDino!.Object;
            var way = Vector3.Transform(Vector3.UnitZ, Turn.Yaw(yaw));
            var made = DinoSpawner.SpawnAIDino(Keeping.Wild(kind, level: 9), null, mount.Position, Turn.Look(-way), worldPositionStays: true, isOwnedByPlayer: false);
            for (float far = 2; Footprint.Of(mount).GapTo(Footprint.Of(made.Object), out _) < 0.4f; far += 0.25f)
                made.Object.Position = Stroll.OnGround(mount.Position + way * far);
            made.AI!.CanAttack = false;
            Scenes.PerformSpottedSequence(made, Rider);
            return made;
        });
        game.Run(2.2f);
        game.Do(() =>
        {
            Vector3 eye = Camera.Main!.Object.Position, look = enemy.foodNode!.Position - eye;
            Assert.False(Skin.DistanceTo(Rider.MountedDino!.dinoMeshRenderer!, new(eye, look.Normalised()), margin: 0) < look.Length());
        });
    }

    /// <summary>The attacker stands close beside the mount, turned so far from where the camera looks.</summary>
    [Theory]
    [InlineData(-145, 126, "VelociraptorA", 120)] // on a meadow
    [InlineData(282, -43, "TriceratopsA", 45), InlineData(282, -43, "TriceratopsA", 247)] // on a bank
    [InlineData(469.6f, 139.8f, "VelociraptorA", 300)] // below a cliff
    public void An_attacker_with_a_low_head_is_seen_and_not_the_grass_below_the_camera(float x, float z, string mount, float aside)
    {
        const float heading = 30, steepest = -0.8f, secondsToTurn = 0.5f;

        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("There") { Position = Stroll.OnGround(new(x, 0, z)), Rotation = Turn.Yaw(heading) }));
        game.Run(0.3f);
        game.Do(() => Keeping.Saddle(mount, level: 3));
        game.Run(2);
        var enemy = game.Do(() =>
        {
            var body = Rider.MountedDino!.Object;
            var way = Vector3.Transform((Camera.Main!.Object.Forward with { Y = 0 }).Normalised(), Turn.Yaw(aside));
            var made = DinoSpawner.SpawnAIDino(Keeping.Wild("AnkylosaurusA", level: 9), null, body.Position, Turn.Look(-way), worldPositionStays: true, isOwnedByPlayer: false);
            for (float far = 1; Footprint.Of(body).GapTo(Footprint.Of(made.Object), out _) < 0.3f; far += 0.25f)
                made.Object.Position = Stroll.OnGround(body.Position + way * far);
            made.AI!.CanAttack = false;
            return made;
        });
        game.Frames(2);
        game.Do(() => Scenes.PerformSpottedSequence(enemy, Rider));
        for (float passed = 0; passed < 2.2f; passed += 0.1f)
        {
            game.Run(0.1f);
            var (look, seen) = game.Do(() => (Camera.Main!.Object.Forward, Camera.Main.ToViewport(enemy.headJoint!.Position)));
            Assert.True(look.Y > steepest, $"After {passed} s it looks down: {look}");
            Assert.True(passed < secondsToTurn || seen is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 }, $"After {passed} s he is at {seen}");
        }
    }

    [Fact]
    public void His_waiting_mount_is_not_in_the_way_of_who_roars_at_him()
    {
        game.Do(static () => Keeping.Give("TriceratopsA").Ride());
        game.Run(1);
        game.Do(static () => Rider.Dismount());
        game.Run(3);
        var (own, enemy) = game.Do(static () => (Rider.lastMountedDino!, Enemy(9)));
        game.Do(() =>
        {
            enemy.AI!.CanAttack = false;
            Scenes.PerformSpottedSequence(enemy, Rider);
        });
        for (int frame = 0; frame < 2 * Time.FramesPerSecond; frame++)
        {
            game.Do(() => own.Object.Position = Stroll.OnGround(Vector3.Lerp(Camera.Main!.Object.Position, enemy.Object.Position, 0.3f)));
            game.Frames(1);
        }
        Assert.True(game.Do(() => Scenes.CutscenePlaying && Dither.IsSeenThrough(own.dinoMeshRenderer!)));
        game.Do(() => own.Object.Position = Stroll.OnGround(Rider.Object.Position + Rider.Object.Right * 12));
        Assert.True(game.Player.RunUntil(static () => !Scenes.CutscenePlaying, 12));
        game.Run(1);
        Assert.False(game.Do(() => Dither.IsSeenThrough(own.dinoMeshRenderer!)));
    }

    [Theory]
    [InlineData("BrontosaurusA"), InlineData("Trex"), InlineData("StegosaurusA")]
    public void From_above_the_fallen_are_seen_whole(string kind)
    {
        const float secondsToSeeFromAbove = 4.2f;

        game.Run(1);
        var own = game.Do(() =>
        {
            var mount = DinoSpawner.SpawnOnline(new PlayerDino(Keeping.Wild(kind, 30)), Rider, Rider.Object.Position, Rider.riderAnim.Object.Rotation);
            mount.battleEntity!.OnDead(null);
            GameManager.Instance!.cutsceneSequenceManager.PerformDeathSequence(mount, doFadeOut: false);
            return mount;
        });
        game.Run(secondsToSeeFromAbove);
        game.Do(() => Assert.All([own.headJoint!, own.Object.Get<EntityRigTracking>()!.Get(Point.TailTip), own.Object], static part =>
            Assert.True(Camera.Main!.ToViewport(part.Position) is { X: > 0.02f and < 0.98f, Y: > 0.08f and < 0.92f, Z: > 4 }, $"{part.Name} is at {Camera.Main.ToViewport(part.Position)}")));
    }

    [Fact]
    public void The_dead_stay_in_the_picture_until_it_is_dark()
    {
        game.Run(1);
        var dead = game.Do(() => Enemy(1));
        game.Frames(2);
        game.Do(() =>
        {
            dead.AI!.DisableDinoAI();
            dead.battleEntity!.OnDead(null);
        });
        game.Do(() => Scenes.PerformDeathSequence(dead, doFadeOut: true));
        for (float passed = 0; passed < 6; passed += 0.25f)
        {
            game.Run(0.25f);
            if (passed < 1) continue; // on its way to him
            var seen = game.Do(() => Camera.Main!.ToViewport(dead.headJoint!.Position));
            Assert.True(seen is { X: > 0.2f and < 0.8f, Y: > 0.2f and < 0.8f, Z: > 1.5f }, $"After {passed} s it is at {seen}");
        }
    }

    [Theory]
    [InlineData(446.5f, -427.5f, 321), InlineData(-468, -365, 65), InlineData(470, 140, 157)]
    public void Who_falls_beside_a_cliff_is_not_shown_from_its_top(float x, float z, float heading)
    {
        const float highest = 9, secondsBeside = 3;

        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("Wall") { Position = Stroll.OnGround(new(x, 0, z)), Rotation = Turn.Yaw(heading) }));
        game.Run(0.3f);
        var dead = game.Do(static () => Keeping.Saddle("TriceratopsA", level: 3));
        game.Run(3);
        game.Do(() => Scenes.PerformDeathSequence(dead, doFadeOut: true));
        for (float passed = 0; passed < secondsBeside; passed += 0.1f)
        {
            game.Run(0.1f);
            var (eye, body) = game.Do(() => (Camera.Main!.Object.Position, dead.Object.Position + Vector3.UnitY));
            Assert.InRange(eye.Y - body.Y, -highest, highest);
            Assert.False(game.Do(() => Physics.Ray(eye, (body - eye).Normalised(), out _, Vector3.Distance(eye, body) - 1, LayerMask.Of("Terrain"), TriggerRule.Ignore)), $"After {passed} s the cliff hides him");
        }
    }

    [Theory]
    [InlineData(null)]
    [InlineData("TriceratopsA")]
    public void Who_has_beaten_him_and_stands_over_him_does_not_hide_him(string? mount)
    {
        const float vanished = 2.7f; // nearer to the camera than that there is nothing left of an animal

        if (mount is not null) game.Do(() => Keeping.Saddle(mount, level: 3));
        game.Do(static () => PlayerSpawner.instance!.MovePlayerToPosition(new("Meadow") { Position = Stroll.OnGround(new(-145, 0, 126)) }));
        game.Run(2);
        var fallen = game.Do(static () => Rider.CurrentBattleEntity);
        var giant = game.Do(() =>
        {
            var wild = Keeping.Wild(CharacterDataList.DinosaurIDs.BrontosaurusA, level: 30);
            var place = Stroll.OnGround((fallen.Dino?.headJoint ?? fallen.Object).Position + new Vector3(-4, 0, -2));
            return DinoSpawner.SpawnAIDino(wild, null, place, Turn.Yaw(60), worldPositionStays: true, isOwnedByPlayer: false);
        });
        game.Frames(2);
        game.Do(giant.DisableDinoAI);
        game.Do(() => fallen.ApplyDamage(giant.battleEntity!, 1e6f)); // at once: on foot he would make room for it
        int covered = 0;
        for (float passed = 0; passed < 6; passed += 0.25f)
        {
            game.Run(0.25f);
            if (passed < 1) continue; // on its way to him
            game.Do(() =>
            {
                var eye = Camera.Main!.Object.Position;
                var way = (fallen.Dino?.headJoint ?? fallen.Object).Position - eye;
                Ray ray = new(eye, way.Normalised());
                if (Skin.DistanceTo(giant.dinoMeshRenderer!, ray, margin: 0) is not { } distance || distance > way.Length()) return;

                covered++;
                Assert.True(distance < vanished || Dither.IsSeenThrough(giant.Object.Get<Collider>()!, ray), $"After {passed} s, {distance} before the camera");
            });
        }
        Assert.NotEqual(0, covered);
    }

    [Fact]
    public void Of_a_raptor_over_a_fallen_player_no_claws_are_left_when_the_camera_looks_down()
    {
        game.Run(1);
        var raptor = game.Do(static () => DinoSpawner.SpawnAIDino(Keeping.Wild(CharacterDataList.DinosaurIDs.VelociraptorB, level: 9), null,
            Stroll.OnGround(Rider.Object.Position + Vector3.UnitX), Turn.Yaw(270), worldPositionStays: true, isOwnedByPlayer: false));
        game.Frames(2);
        game.Do(raptor.DisableDinoAI);
        game.Do(() => Rider.CurrentBattleEntity.ApplyDamage(raptor.battleEntity!, 1e6f));
        Assert.True(game.Player.RunUntil(static () => Camera.Main!.Object.Forward.Y < -0.95f, 9));
        game.Run(0.5f);
        Assert.Equal((1, 0), game.Do(() => (raptor.dinoMeshRenderer!.OwnMaterials[0].Float("_DitherAmount"), raptor.dinoMeshRenderer.OwnMaterials[0].Float("_DitherInWay"))));
    }

    /// <summary>He falls between the player and the side from which the film shows him.</summary>
    [Fact]
    public void The_view_of_a_defeat_turns_calmly_and_begins_and_ends_softly()
    {
        const float fastestTurn = 4, hardestPush = 0.5f; // degrees in a step, and how much more or less than in the step before
        game.Run(1);
        var dead = game.Do(() => Enemy(1));
        game.Frames(2);
        game.Do(() => dead.battleEntity!.OnDead(null));
        game.Run(2);
        game.Do(() => Scenes.PerformDeathSequence(dead, doFadeOut: true));
        game.Frames(1);
        var (before, turnBefore) = (View(), 0f);
        for (int step = 0; step < 6 * Time.FramesPerSecond; step++)
        {
            game.Frames(1);
            var now = View();
            float turn = 2 * MathF.Acos(Math.Min(1, MathF.Abs(Quaternion.Dot(before, now)))) * 180 / MathF.PI;
            Assert.True(turn < fastestTurn && MathF.Abs(turn - turnBefore) < hardestPush, $"Step {step} turns by {turn}°, and the one before by {turnBefore}°");
            (before, turnBefore) = (now, turn);
        }

        Quaternion View() => game.Do(static () => Camera.Main!.Object.Rotation);
    }

    [Fact]
    public void A_film_of_the_story_is_not_broken_off_by_a_short_one_nor_hidden_by_the_mount()
    {
        game.Run(1);
        int ended = 0;
        var film = game.Do(() =>
        {
            Scenes.OnSequenceFinished.Add(() => ended++);
            Scenes.PerformLookAtSequence(Objects.Named("Quests/Hatchery")!, Rider);
            var place = Objects.Named("Quests/Knocking egg")!;
            var mount = DinoSpawner.SpawnOnline(new PlayerDino(Blueprint(1)), Rider, place.Position, place.Rotation);
            Rider.MountInstant(mount);
            var film = place.GetBelow<TimelineCutscene>(alsoInactive: true)!;
            film.PlayCutscene();
            return film;
        });
        game.Run(3);
        Assert.Equal((1, true, ViewNames.Cutscene), game.Do(() => (ended, film.Object.IsActive, MainSceneUIManager.Instance!.CurrentViewName)));
        Assert.True(game.Do(() => Dither.IsSeenThrough(Rider.MountedDino!.dinoMeshRenderer!)));

        game.Run(2);
        Assert.Equal((false, ViewNames.Follow), game.Do(() => (film.Object.IsActive, MainSceneUIManager.Instance!.CurrentViewName)));
        Assert.False(game.Do(() => Dither.IsSeenThrough(Rider.MountedDino!.dinoMeshRenderer!)));
    }

    [Fact]
    public void A_beaten_animal_that_gets_up_before_the_camera_of_a_film_is_not_seen_until_it_is_over()
    {
        game.Run(1);
        var film = game.Do(static () => Objects.Named("Quests/Knocking egg")!.GetBelow<TimelineCutscene>(alsoInactive: true)!);
        game.Do(film.PlayCutscene);
        game.Frames(2);
        var animals = game.Do(() => new[] { 6f, 30 }.Select(away =>
        {
            var animal = Enemy(3);
            animal.DisableDinoAI();
            animal.Object.Position = Stroll.OnGround(film.virtualCamera.Object.Position + film.virtualCamera.Object.Forward * away);
            return animal;
        }).ToArray());
        game.Frames(2);
        Assert.Equal([true, false], Hidden());

        Assert.True(game.Player.RunUntil(() => !film.Object.IsActive, 20));
        game.Frames(2);
        Assert.Equal([false, false], Hidden());

        bool[] Hidden() => game.Do(() => animals.Select(static animal => Dither.IsSeenThrough(animal.dinoMeshRenderer!)).ToArray());
    }

    [Fact]
    public void In_no_film_does_anybody_appear_out_of_nothing_before_the_camera()
    {
        game.Run(1);
        Assert.Empty(game.Do(static () => Objects.Named("Quests")!.GetAllBelow<ActivationTrack>(alsoInactive: true)
            .SelectMany(static track => track.clips.Where(clip => PopsUp(track, clip.start)).Select(clip => $"{track.Object.Parent!.Name}: {track.target!.Name} at {clip.start}")).ToArray()));

        static bool PopsUp(ActivationTrack track, float start)
        {
            const float halfWidth = 0.8f; // of a wide picture, as a share of its height, in degrees

            if (track.Object.Get<ShotTrack>()?.clips.FindLast(shot => shot.start <= start) is not { } shot || shot.start == start) return false;

            var stage = shot.around.Alive()?.ToWorld ?? Matrix4x4.Identity;
            float share = (start - shot.start) / shot.seconds;
            var eye = Vector3.Transform(Vector3.Lerp(shot.from, shot.to, share), stage);
            var ahead = Vector3.Transform(Vector3.Lerp(shot.seen, shot.seenAtEnd ?? shot.seen, share), stage) - eye;
            return track.target.Alive() is { } target && target.GetAllBelow<Component>(alsoInactive: true)
                .Any(body => body is NPC or Extra or HeroExtra && Numbers.Angle(ahead.x0z(), (body.Object.Position - eye).x0z()) < shot.fieldOfView * halfWidth);
        }
    }

    [Fact]
    public void Who_sleeps_in_a_film_lies_from_its_first_picture_on()
    {
        game.Run(1);
        var sleeper = game.Do(static () =>
        {
            var film = Objects.Named("Quests/Herd goes")!.GetBelow<TimelineCutscene>(alsoInactive: true)!;
            film.PlayCutscene();
            return film.Object.Find("Asleep/1")!.GetBelow<SkinnedRenderer>()!;
        });
        game.Frames(2);
        float atFirst = Height();
        game.Run(1);
        Assert.Equal(Height(), atFirst, 0.3f);

        float Height() => game.Do(() => sleeper.Bounds.Max.Y);
    }

    [Fact]
    public void A_mount_that_a_film_hides_stays_hidden_though_the_view_brings_it_back_after_a_talk()
    {
        game.Do(static () => Keeping.Give("Trex").Ride());
        game.Run(1);
        game.Do(static () => Rider.Dismount());
        game.Run(3);
        game.Do(static () => DialogueManager.Instance!.PlayOrQueueConversation(new()
        {
            dialogueLines = [new() { speaker = Assets.Load<Character>("story/people/Mara")!, text = "It is large, and it is yours." }],
        }, canSkip: true));
        game.Run(3);
        var (film, own) = game.Do(static () => (Objects.Named("Quests/Knocking egg")!.GetBelow<TimelineCutscene>(alsoInactive: true)!, Rider.lastMountedDino!));
        Assert.True(game.Do(() => Dither.IsSeenThrough(own.dinoMeshRenderer!)));

        game.Do(() =>
        {
            DialogueManager.Instance!.StopConversationInstant();
            film.PlayCutscene();
        });
        for (int frame = 0; frame < Time.FramesPerSecond; frame++)
        {
            game.Do(() => own.Object.Position = film.virtualCamera.Object.Position);
            game.Frames(1);
        }
        Assert.True(game.Do(() => Dither.IsSeenThrough(own.dinoMeshRenderer!)));
    }

    [Fact]
    public void A_film_that_begins_while_he_climbs_does_not_show_his_mount()
    {
        game.Do(static () => Keeping.Give("Trex").Ride());
        game.Run(1);
        game.Do(static () => Rider.Dismount());
        game.Run(0.2f);
        var own = game.Do(static () => Rider.MountedDino!);
        game.Do(static () => Objects.Named("Quests/Knocking egg")!.GetBelow<TimelineCutscene>(alsoInactive: true)!.PlayCutscene());
        game.Frames(3);
        Assert.True(game.Do(() => Rider.isInTransition && Dither.IsSeenThrough(own.dinoMeshRenderer!)));
    }

    [Fact]
    public void Who_was_in_the_way_of_a_film_is_seen_in_the_next_one()
    {
        game.Run(1);
        var (far, near) = game.Do(static () => (Enemy(9), Enemy(9)));
        game.Frames(2);
        game.Do(() =>
        {
            far.DisableDinoAI();
            near.DisableDinoAI();
            Scenes.PerformLookAtSequence(far.Object, Rider);
        });
        bool IsGone() => Dither.IsSeenThrough(near.dinoMeshRenderer!);
        Assert.True(game.Player.RunUntil(() =>
        {
            near.Object.Position = Stroll.OnGround(Vector3.Lerp(Camera.Main!.Object.Position, far.Object.Position, 0.4f));
            return IsGone();
        }, 2));

        game.Do(() => Scenes.OnSequenceFinished.Add(Next));
        Assert.True(game.Player.RunUntil(() => Scenes.Shown?.GetAbove<Dino>() == near, 5));
        game.Run(0.3f);
        Assert.False(game.Do(IsGone));

        void Next()
        {
            Scenes.OnSequenceFinished.Remove(Next);
            Scenes.PerformLookAtSequence(near.Object, Rider);
        }
    }

    /// <summary>He stands close behind it when he has healed it.</summary>
    [Fact]
    public void Of_a_long_neck_more_is_seen_than_the_back_of_it()
    {
        const float behind = 45;

        game.Run(1);
        game.Do(() => Keeping.Saddle("TriceratopsA", level: 5, evolution: 2));
        game.Run(1);
        List<string> faults = [];
        for (int angle = 0; angle < 360; angle += 45)
        {
            var patient = game.Do(() =>
            {
                var dino = DinoSpawner.SpawnAIDino(Keeping.Wild("BrontosaurusA", 3), null, Rider.Object.Position + Rider.Object.Forward * 7, Turn.Yaw(angle),
                    worldPositionStays: true, isOwnedByPlayer: false);
                dino.DisableDinoAI();
                return dino;
            });
            game.Run(0.5f);
            game.Do(() => Scenes.PerformLookAtSequence(patient.Object, Rider));
            game.Run(1.5f);
            game.Do(() =>
            {
                var (eye, head) = (Camera.Main!, patient.headJoint!.Position);
                bool isBehind = Numbers.Angle(eye.Object.Forward with { Y = 0 }, (head - patient.Object.Position) with { Y = 0 }) < behind;
                if (isBehind && eye.ToViewport(patient.Object.Position).Y < 0) faults.Add($"from {angle}");
            });
            game.Run(2);
            game.Do(() => patient.Dismiss());
        }
        Assert.True(faults.Count == 0, string.Join(", ", faults));
    }

    /// <summary>From all sides: with a long neck, much of it may be behind him, his mount or the edge of the picture.</summary>
    [Theory]
    [InlineData(null), InlineData("TriceratopsA"), InlineData(null, 600, 1000)]
    public void Whom_he_has_healed_is_seen_whole_and_while_he_speaks_of_it(string? mount, int width = 1280, int height = 720)
    {
        const float bar = 0.09f, modelAside = 120; // who has walked there faces another way than where he set out

        game.Do(() => Screen.Resize(width, height));
        game.Do(static () => PlayerSpawner.instance!.MovePlayerToPosition(new("Meadow") { Position = Stroll.OnGround(new(-145, 0, 126)), Rotation = Turn.Yaw(30) }));
        game.Run(1);
        if (mount is not null) game.Do(() => Keeping.Saddle(mount, level: 5, evolution: 2));
        game.Run(1);
        List<string> faults = [];
        for (int angle = 0; angle < 360; angle += 60)
        {
            var patient = game.Do(() =>
            {
                var dino = DinoSpawner.SpawnDisplayDino(Keeping.Wild("BrontosaurusA", 3), null, Stroll.OnGround(Rider.Object.Position + Rider.Object.Forward * 7), Turn.Yaw(angle));
                dino.Object.LocalScale *= 0.5f;
                if (mount is null) Rider.riderAnim.Object.LocalRotation = Turn.Yaw(modelAside);
                return dino;
            });
            game.Run(0.5f);
            game.Do(() => Scenes.PerformLookAtSequence(patient.Object, Rider));
            game.Run(1.5f);
            Look("in the film", bar, leastSeen: 0.8f);
            Assert.True(game.Player.RunUntil(static () => !Scenes.CutscenePlaying, 3));
            game.Run(1.5f);
            Look("after it", 0, leastSeen: 0.5f);
            game.Do(() => patient.Dismiss());

            void Look(string when, float edge, float leastSeen) => game.Do(() =>
            {
                var body = patient.Object.Get<EntityRigTracking>()!;
                float seen = (float)Enum.GetValues<Point>().Select(point => body.Get(point).Alive()).OfType<SceneObject>()
                    .Average(part => Camera.Main!.ToViewport(part.Position) is { X: > 0 and < 1, Z: > 0 } at && at.Y > edge && at.Y < 1 - edge ? 1 : 0);
                if (seen < leastSeen) faults.Add($"{seen:0.00} of it {when}, turned by {angle}");
            });
        }
        Assert.True(faults.Count == 0, string.Join(", ", faults));
    }

    [Fact]
    public void A_defeat_that_was_cut_short_does_not_lift_the_camera_of_the_next_film()
    {
        game.Run(1);
        var enemy = game.Do(static () => Enemy(9));
        game.Frames(2);
        game.Do(() => Scenes.PerformDeathSequence(enemy, doFadeOut: true));
        game.Run(4.5f); // it rises above him
        game.Do(() =>
        {
            Scenes.CutShort();
            Scenes.PerformLookAtSequence(enemy.Object, Rider);
        });
        game.Run(1.5f);
        Assert.InRange(game.Do(() => Vector3.Distance(Camera.Main!.Object.Position, enemy.Object.Position)), 0, 15);
    }

    static DinoBlueprint Blueprint(int level) => DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>("species/TriceratopsA")!, level, 1, -1, false);

    static Dino Enemy(int level) =>
        DinoSpawner.SpawnAIDino(Blueprint(level), null, Rider.Object.Position + Vector3.UnitZ * 12, Quaternion.Identity, worldPositionStays: true,
        isOwnedByPlayer: false);

    /// <summary>A lesson may hold the world still, before a film or in the middle of it.</summary>
    [Theory]
    [InlineData(0), InlineData(1)]
    public void A_film_goes_on_while_a_lesson_holds_the_time_and_the_lesson_after_it(float seconds)
    {
        game.Run(1);
        var lesson = new object();
        if (seconds == 0) game.Do(() => TimeScaleUtility.Pause(lesson));
        game.Do(static () => Scenes.PerformBattleStartSequence(Enemy(9), Rider));
        game.Run(seconds);
        game.Do(() => TimeScaleUtility.Pause(lesson));
        Assert.True(game.Player.RunUntil(static () => Scenes.CutscenePlaying, 1));
        Assert.True(game.Player.RunUntil(static () => !Scenes.CutscenePlaying, 10));
        game.Frames(2);
        Assert.Equal(0, game.Do(static () => Time.Scale));

        game.Do(() => TimeScaleUtility.Resume(lesson));
        Assert.Equal(1, game.Do(static () => Time.Scale));
    }
}
