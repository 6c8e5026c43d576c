using System.Text.RegularExpressions;
using static PexloGames.Tests.StorySteps;

namespace PexloGames.Tests;

/// <summary>The story as it is written, with its places in the areas.</summary>
public partial class StoryTests
{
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
            Assert.DoesNotContain(Groups.SelectMany(static group => group.QuestObjectives.Skip(1)), static quest => quest is UseItemsQuest); // only the first can be delivered
        });
    }

    /// <summary>Content names groups by rank and number. Whoever puts one in between finds here what has to move with the others.</summary>
    [Fact]
    public void What_waits_for_the_story_waits_for_the_task_that_it_means()
    {
        using var game = new GameHost();
        string folder = Repository.Folder("content");
        var ranks = game.Do(static () => Assets.Load<ProgressQuestsList>("story/Story")!.QuestListForEachLevel);
        var waiting = ((string[])["templates", "assets"]).SelectMany(part => Directory.GetFiles(Path.Combine(folder, part), "*.json", SearchOption.AllDirectories))
            .SelectMany(file => Group().Matches(File.ReadAllText(file)).Select(place => (File: Path.GetFileNameWithoutExtension(file),
                Task: ranks[int.Parse(place.Groups[1].Value) - 1].LevelQuests[int.Parse(place.Groups[2].Value)].QuestObjectives[0].AssetName)))
            .ToHashSet();
        Assert.Equivalent(new HashSet<(string, string)>
        {
            ("Base", "Ride to the quarry"), ("Story", "Ride to the quarry"), ("Common", "Ride to the quarry"), ("SkillsButton", "Drive off raptors"),
            ("DinoIndex", "Drive off raptors"), ("Crafting", "Gather herbs"), ("Jungle", "Defend the soup pot"), ("Jungle", "Meet Ansa at the east bridge"), ("Progression", "Travel into the snow"),
            ("Snow", "Put the three stones into the gate"),
        }, waiting, strict: true);
    }

    [GeneratedRegex(@"(?:unlockLevel|rank|thresholdPlayerLevel|requiredPlayerLevel|opensInStory)"": \[?(\d+), (?:""(?:unlockQuest|quest|thresholdQuestIndex|requiredQuestIndex)"": )?(\d+)")]
    private static partial Regex Group();

    /// <summary>They take long, so each game plays every third rank.</summary>
    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public void Every_group_begins_and_its_way_can_be_asked_for(int firstRank)
    {
        using var game = GameHost.InBase(withHerds: true);
        game.Expect("No gameobjects found for quest Heal the young Pteranodon"); // the camera looks for it, and the player is not in the jungle
        var ranks = game.Do(() => Story.questListsForEachLevel.questListForEachLevel);
        for (int rank = firstRank; rank <= ranks.Length; rank += 3)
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

    /// <summary>In saves from when the gate was only to be found, its group has begun without the stones.</summary>
    [Fact]
    public void Whoever_stands_before_the_gate_has_the_stones()
    {
        using var saves = new TemporaryFolder();
        using (var game = GameHost.InBase(saves: saves))
        {
            GoTo(game, "Put the three stones into the gate");
            game.Do(() => Assert.True(Stones.UseSupply(3)));
        }
        using var again = GameHost.InBase(saves: saves);
        again.Run(1);
        Assert.Equal(("Put the three stones into the gate", 3), again.Do(() => (Quest.AssetName, Stones.Amount)));
    }

    static Supply Stones => Assets.Load<Supply>("crafting/items/Strange Fossil")!;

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
    public void His_dinosaur_does_not_arrive_for_the_player()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Meet the guide");
        var place = game.Do(() => Placed[0].Position);
        game.Do(() => DinoSpawner.SpawnOnline(new(DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>("species/TriceratopsA")!, 1, 1, -1, false)),
            Game.LocalRider!, place, Quaternion.Identity));
        game.Run(1);
        Assert.Equal("Meet the guide", game.Do(() => Quest.AssetName));
    }

    [Fact]
    public void Goods_are_handed_in_where_they_are_needed()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Mend the east bridge");
        var bridge = game.Do(() => Assert.Single(Placed));
        var gap = game.Do(() => Objects.Named("Places/East bridge/Boards")!);
        game.Do(static () => Objects.First<ChatUI>()!.Show());
        game.Do(() => bridge.Get<ItemDropOff>()!.ItemsDroppedOff());
        Assert.NotEqual("Mend the east bridge", game.Do(() => Quest.AssetName));
        game.Run(3);
        Assert.DoesNotContain(game.Do(() => gap.Children.ToArray()), static board => board.IsActive); // he is to see how it is mended
        game.Do(static () => Objects.First<ChatUI>()!.Hide());
        game.Run(1.5f);
        Assert.InRange(game.Do(() => gap.Children.Count(static board => board.IsActive)), 2, 5);
        Assert.True(game.Player.RunUntil(() => bridge.IsAlive && Dither.IsSeenThrough(bridge.GetBelow<MeshRenderer>()!), 7)); // softly, as he still stands there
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

        game.Do(() => new RideFirstDinoActivation().Activate());
        Assert.True(game.Player.RunUntil(() => Game.LocalRider!.MountedDino is not null, 5));

        GoTo(game, "Sneak past the raptors");
        Assert.Null(game.Do(() => Game.LocalRider!.MountedDino));

        GoTo(game, "Search the mill");
        Assert.True(game.Do(() => habitats.HasValidHabitat(HabitatClass.B)));

        GoTo(game, "Sneak past the shadow");
        Assert.False(game.Do(static () => NetPlayersManager.instance!.IsHidingFor(HidingReason.Quest))); // only the film does, which shows the way
        game.Run(5);
        Assert.False(game.Do(() => GameManager.Instance!.PlayerVisibilityToggle));
        game.Do(() => GameManager.Instance!.TogglePlayerVisibility(true)); // a fight that ends does not show them
        Assert.False(game.Do(() => GameManager.Instance!.PlayerVisibilityToggle));

        Finish(game);
        Assert.True(game.Do(() => GameManager.Instance!.PlayerVisibilityToggle));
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
            Keeping.Give("TriceratopsA");
        });
        Together.Run(1, game);

        GoTo(game, "Ride to the quarry");
        double left = game.Do(() => Time.RealSinceStart);
        Together.RunUntil(() => game.Do(() => !SceneLoader.loadingScene), game);
        Assert.InRange(game.Do(() => Time.RealSinceStart) - left, 0, 8);
        Together.Run(3, game); // nobody waits for a service that is slow to answer
        Assert.Equal((isOnline, true), game.Do(() => (!Net.OfflineMode, Net.InRoom)));

        GoTo(game, "Feed a Triceratops to level 5");
        HearOut(game);
        Together.Run(1, game);
        Assert.Equal(isOnline, game.Do(() => Objects.First<EarlyPVPPrompt>() is not null));
        game.Do(() => Objects.First<EarlyPVPPrompt>()?.HidePrompt());
        Assert.True(game.Player.RunUntil(() => Objects.First<EarlyPVPPrompt>() is null, 5));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Who_leaves_the_game_or_his_room_during_the_talk_is_invited_to_a_match_when_he_has_heard_it(bool playsOn)
    {
        using var saves = new TemporaryFolder();
        using var service = new ServiceHost();
        using (var game = GameHost.InBase(service, saves: saves))
        {
            game.Do(() => Keeping.Give("TriceratopsA"));
            GoTo(game, "Feed a Triceratops to level 5");
            Together.Run(2, game);
            if (playsOn)
            {
                game.Do(static () => TransDDOL.Instance!.LoadMainScene());
                Together.Run(1, game);
                game.RunUntilHome();
                AssertIsInvited(game);
                return;
            }
        }
        using var again = GameHost.InBase(service, saves: saves);
        AssertIsInvited(again);

        static void AssertIsInvited(GameHost game)
        {
            HearOut(game);
            Together.Run(1, game);
            Assert.True(game.Do(static () => Objects.First<EarlyPVPPrompt>() is not null));
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)] // it shows already
    public void The_banner_asks_for_nothing_that_is_done(float seconds)
    {
        using var game = GameHost.InBase();
        game.Run(2);
        GoTo(game, 1, 0);
        HearOut(game);
        game.Run(seconds);
        Finish(game);
        game.Run(1.5f);
        Assert.Equal("Ride to the lake", game.Do(static () => Objects.First<QuestNotifier>()!.questDescLabel.text));
    }

    [Fact]
    public void The_objective_opens_its_recipe_even_if_that_is_the_first_of_all()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Make three medkits");

        game.Do(() => Story.GoQuestAction(Quest));

        Assert.Equal(ViewNames.Crafting, game.Do(() => MainSceneUIManager.Instance!.CurrentViewName));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_crafting_page_leads_on_to_what_the_story_needs_next_and_closes_after_the_last_if_he_wants_nothing_else(bool wantsMore)
    {
        const string make = "CraftingPage/Place/Middle/Paper/Recipe/Make";

        using var game = GameHost.InBase();
        GoTo(game, "Make a Stegosaurus saddle");
        HearGroup(game);
        var (saddle, sickle) = game.Do(static () => (Quests[0], Quests[1]));
        game.Do(static () =>
        {
            DialogueManager.Instance!.StopConversationInstant();
            Assets.Load<CraftableItem>("crafting/items/Herb")!.Amount = 20;
        });
        game.Run(1);
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Crafting));
        game.Run(1.5f);

        game.Player.Click(make);
        Assert.Equal((true, false), game.Do(() => (saddle.Complete, sickle.Complete)));
        game.Run(2.5f);
        game.Player.Click(make);
        Assert.True(game.Do(() => sickle.Complete));
        game.Run(0.5f);
        if (wantsMore) game.Player.Click("CraftingPage/Place/Middle/Lists/Tabs/Taming Items");
        Assert.Equal(!wantsMore, game.Player.RunUntil(static () => MainSceneUIManager.Instance!.CurrentViewName == ViewNames.Follow, 5));
    }

    [Fact]
    public void Whoever_holds_the_food_button_feeds_as_far_as_he_can_and_finds_the_next_task_on_the_same_page()
    {
        using var game = GameHost.InBase();
        var grown = game.Do(static () => Keeping.Give("TriceratopsA", 2));
        game.Do(() => grown.LevelUp(grown.CurrentLevelCap - 1 - grown.Level));
        GoTo(game, "Feed a Triceratops to level 20");
        HearGroup(game);
        game.Do(static () =>
        {
            DialogueManager.Instance!.StopConversationInstant();
            SupplyContainer.Instance.Meat.AddSupply(9000, true);
        });
        game.Run(1);
        game.Do(static () => Story.GoQuestAction(Quests[0]));
        game.Run(1);

        var food = game.Do(static () => Interface.Main!.ToScreen(Objects.First<CharacterFeeder>()!.button.Object.Position));
        game.Player.Touch(food, true);
        Assert.True(game.Player.RunUntil(() => grown.Level == grown.CurrentLevelCap, 8));
        game.Player.Touch(food, false);
        Assert.DoesNotContain(game.Log, static entry => entry.Text.Contains("Dino at Max Level!"));
        game.Run(8);
        Assert.Equal((ViewNames.DinoIndex, "Let a Triceratops grow as big as it can"), game.Do(static () => (MainSceneUIManager.Instance!.CurrentViewName, Quests[0].AssetName)));
    }

    [Theory]
    [InlineData("Feed a Triceratops to level 10", 1, false)]
    [InlineData("Feed a Triceratops to level 10", 2, true)]
    [InlineData("Let a Triceratops evolve", 1, false)]
    [InlineData("Let a Triceratops evolve", 2, true)]
    [InlineData("Research herbal medicine", 1, false)]
    [InlineData("Research herbal medicine", 2, true)]
    [InlineData("Make a Stegosaurus saddle", 1, false)]
    [InlineData("Make a Stegosaurus saddle", 2, true)]
    public void What_the_player_has_done_before_he_was_asked_counts(string objective, int evolution, bool counts)
    {
        using var game = GameHost.InBase();
        game.Do(() => Keeping.Give("TriceratopsA", evolution));
        var quest = game.Do(() => Groups.SelectMany(static group => group.QuestObjectives).First(quest => quest.AssetName == objective));
        if (counts) game.Do(() => HabitatManager.Instance.GetAllInhabitants()[^1].LevelUp(10));
        if (counts && quest is ResearchQuest research) game.Do(() => CraftingData.Instance!.Research.CompleteResearch(research.RecipeToResearch.researchID));
        if (quest is CraftQuest)
            game.Do(() =>
            {
                Keeping.Give("StegosaurusA").SetIsSaddled(true);
                Keeping.Give("StegosaurusA").SetIsSaddled(counts);
            });
        GoTo(game, objective);

        HearOut(game);
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());

        Assert.Equal(counts, game.Player.RunUntil(() => quest.Complete, 6));
    }

    [Theory]
    [InlineData("Tame a Stegosaurus")]
    [InlineData("Build a new habitat")]
    [InlineData("Make three medkits")]
    [InlineData("Gather herbs for the soup")]
    [InlineData("Feed a Triceratops to level 30")]
    public void Whoever_has_what_his_task_asks_for_sees_it_count_and_is_not_led_away(string objective)
    {
        using var game = GameHost.InBase(withHerds: true);
        var quest = game.Do(() => Groups.SelectMany(static group => group.QuestObjectives).First(quest => quest.AssetName == objective));
        game.Do(() =>
        {
            if (quest is TameQuest) Keeping.Give("StegosaurusA");
            else if (quest is CharLevelQuest) Keeping.Give("TriceratopsA", 3).LevelUp(29);
            else if (quest is CollectQuest herbs) herbs.ResourceToGather.Amount = 40;
            else if (quest is CraftQuest { RecipeToCraft.RecipeType: RecipeType.ITEM } medkits)
                CraftingData.Instance!.CraftingResourcesAndCraftables.GetItem(medkits.RecipeToCraft.Item)!.Amount = 4;
            else while (HabitatManager.Instance.GetNumberOfHabitats(HabitatClass.A) < 3) HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A);
        });
        GoTo(game, objective);
        game.Run(1);
        Assert.Equal((false, false), game.Do(() => (quest.Complete, Story.drawNavPath!.IsDrawing))); // he is to see it count
        HearOut(game);
        game.Do(() => Story.GoQuestAction(quest));
        game.Run(0.2f);
        Assert.Equal((ViewNames.Follow, false), game.Do(() => (MainSceneUIManager.Instance!.CurrentViewName, Story.drawNavPath!.IsDrawing)));
        Assert.True(game.Player.RunUntil(() => quest.Complete || Story.drawNavPath!.IsDrawing && Objects.First<ActiveQuestManager>()!.ActiveQuest == quest, 6));
        Assert.True(game.Do(() => quest.Complete));
        Assert.DoesNotContain(game.Log, static entry => entry.Text.Contains("Tame one first"));
    }

    [Theory]
    [InlineData("Gather herbs for the soup")]
    [InlineData("Tame a Stegosaurus")]
    public void Whoever_uses_up_or_sells_what_was_to_count_is_led_on(string objective)
    {
        using var game = GameHost.InBase();
        GoTo(game, objective);
        HearOut(game);
        game.Run(1);
        var caught = game.Do(static () => Quests[0] is TameQuest ? Story.QuestObjectiveSpawner!.GetGameObjectsForQuest(Quests[0]).Single().Get<Dino>() : null);
        game.Do(() =>
        {
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings);
            if (caught is not null) Story.OnDinoCaught(caught);
            else ((CollectQuest)Quests[0]).ResourceToGather.Amount = 40;
            Story.RaiseUpdateQuestDestination(); // a herd has come
        });
        game.Run(0.5f);
        Assert.False(game.Do(static () => Story.drawNavPath!.IsDrawing));
        game.Do(() =>
        {
            if (caught is null) ((CollectQuest)Quests[0]).ResourceToGather.Amount = 0;
            else
            {
                caught.DestroyDino();
                Story.OnDinoTamed(caught, caught.species);
            }
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow);
        });
        Assert.True(game.Player.RunUntil(static () => Story.drawNavPath!.IsDrawing, 3));
    }

    /// <summary>Or whoever starts the game again could sell what he gets and catches with it, as often as he likes.</summary>
    [Fact]
    public void What_comes_with_a_task_comes_once_unless_it_is_of_no_other_use()
    {
        using var game = new GameHost();
        game.Do(static () => Assert.All(Groups.SelectMany(static group => group.RepeatableQuestActivations)
            .Concat(Assets.Load<ProgressQuestsList>("story/Story")!.QuestListForEachLevel.SelectMany(static rank => rank.questActivations)), static change =>
        {
            Assert.False(change is AddDinoActivation or BuildHabitatActivation);
            if (change is GiveSupplyActivation { supplyToGive: var gift }) Assert.Same(Stones, gift);
        }));
    }

    /// <summary>Or it would be done before he has heard of it.</summary>
    [Fact]
    public void What_a_task_gives_does_not_do_it()
    {
        using var game = new GameHost();
        game.Do(static () => Assert.All(Groups, static group =>
        {
            var given = group.RepeatableQuestActivations.Concat(group.onceOnlyQuestActivations).OfType<GiveSupplyActivation>()
                .Select(static gift => gift.supplyToGive).ToArray();
            Assert.All(group.QuestObjectives.Where(static quest => quest.countsFrom > 0), quest => Assert.DoesNotContain(quest switch
            {
                CollectQuest gather => gather.ResourceToGather,
                CraftQuest craft => Assets.Load<CraftableContainer>("crafting/Inventory")!.GetItem(craft.RecipeToCraft.Item),
                _ => null,
            }, given));
        }));
    }

    /// <summary>Or whoever has spent it would have to look for it, though nobody has asked him to, or could only pay with gems.</summary>
    [Fact]
    public void What_a_task_takes_comes_with_it_or_is_gathered_for_it()
    {
        using var game = new GameHost();
        game.Do(static () => Assert.All(Groups, static group =>
        {
            var gifts = group.onceOnlyQuestActivations.OfType<GiveSupplyActivation>().Where(static gift => gift.useAmountAsMinimum).ToArray();
            foreach (var (thing, amount) in group.QuestObjectives
                .SelectMany(static quest => (quest as CraftQuest)?.RecipeToCraft.ingredients ?? (quest as ResearchQuest)?.RecipeToResearch.ingredients ?? []))
                Assert.True(group.QuestObjectives.OfType<CollectQuest>().Any(gathering => gathering.ResourceToGather == thing)
                    || gifts.Any(gift => gift.supplyToGive == thing && gift.amountToAdd >= amount),
                    $"{group.QuestObjectives[0].AssetName}: {amount} {thing.AssetName}");
        }));
    }

    [Fact]
    public void Whoever_has_made_his_saddle_already_need_not_mine_for_it()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Mine iron for the saddle");
        HearOut(game);
        game.Do(static () => Story.ItemCrafted(null, new(Quests.OfType<CraftQuest>().Single().RecipeToCraft.ID)));
        Assert.True(game.Player.RunUntil(static () => Quests.All(static quest => quest.AssetName != "Mine iron for the saddle"), 9));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_takes_the_last_place_for_another_habitat_need_not_build_one(bool buildsIt)
    {
        const int habitatPlaces = 9;
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            while (HabitatManager.Instance.builtHabitats.Count < habitatPlaces - 1) HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.B);
        });
        GoTo(game, "Build a new habitat");
        var quest = game.Do(() => Quests[0]);
        HearOut(game);
        game.Run(3);
        Assert.False(game.Do(() => quest.Complete));

        game.Do(() =>
        {
            if (buildsIt) HabitatManager.Instance.BuildHabitat(HabitatClass.C);
            else Keeping.Give("Trex");
        });
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());
        Assert.True(game.Player.RunUntil(() => quest.Complete, 6));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_fought_with_another_dinosaur_or_sold_the_hurt_one_heals_that_which_is_left(bool sells)
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            var home = HabitatManager.Instance;
            foreach (string kind in new[] { "AnkylosaurusA", "StegosaurusA" }) home.AddDino(Assets.Load<CharacterData>("species/" + kind)!, 1);
            foreach (var dino in home.GetAllInhabitants().Skip(sells ? 0 : 1)) dino.CurrentHealth = 1000;
        });
        GoTo(game, "Heal your first dinosaur");
        var quest = game.Do(static () => Quest);
        if (sells) game.Do(static () => DinoSellHandler.Instance!.SellDino(HabitatManager.Instance.builtHabitatsInScene[0].Dinos[0]));
        HearOut(game);
        game.Run(4);
        game.Do(() =>
        {
            Assert.False(quest.Complete);
            HabitatManager.Instance.GetAllInhabitants()[^1].ResetHealth();
            Assert.True(quest.Complete);
        });
    }

    [Fact]
    public void Who_lacks_something_for_what_he_is_to_make_is_led_from_one_to_the_next_until_he_has_it()
    {
        using var game = GameHost.InBase();
        var herb = game.Do(static () => Assets.Load<CraftableItem>("crafting/items/Herb")!);
        GoTo(game, "Make three medkits");
        game.Do(() =>
        {
            foreach (var (supply, amount) in ((CraftQuest)Quest).RecipeToCraft.ingredients) supply.Amount = amount;
            herb.Amount = 0;
            Story.GoQuestAction(Quest);
        });
        for (int picked = 0; herb.Amount < game.Do(static () => ((CraftQuest)Quest).RecipeToCraft.ingredients[Assets.Load<CraftableItem>("crafting/items/Herb")!]); picked++)
        {
            Assert.True(picked < 20);
            SceneObject? next = null;
            Assert.True(game.Player.RunUntil(() => (next = Story.drawNavPath!.Target) is { Tag: "Herb" }, 5));
            game.Do(() => next!.Get<CraftingResource>()!.GatherResource());
            game.Run(2);
        }
        Assert.False(game.Do(static () => Story.drawNavPath!.IsDrawing));
    }

    [Fact]
    public void The_arrows_end_with_the_last_herb_and_he_can_make_it_though_he_has_spent_the_silver()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Make a Stegosaurus saddle");
        HearOut(game);
        SceneObject? last = null;
        game.Do(static () =>
        {
            var herbs = Assets.Load<CraftableItem>("crafting/items/Herb")!;
            herbs.Amount = ((CraftQuest)Quests[0]).RecipeToCraft.ingredients[herbs] - 1;
            SupplyContainer.Instance.Gold.Amount = 0;
            Story.GoQuestAction(Quests[0]);
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow);
        });
        Assert.True(game.Player.RunUntil(() => (last = Story.drawNavPath!.Target) is { Tag: "Herb" }, 5));
        game.Do(() => last!.Get<CraftingResource>()!.SetAmount(1));
        game.Do(() => last!.Get<CraftingResource>()!.GatherResource());
        Assert.True(game.Player.RunUntil(() => game.Told == "You have everything now. Open Crafting", 4));
        game.Frames(2);
        Assert.Equal((false, null), game.Do(static () => (Story.drawNavPath!.IsDrawing, Objects.First<MapUpdater>()!.QuestTarget)));
        var saddle = game.Do(static () => (CraftQuest)Quests[0]);
        game.Do(() => Objects.First<CraftingController>()!.Craft(saddle.RecipeToCraft, null));
        Assert.Equal((true, 0), game.Do(() => (saddle.Complete, SupplyContainer.Instance.Gold.Amount)));
    }

    [Fact]
    public void Who_uses_up_what_his_task_takes_is_led_to_more_without_asking()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Make canisters");
        HearOut(game);
        game.Run(1);
        Assert.False(game.Do(IsLedToIron));
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Crafting));
        game.Do(static () => Assets.Load<CraftableItem>("crafting/items/Iron")!.Amount = 0);
        game.Run(1);
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        Assert.True(game.Player.RunUntil(IsLedToIron, 5));

        game.Do(static () => Story.QuestsModel!.CheckQuantityMet(Quest, 1)); // he has bought the iron for the first one
        game.Run(1);
        Assert.True(game.Do(IsLedToIron));

        static bool IsLedToIron() => Story.drawNavPath!.IsDrawing && Story.drawNavPath.Target?.Tag == "Iron";
    }

    [Fact]
    public void Who_has_sold_the_one_he_was_to_tame_is_led_to_where_the_next_one_comes()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.JUNGLE_SCENE);
        GoTo(game, "Find a Tyrannosaurus of your own");
        game.Do(static () => Placed[0].Get<Dino>()!.DestroyDino());
        game.Frames(1);
        game.Do(static () => Story.GoQuestAction(Quest));
        Assert.True(game.Player.RunUntil(static () => Story.drawNavPath!.Target is { Name: "Fork" }, 2));
        game.Run(21);
        Assert.Same(game.Do(static () => Assert.Single(Placed)), game.Do(static () => Story.drawNavPath!.Target));
    }

    [Fact]
    public void A_task_that_counts_levels_begins_with_those_he_has()
    {
        using var game = GameHost.InBase();
        game.Do(static () => Keeping.Give("TriceratopsA").LevelUp(4));
        GoTo(game, "Feed a Triceratops to level 7");
        Assert.Equal((true, 5), game.Do(static () => (QuestDialogueHandler.IsTalkAhead || DialogueManager.IsAnybodyTalking, Quest.Progress)));
        GoTo(game, "Make medkits for the market");
        Assert.Equal(5, game.Do(static () => Quests.Single(static quest => quest is CharLevelQuest).Progress));
        GoTo(game, "Feed a Triceratops to level 2");
        Assert.Equal(1, game.Do(static () => Quest.Progress)); // one meal is left for him
    }

    [Fact]
    public void After_the_end_there_is_something_left_to_do_and_what_he_has_already_counts()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Find a Tyrannosaurus of your own");
        var tyrant = game.Do(static () => Quest);
        game.Do(static () => Story.GoQuestAction(Quest));
        Assert.True(game.Do(static () => ZoneSelectPopup.Instance!.IsOpen));
        game.Do(() =>
        {
            Story.OnDinoTamed(DinoSpawner.SpawnAIDino(Keeping.Wild(CharacterDataList.DinosaurIDs.Trex, 6), null, default, Quaternion.Identity, true, false), Species.Tyrannosaurus);
            Assert.False(tyrant.Complete); // he has sold it
            Keeping.Give("Trex"); // from an egg
        });
        HearOut(game);
        game.Do(static () => MainSceneUIManager.Instance!.ClearAllPopups());
        Assert.True(game.Player.RunUntil(() => tyrant.Complete, 6));
    }

    /// <summary>Each rank from the tenth on leads to the next, up to the highest. What cannot be done ends its bar.</summary>
    [Fact]
    public void The_ranks_after_the_end_lead_on_to_the_highest()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            var bank = OversightModel.Instance.PlayerXpBank;
            bank.DevSetPlayerLevel(10);
            Story.SetCurrentQuestGroupIndex(Story.QuestsModel!.GetCurrentRankQuestList().LevelQuests.Count - 1);
            bank.InitialiseXP(Story.QuestsModel.GetNumCompletedQuests(), Story.QuestsModel.GetCurrentRankQuestList().GetNumberOfQuests()); // as if he had done all before
            int gems = SupplyContainer.Instance.Gems.Amount, gained = 0;
            for (int rank = bank.PlayerLevel; Quest is not DummyEndQuest; rank = bank.PlayerLevel)
            {
                Story.QuestsModel.CheckQuantityMet(Quests[0], Quests[0].requiredProgress);
                if (bank.PlayerLevel == rank) continue;

                Assert.InRange(SupplyContainer.Instance.Gems.Amount - gems, 10, 100);
                (gems, gained) = (SupplyContainer.Instance.Gems.Amount, gained + 1);
            }
            Assert.Equal((PlayerXpBank.MAX_PLAYER_LEVEL, 23, Story.QuestsModel.XpToEarn), (bank.PlayerLevel, gained, bank.CurrentXpForLevel));
        });
    }

    /// <summary>In an earlier version it had fewer objectives.</summary>
    [Fact]
    public void A_group_that_has_got_more_objectives_since_gives_its_presents_once()
    {
        using var saves = new TemporaryFolder();
        using (var game = GameHost.InBase(saves: saves))
        {
            GoTo(game, 10, 0);
            game.Do(static () =>
            {
                Preferences.Protected.SetInt(ProgressQuestModel.PROG_QUEST_GROUP_INDEX_KEY, 0);
                Preferences.Protected.SetInt(PlayerXpBank.PLAYER_LEVEL_KEY, 12);
                Preferences.Plain.SetInts("ProgQuestProgress", [0, -1, -1, -1, -1]);
                Preferences.Plain.SetInts("ProgQuestReqQuantity", [1, -1, -1, -1, -1]);
            });
        }
        using var again = GameHost.InBase(saves: saves);
        Assert.Equal((2, 0), again.Do(static () => (Quests.Count, Assets.Load<Supply>("crafting/items/Superior Tamer")!.Amount)));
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
        using var game = GameHost.InBase(withHerds: true);
        game.Do(() => Keeping.Give("TriceratopsA").SetIsSaddled(true));
        GoTo(game, "Find the old compass");
        HearOut(game);
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());
        var compass = game.Do(() => Assert.Single(Placed));
        Put(game, compass);
        game.Run(1);

        game.Do(() => Game.LocalRider!.GoGatherResource(compass.Get<CraftingResource>()!));
        game.Run(0.5f);
        game.Do(() => new RideFirstDinoActivation().Activate());
        Assert.True(game.Player.RunUntil(() => Game.CurrentMountedDino is not null, 10));
        game.Run(3);

        Assert.Equal(MoveMode.Tank, game.Do(() => Game.LocalRider!.joyPawn.moveMode));
    }

    [Fact]
    public void While_he_studies_the_player_is_led_to_what_he_can_do_meanwhile()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Research saddles for giants");
        HearGroup(game);
        game.Do(static () =>
        {
            DialogueManager.Instance!.StopConversationInstant();
            CraftingData.Instance!.Research.StartResearch(((ResearchQuest)Quest).RecipeToResearch.researchID);
        });
        game.Run(2);
        Assert.Equal(("Mine iron for the saddle", "0m "), game.Do(static () => (Objects.First<ActiveQuestManager>()!.ActiveQuest!.AssetName,
            Objects.First<MainMenuQuestDisplay>()!.waitTime!.text[..3])));
        game.Do(static () =>
        {
            SceneObject strip = Objects.First<MainMenuQuestDisplay>()!.wait!, chat = Objects.First<ChatPreviewParent>()!.chatOpenButton;
            Assert.True(strip.Position.Y - strip.Get<Widget>()!.Size.Y / 2 > chat.Position.Y + chat.Get<Widget>()!.Size.Y / 2, "The chat's button lies over the second objective");
        });

        game.Do(static () =>
        {
            Story.QuestsModel!.CheckQuantityMet(Quests[1], 16);
            MainSceneUIManager.Instance!.ClearAllPopups();
        });
        game.Run(2);
        Assert.Equal(("Research saddles for giants", "0m "), game.Do(static () => (Objects.First<ActiveQuestManager>()!.ActiveQuest!.AssetName,
            Objects.First<MainMenuQuestDisplay>()!.popout.objectiveCount.text[..3])));

        game.Do(static () => DevConsole.Instance!.AddMinutes(5));
        game.Run(1);
        Assert.Equal("0/1", game.Do(static () => Objects.First<MainMenuQuestDisplay>()!.popout.objectiveCount.text));

        game.Do(static () => CraftingData.Instance!.Research.CompleteResearch(((ResearchQuest)Quest).RecipeToResearch.researchID));
        game.Run(1);
        Assert.Equal("Make an Ankylosaurus saddle", game.Do(static () => Objects.First<ActiveQuestManager>()!.ActiveQuest!.AssetName));
    }

    [Fact]
    public void While_another_study_is_in_the_way_the_player_can_go_on_too()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Research saddles for giants");
        HearOut(game);
        game.Do(static () =>
        {
            var research = CraftingData.Instance!.Research;
            research.StartResearch(research.ResearchRecipes.First(static other => other != ((ResearchQuest)Quest).RecipeToResearch).ResearchID);
        });
        game.Run(1);
        Assert.Equal("Mine iron for the saddle", game.Do(static () => Objects.First<ActiveQuestManager>()!.ActiveQuest!.AssetName));
    }

    [Fact]
    public void A_finished_study_leaves_him_the_task_that_he_is_doing()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Research saddles for giants");
        HearOut(game);
        game.Do(static () => CraftingData.Instance!.Research.StartResearch(((ResearchQuest)Quest).RecipeToResearch.researchID));
        game.Run(1);
        game.Do(static () => DevConsole.Instance!.AddMinutes(5));
        game.Run(1);
        Assert.Equal("Mine iron for the saddle", game.Do(static () => Objects.First<ActiveQuestManager>()!.ActiveQuest!.AssetName));
        game.Do(static () => Story.QuestsModel!.CheckQuantityMet(Quests[1], 16));
        game.Run(1);
        Assert.Equal("Research saddles for giants", game.Do(static () => Objects.First<ActiveQuestManager>()!.ActiveQuest!.AssetName));
    }

    [Fact]
    public void A_finished_study_does_not_stop_him_at_a_place_that_he_only_passes()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Research herbal medicine");
        HearOut(game);
        game.Do(static () => CraftingData.Instance!.Research.StartResearch(((ResearchQuest)Quest).RecipeToResearch.researchID));
        game.Do(static () => Story.QuestsModel!.CheckQuantityMet(Quests[1], Quests[1].requiredProgress));
        game.Run(1);
        Assert.Equal("Ride through the wood", game.Do(static () => Objects.First<ActiveQuestManager>()!.ActiveQuest!.AssetName));

        game.Do(static () => DevConsole.Instance!.AddMinutes(5));
        game.Do(static () => Story.DestinationReached(Quests[1]));
        game.Run(1);
        Assert.Equal("Ride south to the gate", game.Do(static () => Objects.First<ActiveQuestManager>()!.ActiveQuest!.AssetName));
    }

    [Fact]
    public void The_way_to_food_stays_when_a_herd_comes_or_goes()
    {
        using var game = GameHost.InBase(withHerds: true);
        game.Do(static () => Keeping.Give("TriceratopsA"));
        GoTo(game, "Feed a Triceratops to level 5");
        HearOut(game);
        Assert.True(game.Player.RunUntil(static () => Quests[0].Progress == 1, 5));
        game.Run(1);

        game.Do(static () =>
        {
            SupplyContainer.Instance.Meat.UseSupply(SupplyContainer.Instance.Meat.Amount);
            Story.GoQuestAction(Quests[0]);
        });
        Assert.True(game.Player.RunUntil(static () => Story.drawNavPath!.IsDrawing, 5));
        game.Do(static () => Story.RaiseUpdateQuestDestination());
        game.Run(1);
        Assert.True(game.Do(static () => Story.drawNavPath!.IsDrawing));
        Assert.True(game.Do(static () => Story.drawNavPath!.Target) is { } goal && (goal.Get<DinoMob>() is not null || goal.Get<Dino>() is not null)); // no gate
    }

    [Fact]
    public void An_objective_that_is_no_longer_asked_for_brings_nothing()
    {
        using var game = GameHost.InBase();
        var before = game.Do(static () => Quest);
        GoTo(game, "Make canisters");
        game.Do(() =>
        {
            int experience = OversightModel.Instance.PlayerXpBank.CurrentXpForLevel;
            Story.IncreaseQuestProgress(before);
            Assert.Equal((experience, false), (OversightModel.Instance.PlayerXpBank.CurrentXpForLevel, before.Complete));
        });
    }
}
