namespace PexloGames.Tests;

/// <summary>The story as it is written, with its places in the areas.</summary>
public class StoryTests
{
    static ProgressQuestController Story => OversightModel.Instance.StoryQuestController;
    static QuestObjective Quest => Story.GetCurrentQuestObjective()!;
    static IReadOnlyList<QuestObjective> Quests => Story.QuestsModel!.GetCurrentUncompletedQuests();
    static IReadOnlyList<SceneObject> Placed => Story.QuestObjectiveSpawner!.GetGameObjectsForQuest(Quest);
    static IEnumerable<QuestData> Groups => Assets.Load<ProgressQuestsList>("story/Story")!.QuestListForEachLevel.SelectMany(static rank => rank.LevelQuests);

    static void GoTo(GameHost game, int rank, int group)
    {
        game.Do(() =>
        {
            if (OversightModel.Instance.PlayerXpBank.PlayerLevel != rank) OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(rank);
            Story.SetCurrentQuestGroupIndex(group);
        });
        game.Run(1);
    }

    /// <summary>To the group with that objective, and past those before it.</summary>
    static void GoTo(GameHost game, string quest)
    {
        var (rank, group) = game.Do(() => Story.questListsForEachLevel.QuestListForEachLevel.Index()
            .SelectMany(static rank => rank.Item.LevelQuests.Index().Select(group => (Rank: rank.Index + 1, Group: group.Index, group.Item.QuestObjectives)))
            .Where(place => place.QuestObjectives.Any(objective => objective.AssetName == quest)).Select(static place => (place.Rank, place.Group)).First());
        GoTo(game, rank, group);
        game.Do(() =>
        {
            while (Quests[0].AssetName != quest) Story.QuestsModel!.CheckQuantityMet(Quests[0], Quests[0].requiredProgress);
        });
    }

    static void Travel(GameHost game, string area, RoomType room = RoomType.Normal) => game.Travel(area, room);

    static bool IsFilmShown => MainSceneUIManager.Instance!.CurrentViewName == ViewNames.Cutscene;

    /// <summary>Until the people of the present group speak. Whoever is before them is cut short, and popups are closed.</summary>
    static void HearGroup(GameHost game)
    {
        var (talk, wanted) = game.Do(() => (DialogueManager.Instance!, Story.QuestsModel!.GetCurrentQuestGroup()!.ConversationBefore));
        for (int tries = 0; !game.Player.RunUntil(() => talk.IsRunning && talk.currentConvo == wanted, 2); tries++)
        {
            Assert.True(tries < 20, "Nobody speaks");
            game.Do(() =>
            {
                if (talk.IsRunning) talk.StopConversationInstant();
                else MainSceneUIManager.Instance!.ClearAllPopups();
            });
        }
    }

    static void Finish(GameHost game) => game.Do(() => Story.QuestsModel!.CheckQuantityMet(Quest, Quest.requiredProgress));

    static void Put(GameHost game, SceneObject place) => game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(place));

    [Fact]
    public void Who_does_an_objective_on_a_page_reads_there_what_comes_next()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Make canisters");
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Crafting));
        game.Run(1);
        Finish(game);
        Assert.True(game.Player.RunUntil(() => Objects.All<Label>().Any(static label => label.text == "Done! Next: Tame a Stegosaurus"), 12));
    }

    [Fact]
    public void Who_has_made_something_leaves_the_page_before_anybody_speaks_and_hears_it_once_whenever_he_starts_again()
    {
        using var saves = new TemporaryFolder();
        using (var game = GameHost.InBase(saves: saves))
        {
            GoTo(game, "Make a canister");
            HearGroup(game);
            game.Do(() => DialogueManager.Instance!.StopConversationInstant());
            game.Run(3);
            game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());
            game.Do(() => Story.GoQuestAction(Quests[0]));
            game.Do(() => Story.IncreaseQuestProgress(Quests[0]));
            Assert.Equal("Chase the Stegosaurus away", game.Do(() => Quest.AssetName));
            Assert.False(game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 3));
            game.Do(static () => Preferences.Protected.Save());
        }
        using (var again = GameHost.InBase(saves: saves))
        {
            Assert.True(again.Player.RunUntil(() => DialogueManager.Instance!.currentConvo == Story.QuestsModel!.GetCurrentQuestGroup()!.ConversationBefore, 5));
            again.Do(static () => DialogueManager.Instance!.StopConversationInstant());
            again.Run(1);
        }
        using (var later = GameHost.InBase(saves: saves))
        {
            later.Do(static () => Story.ResetCurrentQuests()); // as after a defeat
            Assert.False(later.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 3));
        }
    }

    [Fact]
    public void Whatever_is_said_and_asked_can_be_read_in_every_language()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var said = Groups.SelectMany(static group => group.ConversationBefore!.Lines).Select(static line => line.Text);
            string[] texts = [.. said, .. Groups.SelectMany(static group => group.QuestObjectives).Select(static objective => objective.AssetName)];
            foreach (string language in Languages.All.Where(static language => language != "English"))
            {
                Languages.Set(language);
                Assert.All(texts, static text => Assert.True(Terms.Exists(text), text));
            }
        });
    }

    [Fact]
    public void The_chain_never_runs_out()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            Assert.All(Groups, static group => Assert.InRange(group.QuestObjectives.Count, 1, QuestModel.MAX_QUESTS_PER_LEVEL));
            Assert.IsType<DummyEndQuest>(Groups.Last().QuestObjectives[^1]);
        });
    }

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
            var lost = Groups.SelectMany(static group => group.QuestObjectives).SelectMany(PlacesOf).Where(place => place.scenePath == area).Select(static place => place.exposedReference).Distinct()
                .Where(static name => name != "Island") // one flies there
                .Where(name => ExposedReferenceManager.GetReferenceManagerForKey(area)!.GetReferenceValue(name, out _) is not { } place
                               || !Navigation.Sample(place.Position, out var ground, 3) || !Navigation.FindPath(rider.Object.Position, ground, way, rider.CreateQueryFilter()));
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

    [Fact]
    public void Every_group_begins_and_its_way_can_be_asked_for()
    {
        using var game = GameHost.InBase();
        game.Expect("No gameobjects found for quest Heal the young Pteranodon"); // the camera looks for it, and the player is not in the jungle
        var ranks = game.Do(() => Story.questListsForEachLevel.questListForEachLevel);
        for (int rank = 1; rank <= ranks.Length; rank++)
            for (int group = 0; group < ranks[rank - 1].levelQuests.Length; group++)
            {
                GoTo(game, rank, group);
                Assert.True(game.Player.RunUntil(() => !SceneLoader.loadingScene, 30));
                foreach (var quest in ranks[rank - 1].levelQuests[group].questObjectives)
                {
                    game.Do(() => Story.GoQuestAction(quest));
                    game.Run(0.5f);
                }
            }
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
    public void A_place_counts_once_it_is_reached_and_its_mark_is_gone()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Visit the hatchery");
        var (quest, mark) = game.Do(() => (Quest, Assert.Single(Placed)));

        Put(game, mark);
        game.Run(0.5f);

        Assert.True(game.Do(() => quest.Complete));
        Assert.False(mark.IsAlive);
    }

    [Fact]
    public void Who_is_defeated_stays_so_after_a_restart_and_the_rest_come_back()
    {
        using var saves = new TemporaryFolder();
        using (var game = GameHost.InBase(saves: saves))
        {
            GoTo(game, "Stop the strange riders");
            var raptors = game.Do(() => Placed);
            Assert.Equal(2, raptors.Count);
            int food = game.Do(() => SupplyContainer.Instance.Meat.Amount);
            game.Do(() => raptors[0].Get<BattleEntity>()!.ApplyDamage(Game.LocalRider!.battleEntity, 100000));
            game.Run(1);
            Assert.True(game.Do(() => Quest.Progress == 1 && SupplyContainer.Instance.Meat.Amount > food && Placed.Count == 1));
        }
        using (var game = GameHost.InBase(saves: saves))
        {
            game.Run(1);
            var last = game.Do(() => Assert.Single(Placed));
            game.Do(() => last.Get<BattleEntity>()!.ApplyDamage(Game.LocalRider!.battleEntity, 100000));
            game.Run(1);
            Assert.NotEqual("Stop the strange riders", game.Do(() => Quest.AssetName));
        }
    }

    [Fact]
    public void An_injured_dinosaur_gets_up_when_it_has_its_medicine()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Heal the young Brontosaurus");
        var patient = game.Do(() => Assert.Single(Placed));
        Assert.InRange(patient.LocalScale.X, 0.3f, 0.7f); // a young one
        Put(game, patient);
        game.Do(() =>
        {
            CraftingData.Instance!.CraftingResourcesAndCraftables.GetItem(CraftingResourcesAndCraftableKeys.BASIC_MEDKIT)!.Amount = 1;
            patient.Get<InjuredDino>()!.HealDino();
        });
        Assert.NotEqual("Heal the young Brontosaurus", game.Do(() => Quest.AssetName));

        game.Run(9);
        Assert.True(patient.IsAlive);
        game.Run(2);
        Assert.False(patient.IsAlive);
    }

    [Fact]
    public void Who_is_seen_while_he_sneaks_begins_again_sneaking_and_who_is_not_gets_through()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Sneak past the raptors");
        var section = game.Do(() => Objects.Named("Raptors in the grass")!.Get<SneakSection>()!);
        var raptors = game.Do(() => Placed);
        game.Run(8);
        game.Do(() => section.SneakFailed(raptors[0].Get<Dino>()!));
        Assert.False(game.Player.RunUntil(() => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 3)); // he has not begun
        Put(game, section.startPos!.Object);
        game.Run(0.5f);
        Assert.True(section.CurrentlySneaking);

        game.Do(() => raptors[0].Get<DinoAI>()!.StartMonitoring(Game.LocalRider!));
        Put(game, section.endPos.Object); // he does not get away with it
        Assert.True(game.Player.RunUntil(() => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 8));
        Assert.True(game.Player.RunUntil(() => !GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 15));
        game.Run(0.2f);
        Assert.InRange(game.Do(() => Vector3.Distance(Game.LocalRider!.Object.Position, section.startPos!.Object.Position)), 0, 2);
        Assert.Equal(MovementStyle.SNEAKING, game.Do(() => Game.LocalRider!.joyPawn.JoyMovementStyle));
        Assert.All(raptors, static before => Assert.False(before.IsAlive));
        Assert.Equal(2, game.Do(() => Placed.Count));

        Put(game, section.endPos.Object);
        game.Run(0.5f);
        Assert.Equal(("Find the old compass", MovementStyle.RUNNING), game.Do(() => (Quest.AssetName, Game.LocalRider!.joyPawn.JoyMovementStyle)));
    }

    [Theory]
    [InlineData("Sneak past the raptors", SceneNames.BASE_SCENE, "Raptors in the grass", 262, 140)]
    [InlineData("Sneak past the shadow", SceneNames.SNOW_SCENE, "Vale of the shadow", -213, 276)]
    public void No_rider_gallops_past(string quest, string area, string name, float x, float z)
    {
        using var game = GameHost.InBase();
        if (area != SceneNames.BASE_SCENE) Travel(game, area);
        GoTo(game, quest);
        game.Do(() => CutsceneSkipper.Instance!.SkipButtonCallback());
        HearGroup(game);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        Ride(game, "species/TriceratopsA");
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
        HearGroup(game);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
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
            game.Do(() =>
            {
                var way = (section.endPos.Object.Position - Game.LocalRider!.Object.Position) with { Y = 0 };
                float aside = Numbers.AngleAbout(Camera.Main!.Object.Forward with { Y = 0 }, way, Vector3.UnitY);
                Input.Set(Key.W, MathF.Abs(aside) < 70);
                Input.Set(Key.D, aside > 20);
                Input.Set(Key.A, aside < -20);
            });
            game.Run(0.1f);
            isOver = game.Do(() => Quest.AssetName != "Sneak past the shadow" || GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying);
        }
        Assert.Equal(getsThrough, game.Do(() => Quest.AssetName != "Sneak past the shadow"));
    }

    [Fact]
    public void Who_is_shown_what_can_evolve_stays_in_the_saddle()
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            var grown = (PlayerDino)HabitatManager.Instance.AddDino(Assets.Load<CharacterData>("species/TriceratopsA")!, 1).dinoBlueprint!;
            while (grown.Level < 10) grown.experienceBasedLeveller.IncreaseLevel();
        });
        Ride(game, "species/PteranodonA");
        GoTo(game, "Let a Triceratops evolve");
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        game.Do(() => Story.GoQuestAction(Quest));
        game.Run(1);
        Assert.Equal((ViewNames.DinoIndex, "PteranodonA"), game.Do(() => (MainSceneUIManager.Instance!.CurrentViewName, Game.CurrentMountedDino?.Object.Name)));
    }

    static void Ride(GameHost game, string species)
    {
        game.Do(() =>
        {
            var mount = (PlayerDino)HabitatManager.Instance.AddDino(Assets.Load<CharacterData>(species)!, 1).dinoBlueprint!;
            mount.SetIsSaddled(true);
            HabitatManager.Instance.MoveOutOfHabitat(mount.FacilityEntityID, Game.LocalRider!, progressQuest: false, playAsWild: false);
        });
        game.Run(3);
    }

    [Fact]
    public void His_dinosaur_does_not_arrive_for_the_player()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Meet the guide");
        var place = game.Do(() => Placed[0].Position);
        game.Do(() => DinoSpawner.SpawnOnline(new(DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>("species/TriceratopsA")!, 1, 1, -1, false)), Game.LocalRider!, place, Quaternion.Identity));
        game.Run(1);
        Assert.Equal("Meet the guide", game.Do(() => Quest.AssetName));
    }

    [Fact]
    public void Who_flies_past_the_shadow_is_seen_once_and_can_try_again()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.SNOW_SCENE);
        GoTo(game, "Sneak past the shadow");
        HearGroup(game);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        Ride(game, "species/PteranodonA");
        var section = game.Do(() => Objects.Named("Vale of the shadow")!.Get<SneakSection>()!);
        Put(game, section.startPos!.Object);
        game.Run(1);

        game.Player.Hold(Key.Shift, 2);
        Assert.True(game.Player.RunUntil(() => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 8));
        Assert.True(game.Player.RunUntil(() => !GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 15));
        Assert.False(game.Player.RunUntil(() => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 5));
        Assert.False(game.Do(() => Game.LocalRider!.joyPawn.isFlying));
    }

    [Fact]
    public void Who_is_killed_finds_the_fight_as_it_was()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Stop the strange riders");
        HearGroup(game);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        var stranger = game.Do(() => Placed[0]);
        Assert.True(stranger.Get<Dino>()!.NPCRidden);

        game.Do(() => Game.LocalRider!.battleEntity.ApplyDamage(stranger.Get<BattleEntity>(), 100000));
        Assert.True(game.Player.RunUntil(() => !stranger.IsAlive, 20));
        game.Run(1);

        Assert.Equal("Stop the strange riders", game.Do(() => Quest.AssetName));
        Assert.True(game.Do(() => Placed.All(static rider => rider.Get<Dino>()!.NPCRidden) && Placed.Count == 2 && !Game.LocalRider!.battleEntity.IsDead));
        Assert.False(game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 3)); // he knows what he was told
    }

    [Fact]
    public void Goods_are_handed_in_where_they_are_needed()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Mend the east bridge");
        var bridge = game.Do(() => Assert.Single(Placed));
        var gap = game.Do(() => Objects.Named("Places/East bridge/Boards")!);
        game.Do(() => bridge.Get<ItemDropOff>()!.ItemsDroppedOff());
        Assert.NotEqual("Mend the east bridge", game.Do(() => Quest.AssetName));
        game.Run(1.5f);
        Assert.InRange(game.Do(() => gap.Children.Count(static board => board.IsActive)), 2, 5);
        HearGroup(game);
        Assert.Equal("Seen", game.Do(() => Assert.Single(gap.Children).Name));

        GoTo(game, "Bring medkits to the village");
        game.Do(() => Objects.Named("Delivery")!.Get<ItemDropOff>()!.ItemsDroppedOff());
        Assert.NotEqual("Bring medkits to the village", game.Do(() => Quest.AssetName));
    }

    [Fact]
    public void Each_player_of_a_room_has_his_own_places()
    {
        var service = new ServiceHost();
        using var one = GameHost.InBase(service, "Rexa");
        using var other = GameHost.InBase(service, "Fern");
        foreach (var game in new[] { one, other })
            game.Do(() =>
            {
                OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(1);
                Story.SetCurrentQuestGroupIndex(1);
            });
        Together.Run(1, one, other);

        var (first, second) = (one.Do(() => Quest), other.Do(() => Quest));
        Put(one, one.Do(() => Placed[0]));
        Together.Run(2, one, other);

        Assert.Equal((1, 0), (one.Do(() => first.Progress), other.Do(() => second.Progress)));
        Assert.True(other.Do(() => Placed[0].IsAlive));
    }

    [Fact]
    public void The_story_gives_what_it_needs()
    {
        using var game = GameHost.InBase();
        var habitats = game.Do(() => HabitatManager.Instance);

        GoTo(game, "Tame a Triceratops");
        Assert.InRange(game.Do(() => CraftingData.Instance!.CraftingResourcesAndCraftables.GetAmount(CraftingResourcesAndCraftableKeys.BASIC_TAMER)), 4, 99);

        Assert.Equal(0, game.Do(() => Game.LocalRider!.Object.GetBelow<NetCharacterAppearance>()!.CurrentCharacterAppearanceData.tankIndex));

        GoTo(game, "Feed a Triceratops to level 7");
        Assert.Equal(Species.Pteranodon, game.Do(() => Assert.Single(habitats.GetAllInhabitants()).characterData.species));

        GoTo(game, "Look at the old arch");
        Assert.True(game.Player.RunUntil(() => Game.LocalRider!.MountedDino is not null, 5));

        GoTo(game, "Sneak past the raptors");
        Assert.Null(game.Do(() => Game.LocalRider!.MountedDino));
        Assert.True(game.Do(() => GameManager.Instance!.PlayerVisibilityToggle));
        game.Run(5);
        Assert.False(game.Do(() => GameManager.Instance!.PlayerVisibilityToggle));
        game.Do(() => GameManager.Instance!.TogglePlayerVisibility(true)); // a fight that ends does not show them
        Assert.False(game.Do(() => GameManager.Instance!.PlayerVisibilityToggle));

        Finish(game);
        Assert.True(game.Do(() => GameManager.Instance!.PlayerVisibilityToggle));

        GoTo(game, "Search the mill");
        Assert.True(game.Do(() => habitats.HasValidHabitat(HabitatClass.B)));
    }

    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, false, false)]
    [InlineData(true, true, false)]
    public void After_his_first_night_a_player_is_among_others_if_there_are_any_and_only_then_invited_to_a_match(bool hasService, bool wantsToBeAlone, bool isOnline)
    {
        using var service = hasService ? new ServiceHost() : null;
        using var game = GameHost.InBase(service);
        game.Do(() =>
        {
            if (TransDDOL.Instance!.PlayOfflinePref != wantsToBeAlone) TransDDOL.Instance.SwitchOfflinePreference();
            Net.OfflineMode = true;
            HabitatManager.Instance.AddDino(Keeping.Kind(CharacterDataList.DinosaurIDs.TriceratopsA), 1);
        });
        Together.Run(1, game);

        GoTo(game, "Ride to the quarry");
        double left = game.Do(() => Time.RealSinceStart);
        Together.RunUntil(() => game.Do(() => !SceneLoader.loadingScene), game);
        Assert.InRange(game.Do(() => Time.RealSinceStart) - left, 0, 8);
        Assert.Equal((isOnline, true), game.Do(() => (!Net.OfflineMode, Net.InRoom)));

        GoTo(game, "Feed a Triceratops to level 5");
        HearGroup(game);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        Together.Run(1, game);
        Assert.Equal(isOnline, game.Do(() => Objects.First<EarlyPVPPrompt>() is not null));
        game.Do(() => Objects.First<EarlyPVPPrompt>()?.HidePrompt());
        Assert.True(game.Player.RunUntil(() => Objects.First<EarlyPVPPrompt>() is null, 5));
    }

    [Theory]
    [InlineData("Tame a Velociraptor", "VelociraptorA")]
    [InlineData("Tame the guard of the temple road", "TriceratopsB")]
    [InlineData("Tame a Brontosaurus", "BrontosaurusA")]
    [InlineData("Tame an Ankylosaurus", "AnkylosaurusA")]
    public void Who_is_to_tame_gets_enough_of_the_right_canisters(string objective, string species)
    {
        using var game = GameHost.InBase();
        var canister = game.Do(() => TamingStateMachine.instance!.CaptureState.GetIdealCaptureItemForDino(
            DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>("species/" + species)!, 1, 1, -1, storyAIDino: true)));
        game.Do(() => canister.Amount = 0);

        GoTo(game, objective);

        Assert.InRange(game.Do(() => canister.Amount), TamingCaptureState.CAPTURE_ITEM_PACK_AMOUNT, 99);
    }

    [Fact]
    public void The_way_to_a_herd_leaves_one_that_has_fallen()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Tame an Ankylosaurus");
        Put(game, game.Do(() => Objects.Named("Ankylosaurus herd")!));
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

    [Theory]
    [InlineData(0)]
    [InlineData(2)] // it shows already
    public void The_banner_asks_for_nothing_that_is_done(float seconds)
    {
        using var game = GameHost.InBase();
        game.Run(2);
        GoTo(game, 1, 0);
        HearGroup(game);
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        game.Run(seconds);
        Finish(game);
        game.Run(1.5f);
        Assert.Equal("Ride to the lake", game.Do(static () => Objects.First<QuestNotifier>()!.questDescLabel.text));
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

    [Fact]
    public void A_talk_that_a_film_and_an_arrival_ask_for_is_heard_once()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Ride to the ring of stones");
        HearGroup(game);
        game.Do(() =>
        {
            Objects.First<QuestDialogueHandler>()!.PlayQuestDialogue();
            DialogueManager.Instance!.StopConversationInstant();
        });
        game.Run(0.5f);
        Assert.False(game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 4));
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
    public void The_objective_opens_its_recipe_even_if_that_is_the_first_of_all()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Make three medkits");

        game.Do(() => Story.GoQuestAction(Quest));

        Assert.Equal(ViewNames.Crafting, game.Do(() => MainSceneUIManager.Instance!.CurrentViewName));
    }

    [Fact]
    public void Who_shall_feed_up_to_a_level_is_shown_the_one_he_rides_and_stays_in_the_saddle()
    {
        using var game = GameHost.InBase();
        var mount = game.Do(() =>
        {
            var (first, other) = (Get("TriceratopsA"), Get("TriceratopsB"));
            first.LevelUp(1);
            other.LevelUp(2);
            first.SetIsSaddled(true);
            HabitatManager.Instance.MoveOutOfHabitat(first.FacilityEntityID, Game.LocalRider!, progressQuest: false, playAsWild: false);
            return first;
        });
        GoTo(game, "Feed a Triceratops to level 5");
        HearGroup(game);
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        game.Run(1);

        game.Do(() => Story.GoQuestAction(Quest));

        Assert.Equal((0, mount), game.Do(() => (Quest.Progress, Game.CurrentMountedDino?.dinoBlueprint)));
        Assert.Same(mount, game.Do(static () => DinoIndexViewParent.instance!.dinoToSelectFirst));

        static PlayerDino Get(string kind) => (PlayerDino)HabitatManager.Instance.AddDino(Assets.Load<CharacterData>("species/" + kind)!, 1).dinoBlueprint!;
    }

    [Fact]
    public void The_last_gate_leads_home()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.SNOW_SCENE);
        GoTo(game, "Join the feast");
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Path == SceneNames.BASE_SCENE && !SceneLoader.loadingScene, 30));
    }

    [Fact]
    public void The_camera_shows_the_raptors_before_anybody_speaks_of_them()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Ride to the high grass");
        Put(game, game.Do(() => Placed[0]));
        Assert.True(game.Player.RunUntil(() => IsFilmShown, 2));
        game.Run(1.5f);

        var eye = game.Do(() => GameManager.Instance!.cutsceneSequenceManager.cutsceneCamera.Object);
        Assert.InRange(game.Do(() => Numbers.Angle(eye.Forward, Placed[0].Position - eye.Position)), 0, 5);
        HearGroup(game);
        Assert.False(game.Do(() => IsFilmShown));
    }

    [Fact]
    public void The_hunters_wait_until_the_player_is_near_then_roar_and_attack_when_all_is_said()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.JUNGLE_SCENE);
        GoTo(game, "Stop the hunters");
        var hunter = game.Do(() => Placed[0].Get<DinoAI>()!);
        Assert.False(game.Player.RunUntil(() => IsFilmShown, 5));

        Put(game, game.Do(() => Objects.Named("Quests/River")!));
        Assert.True(game.Player.RunUntil(() => IsFilmShown, 5));
        HearGroup(game);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        Assert.True(game.Player.RunUntil(() => hunter.aiState == DinoAIState.Attacking, 2));
    }

    [Fact]
    public void The_shadow_shows_itself_guards_the_gate_and_lets_the_player_home()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Travel into the snow");
        Travel(game, SceneNames.SNOW_SCENE);
        var glimpse = game.Do(() => Objects.First<ShadowMonster>()!);
        Assert.False(glimpse.evo3Mesh.Object.IsActive);
        game.Run(3);
        Assert.True(glimpse.evo3Mesh.Object.IsActive);
        game.Run(7);
        Assert.False(glimpse.Object.IsActive);

        GoTo(game, "Sneak past the shadow");
        Assert.True(game.Do(() => IsFilmShown));
        HearGroup(game);
        Assert.True(game.Do(() => Assert.Single(Placed) is var shadow && shadow.Get<ShadowMonster>()!.shadowParticle.IsActive && !shadow.Get<TargettableDino>()!.Enabled));

        GoTo(game, "Step into the light");
        game.Do(() => CutsceneSkipper.Instance!.SkipButtonCallback());
        HearGroup(game);
        Assert.True(game.Do(() => Objects.Named("In the gate/Light")!.IsActive));
        Put(game, game.Do(() => Placed[0]));
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Path == SceneNames.BASE_SCENE && !SceneLoader.loadingScene, 30));
    }

    [Theory]
    [InlineData("Sneak past the shadow", SceneNames.SNOW_SCENE, true)]
    [InlineData("Step into the light", SceneNames.SNOW_SCENE, true)]
    [InlineData("Heal the young Pteranodon", SceneNames.JUNGLE_SCENE, false)]
    public void Who_leaves_before_a_talk_hears_it_where_it_belongs(string quest, string area, bool hasFilm)
    {
        using var saves = new TemporaryFolder();
        using (var game = GameHost.InBase(saves: saves))
        {
            Travel(game, area);
            GoTo(game, quest);
            game.Do(static () => Preferences.Protected.Save());
        }
        using (var again = GameHost.InBase(saves: saves))
        {
            Assert.False(again.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 4));
            Travel(again, area);
            if (hasFilm)
            {
                Assert.True(again.Player.RunUntil(static () => IsFilmShown, 2));
                again.Do(static () => CutsceneSkipper.Instance!.SkipButtonCallback());
            }
            HearGroup(again);
        }
    }

    [Fact]
    public void Who_is_called_away_in_a_talk_hears_it_where_it_belongs()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.SNOW_SCENE);
        GoTo(game, "Step into the light");
        var talk = game.Do(static () => Story.QuestsModel!.GetCurrentQuestGroup()!.ConversationBefore);
        bool IsHeard() => DialogueManager.Instance is { IsRunning: true } manager && manager.currentConvo == talk;
        for (int visits = 0; visits < 2; visits++)
        {
            Assert.True(game.Player.RunUntil(static () => IsFilmShown, 3));
            game.Do(static () => CutsceneSkipper.Instance!.SkipButtonCallback());
            HearGroup(game);
            Travel(game, SceneNames.BASE_SCENE);
            Assert.False(game.Player.RunUntil(IsHeard, 4));
            Travel(game, SceneNames.SNOW_SCENE);
        }
    }

    [Fact]
    public void The_story_stays_out_of_a_match_and_goes_on_afterwards()
    {
        using var game = GameHost.InBase();
        game.Do(() => HabitatManager.Instance.AddDino(Assets.Load<CharacterData>("species/TriceratopsA")!, 1));
        GoTo(game, "Step into the light");

        Travel(game, SceneNames.SNOW_SCENE, RoomType.Survival);
        Assert.False(game.Player.RunUntil(() => IsFilmShown, 2));

        Travel(game, SceneNames.SNOW_SCENE);
        Assert.True(game.Player.RunUntil(() => IsFilmShown, 2));
        Assert.False(game.Do(() => Objects.Named("Dominus at the old gate")!.Get<DinoMob>()!.Enabled));
    }

    [Fact]
    public void Outside_the_base_the_area_of_the_objective_is_marked_among_the_others()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.JUNGLE_SCENE);
        GoTo(game, "Bring the letter home to Mara");
        HearGroup(game);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        game.Run(4);
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());
        game.Run(1);
        Assert.Equal((true, "Home gate"), game.Do(() => (Story.drawNavPath!.IsDrawing, Story.drawNavPath.Target?.Name))); // the way home

        game.Do(() => Story.GoQuestAction(Quest));
        game.Run(1);

        var zones = game.Do(() => ZoneSelectPopup.Instance!);
        Assert.Equal((true, false), game.Do(() => (zones.baseButton.Object.Find("Seal")!.IsActive, zones.snowButton.Object.Find("Seal")!.IsActive)));
    }

    [Theory]
    [InlineData("Drive off raptors", 1)]
    [InlineData("Stop the strange riders", 0)]
    public void A_wild_raptor_counts_only_where_any_will_do(string objective, int progress)
    {
        using var game = GameHost.InBase();
        GoTo(game, objective);
        game.Do(() =>
        {
            var raptor = DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>("species/VelociraptorA")!, 1, 1, -1, storyAIDino: true);
            Game.LocalRider!.DefeatedDino(DinoSpawner.SpawnAIDino(raptor, null, Game.LocalRider.Object.Position, Quaternion.Identity, worldPositionStays: false, isOwnedByPlayer: false));
            Assert.Equal(progress, Quest.Progress);
        });
    }

    [Theory]
    [InlineData("Feed a Triceratops to level 10", 1, false)]
    [InlineData("Feed a Triceratops to level 10", 2, true)]
    [InlineData("Let a Triceratops evolve", 1, false)]
    [InlineData("Let a Triceratops evolve", 2, true)]
    [InlineData("Study herbal medicine", 1, false)]
    [InlineData("Study herbal medicine", 2, true)]
    public void What_the_player_has_done_before_he_was_asked_counts(string objective, int evolution, bool counts)
    {
        using var game = GameHost.InBase();
        game.Do(() => HabitatManager.Instance.AddDino(Assets.Load<CharacterData>("species/TriceratopsA")!, evolution));
        var quest = game.Do(() => Groups.SelectMany(static group => group.QuestObjectives).First(quest => quest.AssetName == objective));
        if (counts) game.Do(() => HabitatManager.Instance.GetAllInhabitants()[^1].LevelUp(10));
        if (counts && quest is ResearchQuest research) game.Do(() => CraftingData.Instance!.Research.CompleteResearch(research.RecipeToResearch.researchID));
        GoTo(game, objective);

        HearGroup(game);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());

        Assert.Equal(counts, game.Player.RunUntil(() => quest.Complete, 6));
    }

    [Fact]
    public void Whose_new_dinosaur_takes_the_last_place_for_a_habitat_need_not_build_one()
    {
        const int habitatPlaces = 9;
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            while (HabitatManager.Instance.builtHabitats.Count < habitatPlaces - 1) HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.B);
        });
        GoTo(game, "Build a new habitat");
        var quest = game.Do(() => Quests[0]);
        HearGroup(game);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        game.Run(3);
        Assert.False(game.Do(() => quest.Complete));

        game.Do(() => HabitatManager.Instance.AddDino(Assets.Load<CharacterData>("species/Trex")!, 1));
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());
        Assert.True(game.Player.RunUntil(() => quest.Complete, 6));
    }

    [Fact]
    public void A_lost_thing_is_picked_up()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Find the old compass");
        var quest = game.Do(() => Quest);
        game.Do(() => Assert.Single(Placed).Get<CraftingResource>()!.GatherResource());
        game.Run(2);
        Assert.True(game.Do(() => quest.Complete));
        Assert.Equal(1, game.Do(() => CraftingData.Instance!.CraftingResourcesAndCraftables.GetAmount(CraftingResourcesAndCraftableKeys.QUEST_ITEM1)));
    }

    [Fact]
    public void Who_is_put_into_the_saddle_while_he_picks_something_up_steers_as_a_rider()
    {
        using var game = GameHost.InBase();
        game.Do(() => ((PlayerDino)HabitatManager.Instance.AddDino(Assets.Load<CharacterData>("species/TriceratopsA")!, 1).dinoBlueprint!).SetIsSaddled(true));
        GoTo(game, "Find the old compass");
        HearGroup(game);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());
        var compass = game.Do(() => Assert.Single(Placed));
        Put(game, compass);
        game.Run(1);

        game.Do(() => Game.LocalRider!.GoGatherResource(compass.Get<CraftingResource>()!));
        Assert.True(game.Player.RunUntil(() => Game.CurrentMountedDino is not null, 10));
        game.Run(3);

        Assert.Equal(MoveMode.Tank, game.Do(() => Game.LocalRider!.joyPawn.moveMode));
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
    public void While_he_studies_the_player_is_led_to_what_he_can_do_meanwhile()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Study saddles for giants");
        HearGroup(game);
        game.Do(static () =>
        {
            DialogueManager.Instance!.StopConversationInstant();
            CraftingData.Instance!.Research.StartResearch(((ResearchQuest)Quest).RecipeToResearch.researchID);
        });
        game.Run(2);
        Assert.Equal(("Mine iron for the saddle", "4m "), game.Do(static () => (Objects.First<ActiveQuestManager>()!.ActiveQuest!.AssetName, Objects.First<MainMenuQuestDisplay>()!.waitTime!.text[..3])));

        game.Do(static () =>
        {
            Story.QuestsModel!.CheckQuantityMet(Quests[1], 16);
            MainSceneUIManager.Instance!.ClearAllPopups();
        });
        game.Run(2);
        Assert.Equal(("Study saddles for giants", "4m "), game.Do(static () => (Objects.First<ActiveQuestManager>()!.ActiveQuest!.AssetName, Objects.First<MainMenuQuestDisplay>()!.popout.objectiveCount.text[..3])));

        game.Do(static () => CraftingData.Instance!.Research.CompleteResearch(((ResearchQuest)Quest).RecipeToResearch.researchID));
        game.Run(1);
        Assert.Equal("Make an Ankylosaurus saddle", game.Do(static () => Objects.First<ActiveQuestManager>()!.ActiveQuest!.AssetName));
    }

    [Fact]
    public void Herds_that_are_too_strong_stay_away_from_the_roads_of_the_story()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.JUNGLE_SCENE);
        foreach (var (quest, herd) in new[] { ("Find the camp of the riders", "Guards of the temple"), ("Look after the nests", "Ankylosaurus herd"), ("Turn the raptors round", "Raptor pack") })
        {
            GoTo(game, quest);
            Assert.False(game.Do(() => Objects.Named(herd)!.Get<DinoMob>()!.Enabled), herd);
        }
    }
}
