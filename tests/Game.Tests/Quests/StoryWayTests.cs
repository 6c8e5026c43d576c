using static PexloGames.Tests.StorySteps;

namespace PexloGames.Tests;

/// <summary>The ways to the places of the story, and the arrows that show them.</summary>
public class StoryWayTests
{
    [Theory]
    [MemberData(nameof(WaysTests.Areas), MemberType = typeof(WaysTests))]
    public void Riders_reach_every_place_of_the_story(string name)
    {
        string area = "Assets/_SCENES/Environment/" + name;
        using var game = GameHost.InBase();
        if (area != SceneNames.BASE_SCENE) Travel(game, area);
        game.Do(() =>
        {
            var rider = PlayerSpawner.instance!.playerManager!.navMeshAgent;
            var way = new NavPath();
            var lost = Groups.SelectMany(static group => group.QuestObjectives).SelectMany(PlacesOf).Where(place => place.scenePath == area)
                .Select(static place => place.exposedReference).Distinct()
                .Where(static name => name != "Island") // one flies there
                .Where(name => ExposedReferenceManager.GetReferenceManagerForKey(area)!.GetReferenceValue(name, out _) is not { } place
                               || !Navigation.Sample(place.Position, out var ground, 3)
                                   || !Navigation.FindPath(rider.Object.Position, ground, way, rider.CreateQueryFilter()));
            string told = string.Join(", ", lost);
            Assert.True(told == "", told);
        });
    }

    static IEnumerable<SceneTransformExposedRef> PlacesOf(QuestObjective objective) => objective switch
    {
        ExploreQuest explore => [explore.destination],
        HealQuest heal => [heal.spawnPosition],
        BattleQuest battle => battle.dinoSpawnDataList.Select(static one => one.spawnPosition),
        TameQuest tame => tame.dinoSpawnDataList.Select(static one => one.spawnPosition),
        CollectQuest { NaturalResource: false } collect => [collect.spawnPosition],
        UseItemsQuest bring => [bring.useExistingObject ? bring.objectTransform : bring.spawnPosition],
        SneakQuest sneak => [sneak.sneakSectionTransform],
        _ => [],
    };

    [Theory]
    [InlineData(4, 6)]
    [InlineData(5, 0)]
    [InlineData(7, 0)]
    public void Whoever_reaches_the_goal_by_another_way_need_not_go_back(int rank, int group)
    {
        using var game = GameHost.InBase();
        GoTo(game, rank, group);
        var quests = game.Do(static () => Quests);
        Assert.True(quests.Count > 1);
        game.Do(() => Story.DestinationReached(quests[^1]));
        Assert.Empty(game.Do(static () => Quests).Intersect(quests)); // the next ones have begun
    }

    [Fact]
    public void Whoever_has_flown_to_the_island_is_led_on_from_there()
    {
        using var game = GameHost.InBase();
        Ride(game, "PteranodonA");
        Put(game, game.Do(static () => Objects.Named("Island")!));
        GoTo(game, "Clear the way through the wood");
        HearOut(game);
        game.Do(static () => Story.GoQuestAction(Quest));
        Assert.True(game.Player.RunUntil(static () => Story.drawNavPath!.Target is { } foe && Placed.Contains(foe), 3));
        Assert.True(game.Player.RunUntil(() => game.Told == "From here you have to fly. Rise with Shift", 5));
        game.Do(static () => Assert.InRange(Vector3.Distance(Story.drawNavPath!.Points[^1], Game.LocalRider!.Object.Position), 20, 40)); // over the water
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(() => game.Told == "From here you have to fly. Get on your dinosaur with R", 9));
        game.Player.Press(Key.R);
        game.Run(3);
        game.Do(static () => Input.Set(Key.Shift, true));
        Assert.True(game.Player.RunUntil(static () => Story.drawNavPath!.IsDrawing && Story.drawNavPath.line.PointCount > 1, 5));
    }

    [Fact]
    public void Nobody_is_told_to_fly_while_he_is_thrown_over_a_place_without_a_way()
    {
        using var game = GameHost.InBase();
        Ride(game, "TriceratopsA");
        GoTo(game, "Clear the way through the wood");
        HearOut(game);
        Put(game, game.Do(static () => Objects.Named("Island")!));
        game.Do(static () => Game.LocalDinoBattleEntity!.Carrier = Game.LocalDinoBattleEntity.BasicAttack);
        game.Do(static () => Story.GoQuestAction(Quest));
        bool IsTold() => game.Told.StartsWith("Only wings");
        Assert.False(game.Player.RunUntil(IsTold, 4));
        game.Do(static () => Game.LocalDinoBattleEntity!.Carrier = null);
        Assert.True(game.Player.RunUntil(IsTold, 6));
    }

    /// <summary>It lies on the way of a newcomer's first steps on foot.</summary>
    [Fact]
    public void Nobody_can_stand_in_the_nest_with_the_knocking_egg()
    {
        const float withinNest = 0.8f;

        using var game = GameHost.InBase();
        GoTo(game, 1, 2);
        game.Run(2);
        var nest = game.Do(static () => Objects.Named("Quests/Knocking egg/Nest")!);
        Assert.True(nest.IsActive);
        Assert.False(game.Do(() => Navigation.Sample(nest.Position, out _, withinNest)));
    }

    [Fact]
    public void What_a_task_puts_up_lets_him_go_though_his_mount_already_touches_a_tree()
    {
        using var game = GameHost.InBase();
        game.Do(static () => Keeping.Saddle("TriceratopsA", level: 8, evolution: 2));
        game.Do(static () => PlayerSpawner.instance!.MovePlayerToPosition(new("Table 2") { Position = Stroll.OnGround(new(-8.5f, 0, -45)) }));
        game.Run(1);
        Assert.True(game.Do(static () => StandingRoom.IsPlayerStuck));
        game.Do(static () => Objects.Named("Quests/Feast")!.Get<ToggleGameObjectsActivation>()!.Activate(new()));
        game.Run(0.3f);
        var from = game.Do(static () => Game.LocalRider!.Object.Position);
        game.Player.Hold(Key.W, 1);
        if (game.Do(() => Stroll.Distance(from, Game.LocalRider!.Object.Position)) < 1) game.Player.Hold(Key.S, 1.5f);
        Assert.True(game.Do(() => Stroll.Distance(from, Game.LocalRider!.Object.Position)) > 1);
    }

    [Theory]
    [InlineData("Luggage", "Cart"), InlineData("Feast", "Table 1"), InlineData("Feast", "Fire"), InlineData("Guards asleep", "2")]
    public void What_a_task_puts_up_where_he_sits_on_his_mount_does_not_hold_it(string quest, string thing)
    {
        using var game = GameHost.InBase();
        game.Do(static () => Keeping.Saddle("TriceratopsA", level: 8, evolution: 2));
        game.Do(() =>
        {
            var task = Objects.Named("Quests/" + quest)!.Get<ToggleGameObjectsActivation>()!;
            var there = task.gameObjectsToToggle.SelectMany(static one => one.GetAllBelow<Component>(alsoInactive: true))
                .First(one => one is Collider or StandingBody && one.Object.Name == thing).Object;
            PlayerSpawner.instance!.MovePlayerToPosition(new("Its place") { Position = Stroll.OnGround(there.Position) });
            task.Activate(new());
        });
        game.Run(0.3f);
        game.Do(static () => Assert.DoesNotContain(StandingBody.All, static body => body.Footprint.GapTo(Footprint.Of(Game.CurrentMountedDino!.Object), out _) < 0));
        var from = game.Do(static () => Game.LocalRider!.Object.Position);
        game.Player.Hold(Key.W, 1);
        if (game.Do(() => Stroll.Distance(from, Game.LocalRider!.Object.Position)) < 1) game.Player.Hold(Key.S, 1.5f);
        Assert.True(game.Do(() => Stroll.Distance(from, Game.LocalRider!.Object.Position)) > 1);
    }

    [Fact]
    public void What_a_task_puts_up_elsewhere_moves_no_giant_whose_head_is_in_a_tree()
    {
        using var game = GameHost.InBase();
        game.Do(static () => Keeping.Saddle("BrontosaurusA", level: 10, evolution: 3));
        int touched = 0;
        for (int yaw = 0; yaw < 360; yaw += 20)
        {
            game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("Trees") { Position = Stroll.OnGround(new(-17, 0, -39)), Rotation = Turn.Yaw(yaw) }));
            game.Run(0.3f);
            if (!game.Do(static () => StandingRoom.IsPlayerStuck)) continue;

            touched++;
            var (place, facing) = game.Do(static () => (Game.LocalRider!.Object.Position, Game.CurrentMountedDino!.Object.Forward));
            game.Do(static () => Objects.Named("Quests/Luggage")!.Get<ToggleGameObjectsActivation>()!.Activate(new()));
            game.Run(0.2f);
            Assert.InRange(game.Do(() => Stroll.Distance(place, Game.LocalRider!.Object.Position)), 0, 0.3f);
            Assert.InRange(game.Do(() => Numbers.Angle(facing, Game.CurrentMountedDino!.Object.Forward)), 0, 5);
        }
        Assert.NotEqual(0, touched);
    }

    [Fact]
    public void Whoever_opens_the_gate_from_afar_need_not_come_back()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Ride south to the gate");
        var quest = game.Do(static () => Quests.Single(static quest => quest.AssetName == "Ride south to the gate"));
        game.Do(static () => Objects.Named("Jungle gate")!.Get<ChangeSceneGate>()!.LoadSceneInstantly());
        Assert.True(game.Do(() => quest.Complete));
    }

    [Theory]
    [InlineData("Ride to the tall grass", false, "Follow the arrows")]
    [InlineData("Save the post from the raptors", true, "Finish this fight first")] // they are in another area
    [InlineData("Make a canister", true, "Can't do that in combat!")]
    public void A_click_on_the_task_is_answered_though_news_is_still_shown(string quest, bool isFighting, string answer)
    {
        using var game = GameHost.InBase();
        GoTo(game, quest);
        HearOut(game);
        if (isFighting) Ride(game, "TriceratopsA");
        game.Run(3);
        game.Do(static () => Tell.News("DinoEscaped"));
        game.Run(1);
        game.Do(() => Game.LocalRider!.CurrentBattleEntity.SetInCombat(isFighting));
        game.Player.Click("Popout/Plate/Go");
        Assert.Equal(answer, game.Do(static () => Objects.Named("Message")!.Get<Label>()!.text));
    }

    [Theory]
    [InlineData(3, "It's right here. Look around")]
    [InlineData(20, "Follow the arrows")]
    public void Who_asks_for_the_way_beside_the_goal_is_not_told_to_follow_arrows(float distance, string answer)
    {
        using var game = GameHost.InBase();
        GoTo(game, "Bring medkits to the village");
        HearOut(game);
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("Near") { Position = Stroll.OnGround(Story.drawNavPath!.Target!.Position + distance * new Vector3(0.6f, 0, 0.8f)) }));
        game.Run(2);
        game.Player.Click("Popout/Plate/Go");
        Assert.Equal(answer, game.Told);
    }

    [Fact]
    public void Whoever_fights_on_foot_keeps_his_dinosaur_beside_him_though_his_task_shows_it()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Let a Triceratops evolve");
        HearOut(game);
        Ride(game, "TriceratopsA");
        game.Do(static () =>
        {
            var own = (PlayerDino)Game.CurrentMountedDino!.dinoBlueprint!;
            while (!own.CanEvolve()) own.experienceBasedLeveller.IncreaseLevel();
            Game.LocalRider!.DismountInstant();
            Game.LocalRider.CurrentBattleEntity.SetInCombat(true);
            Story.GoQuestAction(Quest);
            Assert.NotNull(Game.CurrentOutOfHabitatDino.Alive());
        });
    }

    [Fact]
    public void Whoever_flies_over_the_island_has_been_there_however_high_he_is()
    {
        const float height = 40;

        using var game = GameHost.InBase();
        GoTo(game, "Fly to the island in the lake");
        var quest = game.Do(static () => Quest);
        Ride(game, "PteranodonA");
        game.Do(static () => Game.CurrentMountedDino!.Object.Position = Objects.Named("Island")!.Position + new Vector3(0, height, 0));
        Assert.True(game.Player.RunUntil(() => quest.Complete, 3));
    }

    [Fact]
    public void Whoever_rides_to_the_shore_of_the_island_is_told_that_only_wings_get_him_there()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Fly to the island in the lake");
        HearOut(game);
        bool IsTold() => game.Told.StartsWith("Only wings");
        Assert.False(game.Player.RunUntil(IsTold, 6));
        Put(game, game.Do(static () => new SceneObject("Shore") { Position = Objects.Named("Island")!.Position - new Vector3(0, 0, 60) }));
        Assert.True(game.Player.RunUntil(IsTold, 6));
        game.Do(static () => Keeping.Give("PteranodonA").SetIsSaddled(true));
        game.Do(static () => Story.GoQuestAction(Quest));
        Assert.Equal("PteranodonA", game.Do(static () => DinoIndexViewParent.instance!.dinoToSelectFirst?.characterData.AssetName));
        game.Player.Press(Key.Escape);
        game.Run(1);

        Ride(game, "TriceratopsA");
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex)); // without asking for the way
        Assert.True(game.Player.RunUntil(static () => DinoIndexViewParent.instance!.dinoToSelectFirst?.characterData.AssetName == "PteranodonA", 1));
        game.Player.Press(Key.Escape);
        game.Run(1);
        Ride(game, "PteranodonA");
        Assert.False(game.Do(IsTold));
    }

    [Fact]
    public void Whoever_has_landed_at_the_shore_of_the_island_is_led_on_over_the_water()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Fly to the island in the lake");
        Ride(game, "PteranodonA");
        HearOut(game);
        Put(game, game.Do(static () => new SceneObject("Shore") { Position = Stroll.OnGround(new(72, 0, 37)) }));
        game.Do(static () => Story.GoQuestAction(Quest));
        game.Run(2);
        game.Do(static () =>
        {
            var (here, island) = (Game.LocalRider!.Object.Position, Objects.Named("Island")!.Position);
            Assert.False(Game.LocalRider.joyPawn.isFlying);
            Assert.True(Stroll.Distance(Story.drawNavPath!.Points[^1], island) < Stroll.Distance(here, island) - 15);
        });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_has_a_tyrant_to_show_brings_it(bool hasOne)
    {
        using var game = GameHost.InBase();
        if (hasOne) game.Do(static () => Keeping.Give("Trex").SetIsSaddled(true));
        Ride(game, "TriceratopsA");
        GoTo(game, "Show the village your tyrant");
        HearOut(game);
        var quest = game.Do(static () => Quest);
        Put(game, game.Do(static () => Objects.Named("Waiting to cheer")!));
        Assert.Equal(!hasOne, game.Player.RunUntil(() => quest.Complete, 3));
        if (!hasOne) return;

        int told = game.Do(static () => UIFramework.Instance!.TimesTold);
        game.Do(static () => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Away")));
        game.Run(12);
        Put(game, game.Do(static () => Objects.Named("Waiting to cheer")!));
        Assert.True(game.Player.RunUntil(() => UIFramework.Instance!.TimesTold > told, 5)); // whenever he comes without it
        var tyrant = game.Do(static () => Objects.All<Dino>().First(static dino => dino.species == Species.Tyrannosaurus));
        Assert.False(game.Do(() => DinoSellHandler.Instance!.CanSell(tyrant)));
        Assert.True(game.Do(static () => DinoSellHandler.Instance!.CanSell(Keeping.Catch(CharacterDataList.DinosaurIDs.Trex)))); // nor does he need two
        game.Do(() => Story.GoQuestAction(quest));
        Assert.Equal(ViewNames.DinoIndex, game.Do(static () => MainSceneUIManager.Instance!.CurrentViewName));
        game.Do(static () => DinoIndexViewParent.instance!.dinoToSelectFirst!.Ride());
        Assert.True(game.Player.RunUntil(() => quest.Complete, 6));
    }

    /// <summary>Neither on another one nor on foot.</summary>
    [Fact]
    public void Whoever_has_left_the_one_to_show_in_the_pen_is_led_there()
    {
        using var game = GameHost.InBase();
        game.Do(static () => Keeping.Catch(CharacterDataList.DinosaurIDs.Trex));
        game.Do(static () => CraftingData.Instance!.CraftingResourcesAndCraftables.GetCorrectSaddle(Species.Tyrannosaurus)!.Amount = 1);
        GoTo(game, "Show the village your tyrant");
        HearOut(game);
        var quest = game.Do(static () => Quest);
        Put(game, game.Do(static () => Objects.Named("Waiting to cheer")!));
        Assert.False(game.Player.RunUntil(() => quest.Complete, 3));

        game.Do(() => Story.GoQuestAction(quest));
        game.Run(1);
        Assert.Equal((OwnMount.waitsInPen, game.Do(static () => PenManager.Instance!.pen!.Dinos[0].Object)), game.Do(() => (quest.Advice, Story.drawNavPath!.Target)));
    }

    [Fact]
    public void Who_has_none_left_hears_it_with_each_key_and_each_fight()
    {
        using var game = GameHost.InBase(withHerds: true);
        var fight = game.Do(static () => new BattleQuest { DinoSpecies = Species.Velociraptor });
        game.Do(() => Assert.Equal(OwnMount.noneOfHis, fight.Advice));
        game.Do(() => fight.GoTo(Story));
        game.Run(1);
        Assert.True(game.Do(static () => Story.drawNavPath!.IsDrawing));
        foreach (var key in new[] { Key.R, Key.Digit1 })
        {
            game.Do(Tell.Nothing);
            game.Player.Press(key);
            Assert.Equal(OwnMount.noneOfHis, game.Told);
        }
    }

    /// <summary>An egg may have brought him a tyrant long before anybody learns to saddle one.</summary>
    [Theory]
    [InlineData("StegosaurusA", true), InlineData("AnkylosaurusA", false), InlineData("Trex", false)]
    public void Whose_only_one_cannot_be_saddled_yet_is_told_to_tame_another(string species, bool canBeSaddled)
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Send the witnesses home");
        HearOut(game);
        game.Do(() => Keeping.Give(species));
        game.Do(static () => Story.GoQuestAction(Quest));
        game.Run(1);
        Assert.Equal(canBeSaddled ? OwnMount.needsSaddle : OwnMount.needsAnother, game.Do(static () => Quest.Advice));
        Assert.Equal(canBeSaddled, game.Do(static () => Story.drawNavPath!.Target?.Get<Dino>()?.Whose == Whose.Mine));
        game.Do(static () =>
        {
            Keeping.Give("TriceratopsA");
            Assert.Equal(OwnMount.needsSaddle, Quest.Advice);
        });
    }

    [Fact]
    public void Whose_only_one_waits_in_the_pen_is_led_to_it_and_not_to_the_wild()
    {
        using var game = GameHost.InBase(withHerds: true);
        var waiting = game.Do(static () =>
        {
            var dino = DinoSpawner.SpawnOfflinePlayerDino(new(DinoBlueprint.CreateDinoBlueprint(Keeping.Kind(CharacterDataList.DinosaurIDs.TriceratopsA), 4, 1, -1, false)), Game.LocalRider);
            PenManager.Instance!.AddToPen(dino);
            return dino.Object;
        });
        QuestObjective[] quests = game.Do(static () => new QuestObjective[]
        {
            new BattleQuest { DinoSpecies = Species.Velociraptor },
            new CharLevelQuest { DinoSpecies = Species.Triceratops, requiredProgress = 5, useProgressAsRequiredLevel = true },
            new EvolveQuest { DinoSpecies = Species.Triceratops, EvolutionLevel = 2 },
            new TutorialHealQuest(),
        });
        foreach (var quest in quests)
        {
            game.Do(() => Story.drawNavPath!.StopDisplayNavPath());
            Assert.Equal(OwnMount.waitsInPen, game.Do(() => quest.Advice));
            game.Do(() => quest.GoTo(Story));
            game.Run(1);
            Assert.Same(waiting, game.Do(static () => Story.drawNavPath!.Target));
        }
    }

    /// <summary>An area knows all its herds, also those of the giants.</summary>
    [Theory]
    [InlineData(3, 1, "Raptor pack")]
    [InlineData(12, 2, "North herd")]
    [InlineData(20, 2, "Giants at the lake")]
    public void Whoever_needs_food_is_led_to_the_strongest_herd_that_he_is_up_to(int level, int evolution, string herd)
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Feed a Triceratops to level 18");
        game.Do(() => Keeping.Saddle("TriceratopsA", level, evolution));
        Assert.Equal(herd, game.Do(static () => Story.QuestObjectiveSpawner!.GetOpponents()[0].GetAbove<DinoMob>()!.Object.Name));
    }

    /// <summary>No other that he could catch or afford has wings.</summary>
    [Theory]
    [InlineData("Fly to the island in the lake")]
    [InlineData("Fly over to the humming idol")]
    [InlineData("Fly to the idol in the evening")]
    public void Whoever_has_to_fly_keeps_his_only_wings_and_gets_lost_ones_again(string task)
    {
        using var game = GameHost.InBase();
        GoTo(game, task);
        HearOut(game);
        Assert.False(game.Do(static () => DinoSellHandler.Instance!.SellDino(Flyer())));

        game.Do(static () => HabitatManager.Instance.RemoveDino(Flyer()));
        for (int clicks = 0; clicks < 2; clicks++)
        {
            game.Do(static () => Story.GoQuestAction(Quest));
            game.Run(2);
        }
        Assert.Equal(Species.Pteranodon, game.Do(static () => Assert.Single(HabitatManager.Instance.GetAllInhabitants()).characterData.species));

        game.Do(static () =>
        {
            HabitatManager.Instance.RemoveDino(Flyer());
            Keeping.Catch(CharacterDataList.DinosaurIDs.PteranodonA);
            Story.GoQuestAction(Quest);
            Assert.Equal((OwnMount.waitsInPen, false), (Quest.Advice, HabitatManager.Instance.HasOrExpects(Species.Pteranodon))); // or he could get and sell for ever
        });
        game.Do(static () =>
        {
            var (taming, wild) = (TamingStateMachine.instance!, DinoSpawner.SpawnAIDino(Keeping.Wild("PteranodonA", 1), null, default, Quaternion.Identity, true, false));
            taming.StartTamingProccess(wild);
            taming.SuccessState.Keep(wild);
            PenManager.Instance!.RemoveCharacterInPen(PenManager.Instance.pen!.Dinos.Single(other => other != wild), destroyDino: true);
            taming.SuccessState.SellDino(); // he is refused
            Assert.NotNull(wild.penDinoTimerHUD);
        });

        static Dino Flyer() => HabitatManager.Instance.builtHabitatsInScene.SelectMany(static home => home.Dinos).Single(static dino => dino.canFly);
    }

    [Fact]
    public void No_way_is_looked_for_before_the_quest_stands_in_the_area()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Tame the guard of the temple road");
        game.Do(() => EnvironmentSceneChanger.RaiseNewSceneLoaded(new(SceneNames.BASE_SCENE)));
        Travel(game, SceneNames.JUNGLE_SCENE);
        game.Run(0.5f);
        Assert.Single(game.Do(() => Placed));
    }

    [Fact]
    public void The_way_that_the_player_has_asked_for_stays_when_herds_or_other_objectives_change()
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Gather herbs for the soup");
        Assert.True(game.Player.RunUntil(static () => Grows("Herb"), 5));
        game.Do(static () => Story.GoQuestAction(Quests[1]));
        Assert.True(game.Player.RunUntil(static () => Grows("Mushroom"), 5));

        game.Do(static () => Story.RaiseUpdateQuestDestination());
        game.Run(1);
        Assert.True(game.Do(static () => Grows("Mushroom")));
        game.Do(static () => Story.QuestsModel!.CheckQuantityMet(Quests[0], 1));
        game.Run(1);
        Assert.True(game.Do(static () => Grows("Mushroom")));

        game.Do(static () => Story.QuestsModel!.CheckQuantityMet(Quests[1], Quests[1].requiredProgress));
        Assert.True(game.Player.RunUntil(static () => Grows("Herb"), 5));

        static bool Grows(string what) => Story.drawNavPath!.Target?.Tag == what;
    }

    [Fact]
    public void No_way_leads_to_a_herd_that_the_story_has_sent_away()
    {
        using var game = GameHost.InBase(withHerds: true);
        game.Do(static () =>
        {
            var herd = Objects.All<DinoMob>().First(static herd => !herd.RiddenByNPC);
            var species = herd.DinosThatCanSpawn.First();
            Assert.Contains(herd.Object, Story.WildDinos(species));
            herd.Enabled = false;
            Assert.DoesNotContain(herd.Object, Story.WildDinos(species));
        });
    }

    [Fact]
    public void Who_has_none_of_the_kind_that_he_shall_feed_is_led_to_where_they_live_and_told_why()
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Feed a Tyrannosaurus to level 10");
        HearOut(game);
        Assert.True(game.Player.RunUntil(() =>
            game.Told.EndsWith("Tame one first", StringComparison.Ordinal), 30));
        Assert.Equal(SceneNames.JUNGLE_SCENE, game.Do(static () => Story.drawNavPath!.Target!.Get<ChangeSceneGate>()!.scenesToLoad[0].ScenePath));
        Assert.All(game.Do(static () => Quests), quest => Assert.Equal(SceneNames.JUNGLE_SCENE, game.Do(() => quest.AreaAhead))); // marked at the gate
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void The_way_to_one_to_tame_leads_to_no_guards(bool livesInPeaceHere)
    {
        using var game = GameHost.InBase();
        GoTo(game, "Feed a Tyrannosaurus to level 10");
        HearOut(game);
        Travel(game, SceneNames.SNOW_SCENE);
        var herd = game.Do(static () => Objects.All<DinoMob>().Single(static herd => herd.Object.Name == "Tyrants"));
        if (!livesInPeaceHere) game.Do(herd.ClearDinosAndDisable); // a task has sent them away
        var guards = game.Do(static () => Objects.All<DinoMob>().Single(static herd => herd.Object.Name == "Dominus at the old gate"));
        game.Do(() => Put(game, guards.Object));
        Assert.True(game.Player.RunUntil(() => guards.CurrentDinos.Exists(static dino => !dino.NPCRidden), 5));

        game.Do(static () => Story.GoQuestAction(Quest));
        game.Run(1);
        Assert.Equal(livesInPeaceHere ? herd : null, game.Do(static () => Story.drawNavPath!.Target!.GetAbove<DinoMob>())); // or to the edge of the area
    }

    [Fact]
    public void The_way_to_a_herd_leaves_one_that_has_fallen()
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Drive off raptors");
        Ride(game, "TriceratopsA");
        Put(game, game.Do(() => Objects.Named("Raptor pack")!));
        Assert.True(game.Player.RunUntil(() => Story.drawNavPath!.Target?.Get<Dino>() is not null, 5));
        var first = game.Do(() => Story.drawNavPath!.Target!.Get<BattleEntity>()!);

        game.Do(() => first.ApplyDamage(Game.LocalRider!.battleEntity, 100000));

        Assert.True(game.Player.RunUntil(() => Story.drawNavPath!.Target?.Get<BattleEntity>() is { IsDead: false }, 2));
    }

    [Theory]
    [InlineData("Ride to the lake", -30, 24)]
    [InlineData("Ride to the lake", 16, 12)]
    [InlineData("Visit the hatchery", 28, -20)]
    public void Whoever_is_there_has_arrived_wherever_the_arrows_end(string quest, float x, float z)
    {
        using var game = GameHost.InBase();
        GoTo(game, quest);
        Put(game, game.Do(() => new SceneObject("There") { Position = new(x, 8, z) }));
        Assert.True(game.Player.RunUntil(() => Quests.All(open => open.AssetName != quest), 2));
    }

    [Fact]
    public void Who_has_the_way_behind_him_sees_it_begin_before_his_mount()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Ride to the ring of stones");
        game.Do(() => Put(game, new SceneObject("Meadow") { Position = new(-62, 8, -146), Rotation = Turn.Yaw(50) }));
        game.Run(2);
        game.Do(() =>
        {
            var (here, ahead) = (Game.LocalRider!.Object.Position, Camera.Main!.Object.Forward);
            var line = Story.drawNavPath!.line.points;
            Assert.True(Vector3.Dot(Story.drawNavPath.Target!.Position - here, ahead) < 0);
            Assert.Contains(line, point => Vector3.Dot(point - here, ahead) > 1);
        });
    }

    [Fact]
    public void Who_stands_before_a_fence_sees_the_way_turn_back_beside_his_mount()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Ride to the lake");
        HearOut(game);
        Ride(game, "TriceratopsA");
        game.Do(() => Put(game, new SceneObject("Trough") { Position = new(55, 8, -88), Rotation = Turn.Yaw(199) }));
        game.Run(2);
        game.Do(static () =>
        {
            var (here, line) = (Game.LocalRider!.Object.Position, Story.drawNavPath!.line);
            Assert.Contains(line.points.Take(line.PointCount).Index(), point => Vector3.Distance(point.Item, here) < 6 && line.colours.keys[point.Index].colour.A > 0.9f);
        });
    }

    [Fact]
    public void Arrows_to_the_right_do_not_begin_on_the_left_because_a_board_stands_in_their_way()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Tame an Ankylosaurus");
        HearOut(game);
        game.Do(() => Put(game, new SceneObject("Square") { Position = new(1.8f, 8, -49), Rotation = Turn.Yaw(0) }));
        game.Run(2);
        game.Do(() =>
        {
            var here = Game.LocalRider!.Object.Position;
            var line = Story.drawNavPath!.line;
            Assert.True(Story.drawNavPath.Target!.Position.X > here.X + 100 && line.PointCount > 5);
            Assert.All(line.points.Take(line.PointCount), point => Assert.True(point.X > here.X - 1.5f));
        });
    }

    [Fact]
    public void No_arrow_lies_right_before_the_eyes_of_who_walks()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Ride to the lake");
        HearOut(game);
        game.Run(2);
        game.Do(() =>
        {
            var (eye, here) = (Camera.Main!.Object.Position, Game.LocalRider!.Object.Position);
            Story.drawNavPath!.StopDisplayNavPath();
            Assert.True(Navigation.Sample(here + ((eye - here) with { Y = 0 }).Normalised() * 18, out var behind, 10));
            Story.drawNavPath.DrawPath(new SceneObject("Behind him") { Position = behind });
        });
        game.Run(0.2f);
        game.Do(() =>
        {
            var line = Story.drawNavPath!.line;
            Assert.Equal(line.PointCount, line.colours.keys.Count);
            Assert.Contains(line.colours.keys, static key => key.colour.A > 0.9f);
            var eye = Camera.Main!.Object.Position;
            Assert.All(line.points.Index(), point => Assert.True(Vector3.Distance(point.Item, eye) > 0.75f * Vector3.Distance(Game.LocalRider!.Object.Position, eye)
                || line.colours.keys[point.Index].colour.A < 0.25f));
        });
    }

    [Fact]
    public void The_arrows_lead_a_rider_round_a_herd_that_stands_on_the_road()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Ride to the quarry");
        Ride(game, "TriceratopsA");
        Put(game, game.Do(() => new SceneObject("Road") { Position = new(238, 8, -34), Rotation = Turn.Yaw(95) }));
        game.Run(1);
        var herd = game.Do(() => new[] { 0, 5 }.Select(aside =>
        {
            var wild = Keeping.Wild(CharacterDataList.DinosaurIDs.TriceratopsA, level: 1);
            return DinoSpawner.SpawnAIDino(wild, null, Stroll.OnGround(new(256, 0, -36 + aside)), Turn.Yaw(20), worldPositionStays: true, isOwnedByPlayer: false);
        }).ToArray());
        game.Frames(2);
        game.Do(() => Array.ForEach(herd, one => one.DisableDinoAI()));
        game.Do(() => Story.GoQuestAction(Quests[0]));
        game.Run(1);
        game.Do(() =>
        {
            var line = Story.drawNavPath!.line;
            var points = line.points.Take(line.PointCount).ToArray();
            Assert.Contains(points, point => point.X > 262);
            Assert.All(herd, one => Assert.InRange(points.Min(Footprint.Of(one.Object).DistanceTo), 1.2f, 20));
        });
    }

    /// <summary>A way round each of them would turn back on itself.</summary>
    /// <param name="herd">Where they stand, and where they look.</param>
    [Theory]
    [InlineData(163, 100, 95, new[] { 182, 100, 226, 178, 90, 65, 169, 98, 19 })]
    [InlineData(121, -30, 59, new[] { 134, -43, 273, 126, -36, 32, 137, -35, 30 })]
    [InlineData(170, -216, 26, new[] { 182, -210, 142, 185, -203, 165, 176, -206, 135 })]
    public void Among_giants_no_arrow_leads_back(int x, int z, int yaw, int[] herd)
    {
        const int reach = 2;

        using var game = GameHost.InBase();
        GoTo(game, "Ride to the quarry");
        HearOut(game);
        Ride(game, "TriceratopsA");
        Put(game, game.Do(() => new SceneObject("Meadow") { Position = Stroll.OnGround(new(x, 0, z)), Rotation = Turn.Yaw(yaw) }));
        game.Do(() =>
        {
            foreach (int[] one in herd.Chunk(3))
                DinoSpawner.SpawnAIDino(Keeping.Wild(CharacterDataList.DinosaurIDs.BrontosaurusA, level: 5), null, Stroll.OnGround(new(one[0], 0, one[1])),
                    Turn.Yaw(one[2]), worldPositionStays: true, isOwnedByPlayer: false).DisableDinoAI();
        });
        game.Frames(2);
        game.Do(() => Story.GoQuestAction(Quests[0]));
        game.Run(0.5f);
        var points = game.Do(() => Story.drawNavPath!.line.points.Take(Story.drawNavPath.line.PointCount).Select(static point => point with { Y = 0 }).ToArray());
        Assert.True(points.Length > 20);
        for (int i = reach; i + reach < points.Length; i++)
            Assert.InRange(Numbers.Angle(points[i] - points[i - reach], points[i + reach] - points[i]), 0, 100);
    }

    /// <summary>A scout and his raptor are only scenery, but keep him out like any other.</summary>
    [Fact]
    public void The_arrows_lead_round_an_animal_that_only_stands_there()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Check on the nests");
        HearOut(game);
        Travel(game, SceneNames.JUNGLE_SCENE);
        Put(game, game.Do(static () => new SceneObject("Road") { Position = new(-190, 7, 165) }));
        game.Run(2);
        game.Do(static () =>
        {
            var line = Story.drawNavPath!.line;
            var points = line.points.Take(line.PointCount).ToArray();
            var scout = StandingBody.All.MinBy(static one => Vector3.Distance(one.Object.Position, Game.LocalRider!.Object.Position))!;
            Assert.Contains(points, point => point.Z > scout.Object.Position.Z + 3);
            Assert.InRange(points.Min(scout.Footprint.DistanceTo), 0.6f, 20);
        });
    }

    [Theory]
    [InlineData("Pick herbs", "VelociraptorA", "dismount")]
    [InlineData("Mine iron", "BrontosaurusA", "dismount")]
    [InlineData("Mine iron", "BrontosaurusA", "dismount", null, true)]
    [InlineData("Pick mushrooms", "TriceratopsA", "dismount", SceneNames.JUNGLE_SCENE)]
    [InlineData("Find the old compass", "TriceratopsA", "dismount")]
    [InlineData("Tame a Stegosaurus", "TriceratopsA", "dismount")]
    [InlineData("Heal the young Brontosaurus", "TriceratopsA", "medkit_A")]
    [InlineData("Mend the east bridge", "TriceratopsA", "hand")]
    public void Where_the_arrows_end_he_hides_nothing_and_the_button_says_what_to_do(string quest, string mount, string button, string? area = null, bool playsAsDino = false)
    {
        using var game = GameHost.InBase();
        GoTo(game, quest);
        if (area is not null) Travel(game, area);
        Ride(game, mount);
        if (playsAsDino) game.Do(static () => Game.LocalRider!.SetPlayingAsDino(true));
        game.SendHerdsAway();
        if (button != "dismount") HearOut(game); // nobody helps before he is asked to
        game.Do(() => Story.GoQuestAction(Quests[0]));
        Assert.True(game.Player.RunUntil(() => Story.drawNavPath!.IsDrawing && Story.drawNavPath.Target is not null, 5));
        game.Do(() =>
        {
            var thing = Story.drawNavPath!.Target!.Position;
            var onTheWay = thing + 22 * ((Game.LocalRider!.Object.Position - thing) with { Y = 0 }).Normalised(); // from elsewhere another one might be nearer
            Assert.True(Navigation.Sample(onTheWay, out var near, 12));
            Put(game, new SceneObject("Before it") { Position = near });
        });
        game.Run(1);
        var goal = game.Do(() => Story.drawNavPath!.Target!);
        game.Do(() => goal.Get<Dino>()?.DisableDinoAI()); // or it turns round, and its tail reaches him

        game.Do(() =>
        {
            var line = Story.drawNavPath!.line;
            var body = Footprint.Of(Game.LocalRider!.MountedDino!.Object);
            Vector3 end = line.points[line.PointCount - 1], way = ((end - line.points[line.PointCount - 4]) with { Y = 0 }).Normalised();
            Put(game, new SceneObject("End") { Position = end - way * body.Snout, Rotation = Turn.Look(way) });
        });
        game.Run(1);

        game.Do(() =>
        {
            Assert.InRange(Footprint.Of(Game.LocalRider!.MountedDino!.Object).GapTo(Footprint.Of(goal), out _), -0.1f, 4);
            Assert.Equal(button, Game.LocalRider.riderTargettingController.currentTargettable?.ActionSprite);
        });
        if (button != "dismount") return;

        game.Do(() => Game.LocalRider!.riderTargettingController.currentTargettable!.TargettableActionOnPressed!());
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null, riderTargettingController.currentTargettable: not null }, 5));
        Assert.Equal(goal, game.Do(() => Game.LocalRider!.riderTargettingController.currentTargettable!.Transform));
    }

    [Fact]
    public void The_way_leads_to_the_nearest_mushrooms_however_winding_others_are()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Pick mushrooms");
        Travel(game, SceneNames.JUNGLE_SCENE);
        Put(game, game.Do(() => new SceneObject("Idol") { Position = new(-20, 7, -158) }));
        game.Run(1);
        game.Do(() => Story.GoQuestAction(Quests[0]));
        Assert.True(game.Player.RunUntil(() => Story.drawNavPath!.Target is { Position.Z: < -250 }, 5));
    }

    [Theory] // from where the task before it ends
    [InlineData("Pick herbs", "Hatchery")]
    [InlineData("Mine iron", "Quarry")]
    [InlineData("Gather herbs", "Giant oak")]
    [InlineData("Gather embers for the stove", "Long necks")]
    [InlineData("Mine iron for the saddle", "Ankylosaurus herd")]
    [InlineData("Pick mushrooms", "Idol")]
    [InlineData("Gather herbs for the grip", "Riders' camp")]
    [InlineData("Gather herbs for the soup", "Riders on the trail")]
    [InlineData("Pick mushrooms for the soup", "Riders on the trail")]
    public void Where_the_arrows_lead_grows_all_that_is_asked_for_and_more_for_those_with_less_luck(string quest, string from)
    {
        const float around = 40, longestGather = 5, more = 1.4f;

        using var game = GameHost.InBase(withHerds: from == "Ankylosaurus herd");
        if (from is "Idol" or "Riders' camp" or "Riders on the trail") Travel(game, SceneNames.JUNGLE_SCENE);
        GoTo(game, quest);
        Put(game, game.Do(() => Objects.Named(from)!));
        game.Run(1);
        game.Do(() => Story.GoQuestAction(Quests[0]));
        game.Run(1);
        var (asked, things) = game.Do(() => (Quests[0], Objects.WithTag(Story.drawNavPath!.Target!.Tag)
            .Where(thing => Vector3.Distance(thing.Position, Story.drawNavPath.Target.Position) < around).Select(static thing => thing.Get<CraftingResource>()!).ToArray()));
        game.Do(() => Array.ForEach(things, static thing => thing.SetAmount(thing.Data.ResourceAmountMinMax.X)));
        int found = 0;
        game.Do(() => CraftingResource.OnResourceCollected.Add((_, pieces) => found += pieces));
        game.Do(static () => Game.LocalRider!.riderAnim.SetBool(AnimationManager.MINING, true));
        while (game.Do(() => things.Any(static thing => thing.Amount > 0)))
        {
            game.Do(() => Array.ForEach(things, static thing => thing.GatherResource()));
            game.Run(longestGather);
        }
        Assert.True(found >= more * asked.RequiredProgress, $"{found} for {asked.RequiredProgress}");
    }

    [Fact]
    public void Ways_lead_into_a_habitat_by_its_gate_only()
    {
        using var game = GameHost.InBase();
        game.Do(() => HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.B));
        game.Run(2);

        game.Do(() =>
        {
            var home = HabitatManager.Instance.builtHabitatsInScene[^1].Object;
            var way = new NavPath();
            Assert.True(Navigation.FindPath(home.Position - home.Forward * 17, home.Position, way));
            Assert.Contains(way.Corners, corner => Vector3.Dot(corner - home.Position, home.Forward) > 10);
        });
    }

    [Fact]
    public void The_last_gate_leads_home()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.SNOW_SCENE);
        GoTo(game, "Join the feast");
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Path == SceneNames.BASE_SCENE && !SceneLoader.loadingScene, 30));
    }

    [Theory]
    [InlineData("Bring the letter home to Mara")]
    [InlineData("Fly to the idol in the evening")]
    public void Outside_the_base_the_area_of_the_objective_is_marked_among_the_others(string task)
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.JUNGLE_SCENE);
        GoTo(game, task);
        HearOut(game);
        game.Run(4);
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());
        game.Run(1);
        Assert.Equal((true, "Home gate"), game.Do(() => (Story.drawNavPath!.IsDrawing, Story.drawNavPath.Target?.Name))); // the way home

        var zones = game.Do(() => ZoneSelectPopup.Instance!);
        game.Do(() =>
        {
            var fighter = Game.LocalRider!.CurrentBattleEntity;
            fighter.SetInCombat(true);
            Story.GoQuestAction(Quest);
            Assert.False(zones.IsOpen); // nobody travels out of a fight
            fighter.SetInCombat(false);
        });

        game.Do(() => Story.GoQuestAction(Quest));
        game.Run(1);

        Assert.Equal((true, false), game.Do(() => (zones.baseButton.Object.Find("Seal")!.IsActive, zones.snowButton.Object.Find("Seal")!.IsActive)));
    }

    [Fact]
    public void A_fight_or_a_lost_thing_in_another_area_leads_to_that_area_s_gate()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Stop the hunters");
        Ride(game, "TriceratopsA");
        AssertLeadsTo("Jungle gate");

        GoTo(game, "Find the old compass");
        Travel(game, SceneNames.JUNGLE_SCENE);
        AssertLeadsTo("Home gate");

        void AssertLeadsTo(string gate)
        {
            game.Do(static () => Story.GoQuestAction(Quest));
            game.Run(1);
            Assert.Equal(gate, game.Do(static () => Story.drawNavPath!.Target?.Name));
        }
    }

    [Fact]
    public void Whoever_gets_off_and_walks_on_to_a_fight_is_led_to_his_mount_and_told_why_but_not_for_a_herb_beside_it()
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Drive off raptors");
        HearOut(game);
        Ride(game, "TriceratopsA");
        var (goal, mount) = game.Do(static () => (Story.drawNavPath!.Target!, Game.CurrentMountedDino!.Object));
        game.Do(static () => Game.LocalRider!.DismountInstant());
        Walk(9);
        Assert.False(game.Player.RunUntil(IsLedBack, 2));

        Walk(22);
        Assert.True(game.Player.RunUntil(IsLedBack, 1));
        Assert.True(game.Player.RunUntil(() => game.Told == "Nobody fights on foot. Get on your dinosaur with R", 8));

        Finish(game);
        game.Run(1);
        game.Do(static () => Game.LocalRider!.MountInstant(Game.LocalRider.lastMountedDino!));
        game.Run(1);
        Assert.False(game.Do(static () => Story.drawNavPath!.IsDrawing)); // they are beaten, and nothing else is to be found

        bool IsLedBack() => Story.drawNavPath!.Target == mount;
        void Walk(float metres) =>
            game.Do(() => Game.LocalRider!.joyPawn.MoveTo(Stroll.OnGround(mount.Position + metres * (goal.Position - mount.Position).Normalised())));
    }

    [Fact]
    public void Who_sells_the_mount_to_which_the_arrows_lead_him_is_led_to_another_one()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Clear the way through the wood");
        HearOut(game);
        Ride(game, "TriceratopsA");
        game.Do(static () => Keeping.Give("StegosaurusA"));
        game.Do(static () => Game.LocalRider!.DismountInstant());
        game.Run(1);
        game.Do(static () => Story.GoQuestAction(Quest));
        var mount = game.Do(static () => Game.CurrentOutOfHabitatDino!);
        Assert.Same(mount.Object, game.Do(static () => Story.drawNavPath!.Target));

        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex));
        game.Run(1);
        Assert.True(game.Do(() => DinoSellHandler.Instance!.SellDino(mount)));
        game.Run(1);
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        game.Run(1);
        Assert.Same(game.Do(static () => HabitatManager.Instance.FirstAtHome!.Object), game.Do(static () => Story.drawNavPath!.Target));
    }

    [Fact]
    public void Whoever_starts_on_foot_with_a_fight_ahead_is_led_to_the_one_that_he_rode_last()
    {
        using TemporaryFolder saves = new();
        using (var before = GameHost.InBase(saves: saves))
        {
            GoTo(before, "Stop the strange riders");
            before.Do(static () => Keeping.Give("TriceratopsA").SetIsSaddled(true));
            Ride(before, "StegosaurusA");
        }
        using var game = GameHost.InBase(saves: saves);
        game.Run(2);
        game.Do(static () => Story.GoQuestAction(Quest));
        game.Run(1);
        Assert.Equal(Species.Stegosaurus, game.Do(static () => Story.drawNavPath!.Target!.Get<Dino>()!.species));
    }

    [Fact]
    public void Whoever_was_carried_home_from_a_fight_comes_back_to_where_he_set_out_for_it()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Stop the hunters");
        Travel(game, SceneNames.JUNGLE_SCENE);
        var setOut = game.Do(static () => Objects.Named("Quests/Way to the fork/Arrival")!);
        Put(game, setOut);
        var (fight, place) = game.Do(() => (Placed[0].Position, setOut.Position));
        game.Run(1);
        Travel(game, SceneNames.BASE_SCENE);
        Ride(game, "TriceratopsA");
        game.Do(static () =>
        {
            DialogueManager.Instance!.StopConversationInstant();
            MainSceneUIManager.Instance!.ClearAllPopups();
            Story.GoQuestAction(Quest);
        });
        game.Run(1);
        game.Player.Click(game.Do(static () => ZoneSelectPopup.Instance!.jungleButton.Object.Path));
        Assert.True(game.Player.RunUntil(static () => Scenes.Active.Path == SceneNames.JUNGLE_SCENE && !SceneLoader.loadingScene, 30));
        Assert.InRange(Vector3.Distance(place, game.Do(static () => Game.LocalRider!.Object.Position)), 0, 10);
        Assert.InRange(Vector3.Distance(place, fight), 40, 90); // near, but not before their eyes
    }

    /// <summary>His other task leads him too: to the fight once he rides, or from one ingredient to the next.</summary>
    [Theory]
    [InlineData("Clear the lake road")]
    [InlineData("Make canisters")]
    public void The_way_that_he_has_asked_for_stays_whatever_he_does_on_it(string other)
    {
        using var game = GameHost.InBase();
        var own = game.Do(static () => Keeping.Give("TriceratopsA"));
        GoTo(game, other);
        HearOut(game);
        game.Do(static () =>
        {
            if (Quest is CraftQuest craft)
            {
                foreach (var ingredient in craft.RecipeToCraft.ingredients.Keys) ingredient.Amount = 0;
                Assert.True(Story.LeadToIngredients(craft));
            }
            else Story.GoQuestAction(Quest);
            Story.GoQuestAction(Quests[1]);
        });
        game.Run(1);
        var goal = game.Do(static () => Story.drawNavPath!.Target);
        game.Do(() =>
        {
            own.Ride();
            Story.ResourceGathered(Objects.First<CraftingResource>()!, 1);
        });
        game.Run(1);
        Assert.Same(goal, game.Do(static () => Story.drawNavPath!.Target));
    }
}
