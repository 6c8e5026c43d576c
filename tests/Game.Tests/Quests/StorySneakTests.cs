using static PexloGames.Tests.StorySteps;

namespace PexloGames.Tests;

/// <summary>Who sneaks past the guards of the story, and who is seen.</summary>
public class StorySneakTests
{
    [Fact]
    public void Who_is_seen_while_he_sneaks_begins_again_sneaking_and_who_is_not_gets_through()
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Sneak past the raptors");
        var section = game.Do(() => Objects.Named("Raptors in the grass")!.Get<SneakSection>()!);
        var raptors = game.Do(() => Placed);
        game.Run(8);
        float sight = game.Do(() => raptors[0].Get<AngleBasedDetection>()!.detectionRangeSqrd);
        game.Do(() => section.SneakFailed(raptors[0].Get<Dino>()!));
        Assert.False(game.Player.RunUntil(() => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 3)); // he has not begun
        Put(game, section.startPos!.Object);
        game.Run(0.5f);
        Assert.True(section.CurrentlySneaking);
        game.Do(() => PenManager.Instance!.AddToPen(raptors[1].Get<Dino>()!)); // he has tamed one on his way

        game.Do(() => raptors[0].Get<DinoAI>()!.StartMonitoring(Game.LocalRider!));
        Put(game, section.endPos.Object); // he does not get away with it
        Assert.True(game.Player.RunUntil(() => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 8));
        Assert.True(game.Player.RunUntil(() => !GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 15));
        game.Run(0.2f);
        Assert.InRange(game.Do(() => Vector3.Distance(Game.LocalRider!.Object.Position, section.startPos!.Object.Position)), 0, 2);
        Assert.Equal((MovementStyle.SNEAKING, true), game.Do(() => (Game.LocalRider!.joyPawn.JoyMovementStyle, Game.LocalRider.joyPawn.OnFlyingAltitudeChanged.IsHeard))); // nor can he fly past them now
        game.Do(static () => Game.LocalRider!.joyPawn.JoyMovementStyle = MovementStyle.RUNNING); // he presses the key, as he was told before
        Assert.True(game.Player.RunUntil(() => game.Told.StartsWith("Now you're standing"), 1));
        game.Do(static () => Game.LocalRider!.joyPawn.JoyMovementStyle = MovementStyle.SNEAKING);
        Assert.False(raptors[0].IsAlive);
        Assert.Same(raptors[1], game.Do(() => Assert.Single(PenManager.Instance!.pen!.Dinos).Object));
        game.Do(() => Assert.Contains(raptors[1].Get<Dino>()!.characterData, CharacterDataContainer.allDinosList)); // or the index doesn't know it, and it is worth nothing
        Assert.Equal(2, game.Do(() => Placed.Count));
        Assert.InRange(game.Do(() => Placed[0].Get<AngleBasedDetection>()!.detectionRangeSqrd), sight / 2, sight - 1); // or who goes the same way is seen for ever

        Put(game, section.halfWay!.Object);
        game.Run(0.5f);
        game.Do(static () => TamingStateMachine.instance!.StartTamingProccess(Placed[0].Get<Dino>()!));
        game.Run(1);
        Assert.Null(game.Do(static () => UIFramework.Instance!.CurrentInfo)); // he has to stand now
        game.Do(static () =>
        {
            TamingStateMachine.instance!.capturePercent = 0.1f;
            TamingStateMachine.instance.GoToState(TamingStateName.Fail); // it notices him, and nobody stands and roars for ever
        });
        Assert.True(game.Player.RunUntil(() => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 8));
        Assert.True(game.Player.RunUntil(() => !GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 15));
        Assert.False(game.Player.RunUntil(() => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 20)); // nobody sees him there
        Assert.InRange(game.Do(() => Vector3.Distance(Game.LocalRider!.Object.Position, section.halfWay.Object.Position)), 0, 2);

        var guards = game.Do(static () => Placed.ToArray());
        game.Do(() =>
        {
            guards[0].Get<DinoAI>()!.StartMonitoring(Game.LocalRider!);
            guards[0].Get<BattleEntity>()!.ApplyDamage(null, 1e6f); // before it could show him
        });
        game.Run(1);
        Assert.Equal((true, true), game.Do(() => (guards[1].IsAlive, Game.LocalRider!.joyPawn.CanMove))); // nobody begins again

        Put(game, section.endPos.Object);
        game.Run(0.5f);
        Assert.Equal(("Find the old compass", MovementStyle.RUNNING), game.Do(() => (Quest.AssetName, Game.LocalRider!.joyPawn.JoyMovementStyle)));
    }

    [Fact]
    public void Who_is_put_back_to_the_start_does_not_stand_in_the_mount_that_he_has_left_there()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Sneak past the raptors");
        var section = game.Do(static () => Objects.Named("Raptors in the grass")!.Get<SneakSection>()!);
        Ride(game, "TriceratopsA");
        Put(game, section.startPos.Object);
        game.Run(0.5f);
        var mount = game.Do(() =>
        {
            var left = Game.CurrentMountedDino!;
            Game.LocalRider!.DismountInstant();
            left.Object.Position = section.startPos.Object.Position;
            section.MovePlayerBackTofirstStartPosition();
            return left;
        });
        Assert.InRange(game.Do(() => Footprint.Of(mount.Object).DistanceTo(Game.LocalRider!.Object.Position)), 0.3f, 8);
    }

    /// <summary>Or he would stand on foot among those who hunt him, and in the saddle when he hears that it is at home.</summary>
    [Theory]
    [InlineData("gets away"), InlineData("hears why"), InlineData("is called to a match"), InlineData("falls")]
    public void Who_is_hunted_to_the_raptors_keeps_his_mount_until_he(string deed)
    {
        using var game = GameHost.InBase();
        GoTo(game, "Ride to the tall grass");
        HearOut(game);
        Ride(game, deed == "hears why" ? "PteranodonA" : "TriceratopsA");
        if (deed == "hears why") game.Player.Hold(Key.Shift, 1);
        var (mount, hunter) = game.Do(static () => (Game.CurrentMountedDino!, new SceneObject("Hunter")));
        game.Do(() => mount.battleEntity!.AddTargetter(hunter));
        Finish(game);
        game.Run(1);
        Assert.Equal(mount, game.Do(static () => Game.CurrentMountedDino));

        if (deed == "is called to a match")
        {
            game.Travel(SceneNames.JUNGLE_SCENE, RoomType.Survival);
            game.Run(1);
            Assert.Equal(mount, game.Do(static () => Game.CurrentMountedDino));
            game.Travel(SceneNames.BASE_SCENE);
        }
        if (deed == "falls")
        {
            game.Do(() => mount.battleEntity!.ApplyDamage(mount.battleEntity, 1e6f));
            game.Do(() => Objects.Destroy(hunter));
            game.Run(2);
            Assert.True(mount.IsAlive); // the film shows it
            Assert.True(game.Player.RunUntil(static () => !GameManager.Instance!.IsPlayerBeaten, 20));
        }
        if (deed == "hears why") Assert.True(game.Player.RunUntil(static () => !IsFilmShown, 8));
        game.Do(() => Objects.Destroy(hunter));
        game.Run(deed == "hears why" ? 0.2f : 1);
        if (deed == "hears why") // he is still in the air
        {
            Assert.Equal(mount, game.Do(static () => Game.CurrentMountedDino));
            Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 5));
            game.Run(0.2f);
        }
        Assert.Null(game.Do(static () => Game.CurrentOutOfHabitatDino.Alive()));
    }

    [Fact]
    public void Who_is_beaten_while_he_sneaks_has_to_begin_again()
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Sneak past the raptors");
        HearOut(game);
        var section = game.Do(static () => Objects.Named("Raptors in the grass")!.Get<SneakSection>()!);
        Put(game, section.startPos!.Object);
        game.Run(0.5f);
        game.Do(static () => Game.LocalRider!.joyPawn.JoyMovementStyle = MovementStyle.SNEAKING);
        game.Run(6); // until nothing is written any more
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.ApplyDamage(Game.LocalRider.CurrentBattleEntity, 1e6f));
        game.Run(1);
        Assert.Null(game.Do(static () => UIFramework.Instance!.CurrentInfo)); // nobody blames him for lying there
        Assert.True(game.Player.RunUntil(static () => !GameManager.Instance!.IsPlayerBeaten, 20));
        Assert.Same(section.startPos, Assert.Single(game.Do(section.GetCurrentDestination)));
    }

    /// <summary>They turn to him, or the film already shows it.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Who_is_beaten_by_those_who_saw_him_is_carried_home_as_he_reads(bool isFilmShown)
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Sneak past the raptors");
        HearOut(game);
        var section = game.Do(static () => Objects.Named("Raptors in the grass")!.Get<SneakSection>()!);
        Put(game, section.startPos!.Object);
        game.Run(0.5f);
        game.Do(() => section.SneakFailed(Placed[0].Get<Dino>()!));
        game.Run(0.2f);
        if (isFilmShown) Assert.True(game.Player.RunUntil(static () => IsFilmShown, 8));
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.ApplyDamage(Game.LocalRider.CurrentBattleEntity, 1e6f));
        game.Run(1);
        Assert.True(game.Player.RunUntil(static () => !GameManager.Instance!.IsPlayerBeaten, 20));
        Assert.Same(section.startPos, Assert.Single(game.Do(section.GetCurrentDestination)));
        Assert.InRange(game.Do(() => Vector3.Distance(Game.LocalRider!.Object.Position, section.startPos!.Object.Position)), 20, 1000);
        Assert.True(game.Do(static () => Game.LocalRider!.joyPawn.CanMove));
        Assert.False(game.Player.RunUntil(static () => IsFilmShown, 8));
        Assert.Equal(2, game.Do(static () => Placed.Count));
    }

    [Fact]
    public void Who_travels_while_they_turn_to_him_can_walk_where_he_arrives()
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Sneak past the raptors");
        HearOut(game);
        var section = game.Do(static () => Objects.Named("Raptors in the grass")!.Get<SneakSection>()!);
        Put(game, section.startPos.Object);
        game.Run(0.5f);
        game.Do(() => section.SneakFailed(Placed[0].Get<Dino>()!));
        Assert.False(game.Do(static () => Game.LocalRider!.joyPawn.CanMove));
        Travel(game, SceneNames.JUNGLE_SCENE);
        Assert.True(game.Do(static () => Game.LocalRider!.joyPawn.CanMove));
        Assert.False(game.Player.RunUntil(static () => IsFilmShown, 3));
    }

    [Fact]
    public void Who_is_beaten_by_one_that_he_wanted_to_tame_is_carried_home_too()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Tame a Velociraptor");
        HearOut(game);
        var place = game.Do(static () => new SceneObject("Before its eyes") { Position = Placed[0].Position + 6 * Placed[0].Forward });
        Put(game, place);
        bool isSeen = false;
        game.Do(() => DinoAI.PlayerSpotted.Add((_, _) => isSeen = true));
        Assert.True(game.Player.RunUntil(() => isSeen, 20));
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.ApplyDamage(Game.LocalRider.CurrentBattleEntity, 1e6f));
        game.Run(1);
        Assert.True(game.Player.RunUntil(static () => !GameManager.Instance!.IsPlayerBeaten, 20));
        Assert.False(game.Player.RunUntil(() => IsFilmShown || Vector3.Distance(Game.LocalRider!.Object.Position, place.Position) < 30, 8));
    }

    [Fact]
    public void Who_is_chased_over_the_start_is_not_told_to_sneak()
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Sneak past the raptors");
        HearOut(game);
        var start = game.Do(static () => Objects.Named("Raptors in the grass")!.Get<SneakSection>()!.startPos!.Object);
        var foe = game.Do(() => DinoSpawner.SpawnAIDino(Keeping.Wild("VelociraptorA", 1), null, start.Position + new Vector3(8, 0, 0), Quaternion.Identity,
            worldPositionStays: true, isOwnedByPlayer: false));
        game.Run(0.5f);
        game.Do(() => foe.AI!.StartAttacking(Game.LocalRider!, showCutscene: false));
        game.Run(0.5f);
        int told = game.Do(static () => UIFramework.Instance!.TimesTold);
        Put(game, start);
        game.Run(1);
        Assert.Equal((true, told), game.Do(static () => (Game.LocalRider!.IsAttacked, UIFramework.Instance!.TimesTold)));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Who_is_seen_by_one_that_attacks_and_put_back_hears_no_fight_any_more(bool isHuntedByAnother)
    {
        using var game = GameHost.InBase();
        GoTo(game, "Tame a Velociraptor");
        HearOut(game);
        var hunter = game.Do(static () => new SceneObject("Hunter"));
        if (isHuntedByAnother) game.Do(() => Game.LocalRider!.CurrentBattleEntity.AddTargetter(hunter));
        Put(game, game.Do(static () => new SceneObject("Before its eyes") { Position = Placed[0].Position + 6 * Placed[0].Forward }));
        game.Do(static () => Placed[0].Get<DinoAI>()!.StartAttacking(Game.LocalRider!, showCutscene: true));
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider!.IsFighting, 20));
        Assert.True(game.Player.RunUntil(static () => PlayerScreen.IsPlayerInWorld && !Game.LocalRider!.IsFighting, 20));
        game.Run(3);
        game.Do(() => Game.LocalRider!.CurrentBattleEntity.RemoveTarget(hunter)); // it gives up
        game.Run(3);
        Assert.Equal("home", game.Do(static () => MusicController.Instance!.GetPlayingClipName()));
    }

    /// <summary>Whoever gets off beside one that attacks is knocked out before he has thrown anything.</summary>
    [Fact]
    public void Who_rides_to_tame_one_that_attacks_is_told_to_sneak_while_it_is_far()
    {
        const float far = 22;

        using var game = GameHost.InBase();
        GoTo(game, "Tame a Velociraptor");
        HearOut(game);
        Ride(game, "TriceratopsA");
        Put(game, game.Do(static () => new SceneObject("Way") { Position = Placed[0].Position + new Vector3(far, 0, 0) }));
        var raptor = game.Do(static () => Placed[0].Get<Dino>()!);
        raptor.QuestForDino = new BattleQuest(); // he has just fought this one, and is told when he comes to the other
        game.Do(static () => Story.GoQuestAction(Quest));
        Assert.False(game.Player.RunUntil(() => game.Told.Contains("before it sees you"), 4));
        raptor.QuestForDino = game.Do(static () => Quest);
        Assert.True(game.Player.RunUntil(() => game.Told.Contains("before it sees you"), 8));
    }

    [Theory]
    [InlineData(2, -2, true)]
    [InlineData(-8, -10, false)]
    [InlineData(22, 13, true)]
    public void They_see_who_stays_in_the_open_and_nobody_in_the_high_grass(float x, float z, bool isSeen)
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Sneak past the raptors");
        HearOut(game);
        var section = game.Do(() => Objects.Named("Raptors in the grass")!.Get<SneakSection>()!);
        Put(game, section.startPos!.Object);
        game.Run(0.5f);
        game.Do(() =>
        {
            Game.LocalRider!.joyPawn.JoyMovementStyle = MovementStyle.SNEAKING;
            Game.LocalRider.joyPawn.MoveTo(section.Object.Position + new Vector3(x, 0, z));
        });
        Assert.Equal(isSeen, game.Player.RunUntil(() => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 25));
    }

    [Theory]
    [InlineData(-43, -84)] // from the mill
    [InlineData(-11, -113)] // from the village
    public void Who_sneaks_straight_up_to_the_raptor_behind_the_mill_comes_from_behind(float x, float z)
    {
        using var game = GameHost.InBase();
        GoTo(game, "Tame a Velociraptor");
        HearOut(game);
        game.Run(24); // the animal has looked about meanwhile
        var raptor = game.Do(static () => Objects.Named("Stray raptor")!.Position);
        game.Do(() =>
        {
            Game.LocalRider!.joyPawn.MoveTo(LandingPlace.OnGround(raptor with { X = x, Z = z }));
            Game.LocalRider.joyPawn.JoyMovementStyle = MovementStyle.SNEAKING;
            Game.LocalRider.joyPawn.SetPath(raptor);
        });
        Assert.True(game.Player.RunUntil(() => Vector3.Distance(Game.LocalRider!.Object.Position, raptor) < 4 || IsFilmShown, 40));
        Assert.False(game.Do(static () => IsFilmShown));
    }

    [Fact]
    public void Who_rides_past_while_they_look_away_has_arrived()
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Sneak past the raptors");
        game.Do(() => CutsceneSkipper.Instance!.SkipButtonCallback());
        HearOut(game);
        Ride(game, "TriceratopsA");
        var section = game.Do(() => Objects.Named("Raptors in the grass")!.Get<SneakSection>()!);
        Put(game, section.startPos!.Object);
        Assert.True(game.Player.RunUntil(() => section.CurrentlySneaking, 2));
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());
        Put(game, section.endPos.Object);
        Assert.True(game.Player.RunUntil(() => Quest.AssetName != "Sneak past the raptors", 2));

        var button = game.Do(static () => GameManager.Instance!.movestyleUI);
        game.Do(static () => Game.LocalRider!.DismountInstant());
        game.Run(1);
        Assert.Equal(button.runningSpriteColour, game.Do(() => button.moveStyleIcon.Colour)); // it no longer asks him to sneak
    }

    [Theory]
    [InlineData("Sneak past the raptors", SceneNames.BASE_SCENE, "Raptors in the grass", 262, 140)]
    [InlineData("Sneak past the raptors", SceneNames.BASE_SCENE, "Raptors in the grass", 245, 160)] // straight through the grass
    [InlineData("Sneak past the shadow", SceneNames.SNOW_SCENE, "Vale of the shadow", -213, 276)]
    public void No_rider_gallops_past(string quest, string area, string name, float x, float z)
    {
        using var game = GameHost.InBase(withHerds: true);
        if (area != SceneNames.BASE_SCENE) Travel(game, area);
        GoTo(game, quest);
        game.Do(() => CutsceneSkipper.Instance!.SkipButtonCallback());
        HearOut(game);
        Ride(game, "TriceratopsA");
        var section = game.Do(() => Objects.Named(name)!.Get<SneakSection>()!);
        Put(game, section.startPos!.Object);
        game.Run(8); // now it looks away
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());

        Vector3 middle = new(x, 0, z);
        for (int step = 0; step < 150 && game.Do(() => Quest.AssetName == quest && !GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying); step++)
        {
            game.Do(() =>
            {
                var mount = Game.LocalRider!.MountedDino!.Object;
                if (((middle - mount.Position) with { Y = 0 }).Length() < 4) middle = section.endPos.Object.Position;
                float aside = Numbers.AngleAbout(mount.Forward with { Y = 0 }, (middle - mount.Position) with { Y = 0 }, Vector3.UnitY);
                Input.Set(Key.W, true);
                Input.Set(Key.D, aside > 6);
                Input.Set(Key.A, aside < -6);
            });
            game.Run(0.1f);
        }
        Assert.True(game.Do(() => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying));
    }

    [Theory]
    [InlineData(MovementStyle.RUNNING, false)]
    [InlineData(MovementStyle.SNEAKING, true)]
    public void On_foot_only_who_sneaks_gets_past_the_shadow(MovementStyle style, bool getsThrough)
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.SNOW_SCENE);
        GoTo(game, "Sneak past the shadow");
        game.Do(() => CutsceneSkipper.Instance!.SkipButtonCallback());
        HearOut(game);
        game.Run(2);
        var section = game.Do(() => Objects.Named("Vale of the shadow")!.Get<SneakSection>()!);
        Put(game, section.startPos!.Object);
        game.Run(0.5f);
        game.Do(() =>
        {
            MainSceneUIManager.Instance!.ClearAllPopups();
            Game.LocalRider!.joyPawn.JoyMovementStyle = style;
        });
        bool isOver = false;
        for (int step = 0; step < 600 && !isOver; step++)
        {
            StepTowards(game, section.endPos.Object);
            isOver = game.Do(() => Quest.AssetName != "Sneak past the shadow" || GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying);
        }
        Assert.Equal(getsThrough, game.Do(() => Quest.AssetName != "Sneak past the shadow"));
    }

    [Fact]
    public void Who_runs_past_the_raptors_is_seen_and_has_to_sneak_all_the_way()
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Sneak past the raptors");
        game.Do(() => CutsceneSkipper.Instance!.SkipButtonCallback());
        HearOut(game);
        var section = game.Do(() => Objects.Named("Raptors in the grass")!.Get<SneakSection>()!);
        Put(game, section.startPos!.Object);
        game.Run(0.5f);
        Put(game, section.halfWay!.Object);
        game.Run(0.5f);
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());
        for (int step = 0; step < 150 && !game.Do(() => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying); step++) StepTowards(game, section.endPos.Object);

        Assert.True(game.Player.RunUntil(() => !GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 15));
        game.Run(0.2f);
        Assert.InRange(game.Do(() => Vector3.Distance(Game.LocalRider!.Object.Position, section.startPos!.Object.Position)), 0, 2);
    }

    static void StepTowards(GameHost game, SceneObject goal)
    {
        game.Do(() =>
        {
            var way = (goal.Position - Game.LocalRider!.Object.Position) with { Y = 0 };
            float aside = Numbers.AngleAbout(Camera.Main!.Object.Forward with { Y = 0 }, way, Vector3.UnitY);
            Input.Set(Key.W, MathF.Abs(aside) < 70);
            Input.Set(Key.D, aside > 20);
            Input.Set(Key.A, aside < -20);
        });
        game.Run(0.1f);
    }

    [Fact]
    public void Who_flies_past_the_shadow_is_seen_once_and_can_try_again()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.SNOW_SCENE);
        GoTo(game, "Sneak past the shadow");
        HearOut(game);
        Ride(game, "PteranodonA");
        var section = game.Do(() => Objects.Named("Vale of the shadow")!.Get<SneakSection>()!);
        Put(game, section.startPos!.Object);
        game.Run(1);

        game.Player.Hold(Key.Shift, 2);
        Assert.True(game.Player.RunUntil(() => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 8));
        Assert.True(game.Player.RunUntil(() => !GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 15));
        Assert.False(game.Player.RunUntil(() => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 5));
        Assert.False(game.Do(() => Game.LocalRider!.joyPawn.isFlying));
    }

    [Theory]
    [InlineData("Tame a Velociraptor", SceneNames.BASE_SCENE, "Stray raptor/Begin")]
    [InlineData("Tame the guard of the temple road", SceneNames.JUNGLE_SCENE, "Guard of the temple road/Begin")]
    public void Riders_are_told_to_get_off_before_a_watchful_animal_sees_them(string quest, string area, string place)
    {
        using var game = GameHost.InBase();
        if (area != SceneNames.BASE_SCENE) Travel(game, area);
        GoTo(game, quest);
        HearOut(game);
        Ride(game, "TriceratopsA");
        Put(game, game.Do(() => Objects.Named(place)!));
        Assert.True(game.Player.RunUntil(() => UIFramework.Instance!.IsShowingInfo, 3));
        Assert.False(game.Do(() => IsFilmShown));

        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        game.Do(static () => Placed[0].Get<DinoAI>()!.StartAttacking(Game.LocalRider!, showCutscene: false));
        Assert.True(game.Player.RunUntil(() => IsFilmShown, 15));
        Assert.DoesNotContain("one blow", game.Do(static () => string.Concat(Log.Entries.Select(static entry => entry.Text)))); // he is to come on foot

        Assert.True(game.Player.RunUntil(static () => !IsFilmShown, 15));
        game.Run(0.5f);
        game.Do(static () => Assert.True(Footprint.Of(Game.CurrentOutOfHabitatDino!.Object).DistanceTo(Game.LocalRider!.Object.Position) > 0)); // not within it
    }

    [Fact]
    public void Whom_the_guard_sees_has_to_come_again()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.JUNGLE_SCENE);
        var before = game.Do(() => Game.LocalRider!.Object.Position);
        GoTo(game, "Tame the guard of the temple road");
        Assert.InRange(game.Do(() => Vector3.Distance(Game.LocalRider!.Object.Position, before)), 0, 1);
        var guard = game.Do(() => Assert.Single(Placed));
        Put(game, guard);

        game.Do(() => guard.Get<DinoAI>()!.StartMonitoring(Game.LocalRider!));
        Assert.True(game.Player.RunUntil(() => !guard.IsAlive, 20));
        game.Run(1);

        Assert.InRange(game.Do(() => Vector3.Distance(Game.LocalRider!.Object.Position, Objects.Named("Guard of the temple road/Begin")!.Position)), 0, 3);
        Assert.NotSame(guard, game.Do(() => Assert.Single(Placed)));
        Assert.Same(game.Do(() => Placed[0]), game.Do(() => Story.drawNavPath!.Target));
    }

    [Fact]
    public void Who_tames_the_one_that_has_just_seen_him_has_not_failed()
    {
        using var game = GameHost.InBase();
        var raptor = ComeBehind(game, "Tame a Velociraptor");
        game.Do(() =>
        {
            raptor.AI!.StartMonitoring(Game.LocalRider!);
            TamingStateMachine.instance!.StartTamingProccess(raptor);
        });
        game.Run(2);
        var here = game.Do(static () => Game.LocalRider!.Object.Position);
        game.Do(static () => TamingStateMachine.instance!.CaptureState.captureUIParent.ChangeCaptureValue(1));
        Assert.True(game.Player.RunUntil(static () => MainSceneUIManager.Instance!.CurrentPopup is CaptureSuccessPopup, 15));
        Assert.InRange(game.Do(() => Vector3.Distance(Game.LocalRider!.Object.Position, here)), 0, 12); // not back at the beginning
        game.Do(static () => TamingStateMachine.instance!.SuccessState.SendDinoToPen());
        Assert.False(game.Player.RunUntil(static () => IsFilmShown, 3));
    }

    [Theory]
    [InlineData("Tame a Velociraptor", SceneNames.BASE_SCENE)]
    [InlineData("Tame the guard of the temple road", SceneNames.JUNGLE_SCENE)]
    public void Who_is_beaten_by_the_one_that_has_seen_him_begins_again_once_and_reads_nothing_of_it_at_home(string quest, string area)
    {
        using var game = GameHost.InBase();
        if (area != SceneNames.BASE_SCENE) Travel(game, area);
        var watcher = ComeBehind(game, quest);
        int begun = 0;
        game.Do(() =>
        {
            Story.QuestsModel!.OnNewQuests.Add((_, _) => begun++);
            watcher.AI!.StartMonitoring(Game.LocalRider!);
            Game.LocalRider!.CurrentBattleEntity.ApplyDamage(watcher.battleEntity, 1e6f);
        });
        Assert.True(game.Player.RunUntil(() => begun > 0 && !GameManager.Instance!.IsPlayerBeaten, 20));
        bool isTold = game.Player.RunUntil(() => game.Told.StartsWith("It's seen you"), 2);
        Assert.Equal((1, false), (begun, isTold));
    }

    [Fact]
    public void Who_is_seen_and_beaten_far_from_home_does_not_wake_up_sneaking()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.SNOW_SCENE);
        GoTo(game, "Sneak past the shadow");
        game.Do(static () => CutsceneSkipper.Instance!.SkipButtonCallback());
        HearOut(game);
        Put(game, game.Do(static () => Objects.Named("Vale of the shadow")!.Get<SneakSection>()!.startPos!.Object));
        game.Run(0.5f);
        game.Do(static () =>
        {
            Placed[0].Get<DinoAI>()!.StartMonitoring(Game.LocalRider!);
            Game.LocalRider!.CurrentBattleEntity.ApplyDamage(Game.LocalRider.CurrentBattleEntity, 1e6f);
        });
        Assert.True(game.Player.RunUntil(static () => Game.IsPlayerAtHome && !GameManager.Instance!.IsPlayerBeaten, 20));
        Assert.Equal((MovementStyle.RUNNING, true), game.Do(static () => (Game.LocalRider!.joyPawn.JoyMovementStyle, Game.LocalRider.joyPawn.CanMove)));
    }

    static Dino ComeBehind(GameHost game, string quest)
    {
        GoTo(game, quest);
        HearOut(game);
        var watcher = game.Do(static () => Placed[0].Get<Dino>()!);
        Put(game, game.Do(() => new SceneObject("Behind it") { Position = watcher.Object.Position - 7 * watcher.Object.Forward }));
        game.Run(0.5f);
        return watcher;
    }
}
