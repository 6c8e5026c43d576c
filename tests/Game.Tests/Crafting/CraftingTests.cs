using static PexloGames.CraftingResourcesAndCraftableKeys;

namespace PexloGames.Tests;

public sealed class CraftingTests : IDisposable
{
    const string page = "CraftingPage/Place/Middle/", make = page + "Paper/Recipe/Make";

    readonly TemporaryFolder saves = new();
    GameHost game;

    public CraftingTests()
    {
        game = GameHost.InBase(saves: saves, prepare: () => Preferences.Protected.SetInt("PlayerLevel", 5));
        game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 5);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
    }

    static CraftableContainer Bag => CraftingData.Instance!.CraftingResourcesAndCraftables;

    public void Dispose()
    {
        game.Dispose();
        saves.Dispose();
    }

    void Has(params (CraftingResourcesAndCraftableKeys Item, int Amount)[] things) => game.Do(() =>
    {
        foreach (var (item, amount) in things) Bag.GetItem(item)!.AddSupply(amount - Bag.GetAmount(item), true);
    });

    void Open(string tab, string recipe)
    {
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Crafting));
        game.Run(1.5f);
        game.Player.Click(page + "Lists/Tabs/" + tab);
        game.Run(0.5f);
        var card = game.Do(() => Objects.All<RecipePanel>().First(panel => panel.Object.Name == recipe).Object.Path);
        game.Player.Click(card);
        game.Run(0.5f);
    }

    void CloseAndPlayAgain(DateTime now)
    {
        game.Dispose();
        game = new GameHost(saves: saves);
        game.Do(() =>
        {
            TimeProvider.Instance = new SetClock(now);
            Scenes.Load(SceneNames.INIT_SCENE);
        });
        game.RunUntilHome();
        game.SendHerdsAway();
        if (game.Player.RunUntil(() => Objects.First<PackOfferUI>() is not null, 4))
            game.Do(() => Objects.First<PackOfferController>()!.HideOffer(Objects.First<PackOfferUI>()!));
        game.Run(1);
    }

    [Fact]
    public void Medicine_and_a_tool_are_made_on_the_page_and_cost_what_it_says()
    {
        Has((HERB, 20), (IRON, 10));
        int medkits = game.Do(() => Bag.GetAmount(BASIC_MEDKIT));
        Open("Medicines", "Basic Medkit");
        game.Player.Click(make);
        Open("Gathering", "Simple Pickaxe");
        game.Player.Click(make);
        game.Run(3);
        Assert.Equal((medkits + 1, 12, 4, 1), game.Do(() => (Bag.GetAmount(BASIC_MEDKIT), Bag.GetAmount(HERB), Bag.GetAmount(IRON),
            CraftingData.Instance!.Tools.GetHighestTierTool(ToolType.METAL))));
        Assert.False(game.Do(() => Objects.Named(make)?.IsActive == true)); // one pickaxe is enough
    }

    [Fact]
    public void A_saddle_is_made_for_whoever_waits_in_the_pen_though_an_older_one_wears_his()
    {
        var task = game.Do(static () => new CraftQuest { RecipeToCraft = Assets.Load<CraftingRecipe>("crafting/recipes/Velociraptor Saddle")! });
        game.Do(static () => Keeping.Give("VelociraptorA").SetIsSaddled(true));
        Assert.True(game.Do(() => task.IsDoneAlready));

        game.Do(static () => Keeping.Catch(CharacterDataList.DinosaurIDs.VelociraptorA));
        Assert.False(game.Do(() => task.IsDoneAlready));
    }

    [Theory]
    [InlineData(0.15f), InlineData(0.5f), InlineData(1f)]
    public void Who_clicks_too_often_makes_nothing_that_he_has_not_chosen(float pace)
    {
        Has((IRON, 20), (HERB, 20));
        game.Do(() =>
        {
            var quest = new CraftQuest { requiredProgress = 1, RecipeToCraft = Assets.Load<CraftingRecipe>("crafting/recipes/Repair Part")! };
            var controller = Objects.First<CraftingController>()!;
            controller.ClearProgressQuestRecipes();
            controller.AddCraftingQuest(quest, progressQuest: true);
            controller.CalculateRequiredQuestQuantities();
            controller.OnQuestItemCrafted.Add((_, _) => controller.ClearProgressQuestRecipes());
        });
        Open("Gathering", "Repair Part");
        var button = game.Do(() => Objects.Named(make)!.GetAbove<Interface>()!.ToScreen(Objects.Named(make)!.Position));
        for (int i = 0; i < 6; i++)
        {
            game.Player.Tap(button);
            game.Run(pace);
        }
        Assert.Equal((1, 15), game.Do(() => (Bag.GetAmount(QUEST_ITEM_REPAIRPART), Bag.GetAmount(IRON))));

        // What he chooses himself he can make at once.
        foreach (string tool in (string[])["Simple Pickaxe", "Simple Sickle"])
        {
            game.Player.Click(game.Do(() => Objects.All<RecipePanel>().First(panel => panel.Object.Name == tool).Object.Path));
            game.Run(0.2f);
            game.Player.Click(make);
        }
        Assert.Equal((10, 5), game.Do(() => (Bag.GetAmount(HERB), Bag.GetAmount(IRON))));
    }

    [Theory]
    [InlineData(0.3f), InlineData(1f)]
    public void Who_clicks_on_while_the_page_leads_to_the_next_task_makes_it_only_after_a_pause(float pace)
    {
        StorySteps.GoTo(game, "Make a Stegosaurus saddle");
        StorySteps.HearOut(game);
        game.Do(static () =>
        {
            foreach (var item in Bag.CraftingItems.Where(static item => item.IsRawResource)) item.AddSupply(50, true);
        });
        Open("Gathering", "Simple Sickle");
        var button = game.Do(() => Objects.Named(make)!.GetAbove<Interface>()!.ToScreen(Objects.Named(make)!.Position));
        for (float seconds = 0; seconds < 5; seconds += pace)
        {
            game.Player.Tap(button);
            game.Run(pace);
        }
        Assert.Equal((1, 0), game.Do(() => (CraftingData.Instance!.Tools.GetHighestTierTool(ToolType.HERB), Bag.GetAmount(STEGOSAURUS_SADDLE))));

        game.Run(1);
        for (int saddles = 1; saddles <= 2; saddles++) // now he means it
        {
            game.Player.Tap(button);
            Assert.Equal(saddles, game.Do(() => Bag.GetAmount(STEGOSAURUS_SADDLE)));
            game.Run(0.2f);
        }
    }

    [Fact]
    public void What_is_missing_can_be_paid_with_gems()
    {
        Has((HERB, 1));
        int medkits = game.Do(() => Bag.GetAmount(BASIC_MEDKIT)), gems = game.Do(() => SupplyContainer.Instance.Gems.Amount);
        Open("Medicines", "Basic Medkit");
        game.Player.Click(make);
        game.Run(1);
        Assert.Equal(medkits, game.Do(() => Bag.GetAmount(BASIC_MEDKIT)));

        game.Do(() => Objects.First<NeedMoreCurrencyPopup>()!.spendButton.Click());
        Assert.Equal((medkits + 1, gems - 1), game.Do(() => (Bag.GetAmount(BASIC_MEDKIT), SupplyContainer.Instance.Gems.Amount)));
    }

    [Fact]
    public void A_tool_that_was_paid_with_gems_is_not_offered_again()
    {
        Open("Gathering", "Simple Pickaxe");
        game.Player.Click(make);
        game.Run(1);
        game.Do(() => Objects.First<NeedMoreCurrencyPopup>()!.spendButton.Click());
        game.Run(1);
        Assert.Equal((false, true), game.Do(() => (Objects.Named(make) is not null, Objects.Named(page + "Paper/Recipe/Why") is not null)));
    }

    [Fact]
    public void The_page_makes_what_it_shows_after_something_else_was_made_in_a_popup()
    {
        Has((HERB, 20), (IRON, 20));
        Open("Medicines", "Basic Medkit");
        var popup = game.Do(() => Objects.First<CraftingUI>()!.ShowUIIfRecipeVisible(CraftingData.Instance!.Recipes.GetItemRecipe(TRICERATOPS_SADDLE)!.ID, null,
            null)!);
        game.Run(1);
        game.Do(popup.craftButton.Click);
        game.Run(1);
        Assert.Equal((1, "Basic Medkit"), game.Do(() => (Bag.GetAmount(TRICERATOPS_SADDLE), Objects.Named(page + "Paper/Recipe/Name")!.Get<Label>()!.text)));
    }

    [Fact]
    public void The_bar_of_research_keeps_up_with_the_clock()
    {
        var clock = new DateTime(2030, 1, 1, 12, 0, 0);
        game.Do(() => TimeProvider.Instance = new SetClock(clock));
        Has((HERB, 20));
        Open("Medicines", "Herbal Medicine");
        game.Player.Click(make);
        game.Do(() => TimeProvider.Instance = new SetClock(clock.AddSeconds(30)));
        game.Run(1);
        Assert.Equal("50%", game.Do(() => Objects.Named(page + "Paper/Recipe/Research/Percent")!.Get<Label>()!.text));

        // Its price stands on the button also after the page was away.
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        game.Run(1);
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Crafting));
        game.Run(1);
        Assert.Equal("1", game.Do(() => Objects.Named(page + "Paper/Recipe/Research/Skip/Face/Text")!.Get<Label>()!.text));

        // In the very moment of its end it is not over yet, and then it is.
        game.Do(() => TimeProvider.Instance = new SetClock(clock.AddMinutes(1)));
        game.Run(0.1f);
        game.Do(() => TimeProvider.Instance = new SetClock(clock.AddMinutes(1).AddSeconds(1)));
        game.Run(0.5f);
        Assert.Null(game.Do(() => Objects.Named(page + "Paper/Recipe/Research/Clock")));
        game.Player.Click(make);
        Assert.True(game.Do(() => CraftingData.Instance!.Research.IsComplete(1)));
    }

    [Fact]
    public void What_comes_with_a_purchase_can_be_made_at_once()
    {
        Open("Saddle", "Triceratops Saddle");
        var saddle = game.Do(() => Objects.All<RecipePanel>().First(static panel => panel.Object.Name == "Tyrannosaurus Saddle"));
        Assert.True(game.Do(() => saddle.lockedIcon.Object.ActiveSelf || saddle.rankReqIcon.Object.ActiveSelf));
        game.Do(() => DinoPurchaseHandler.UnlockDinosaur(Keeping.Kind(CharacterDataList.DinosaurIDs.Trex)));
        Assert.False(game.Do(() => saddle.lockedIcon.Object.ActiveSelf || saddle.rankReqIcon.Object.ActiveSelf));
    }

    [Fact]
    public void The_second_one_of_a_kind_brings_nothing_new_to_the_page()
    {
        List<int> news = [];
        game.Do(() =>
        {
            CraftingData.Instance!.Research.OnResearchCompleted.Add(news.Add);
            for (int hatched = 0; hatched < 2; hatched++) DinoPurchaseHandler.UnlockDinosaur(Keeping.Kind(CharacterDataList.DinosaurIDs.Trex));
        });
        Assert.NotEmpty(news);
        Assert.Distinct(news);
    }

    [Fact]
    public void The_page_opens_with_what_the_story_wants_made_unless_somebody_asks_for_something_else()
    {
        string Shown() => game.Do(() => Objects.Named(page + "Paper/Recipe/Name")!.Get<Label>()!.text);
        game.Do(() =>
        {
            var story = OversightModel.Instance.StoryQuestController;
            for (int group = 0; !story.QuestsModel!.GetCurrentQuests().Any(static quest => quest is CraftQuest); group++)
                story.SetCurrentQuestGroupIndex(group);
            foreach (var before in story.QuestsModel.GetCurrentUncompletedQuests().TakeWhile(static quest => quest is not CraftQuest))
                story.QuestsModel.CheckQuantityMet(before, before.requiredProgress);
        });
        game.Run(2);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        game.Run(1);
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Crafting));
        game.Run(1.5f);
        Assert.Equal("Improved Medkit", Shown());

        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        game.Run(1.5f);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        game.Run(1);
        game.Do(() => Objects.First<CraftingController>()!.ShowIngredientRecipe(CraftingData.Instance!.Recipes.GetItemRecipe(BASIC_MEDKIT)!.ID));
        game.Run(1.5f);
        Assert.Equal("Basic Medkit", Shown());
    }

    [Fact]
    public void The_choice_stays_when_the_story_asks_for_something_else()
    {
        Open("Gathering", "Simple Knife");
        game.Do(() =>
        {
            var controller = Objects.First<CraftingController>()!;
            controller.AddCraftingQuest(new CraftQuest { requiredProgress = 1, RecipeToCraft = CraftingData.Instance!.Recipes.GetItemRecipe(BASIC_MEDKIT)! },
                progressQuest: true);
            controller.ClearProgressQuestRecipes();
        });
        Assert.Equal("Simple Knife", game.Do(() => Objects.Named(page + "Paper/Recipe/Name")!.Get<Label>()!.text));
    }

    [Fact]
    public void Every_recipe_opens_before_the_story_ends_and_its_tab_before_the_story_asks_for_it() => game.Do(() =>
    {
        var ranks = Assets.Load<ProgressQuestsList>("story/Story")!.QuestListForEachLevel;
        var tabs = Objects.First<CraftingUI>()!.tabSwitcher.tabs;
        Assert.All(CraftingData.Instance!.Recipes.RecipeList, recipe => Assert.InRange(recipe.unlockRequirements.PlayerLevelPrerequisite, 0, ranks.Count));
        foreach (var (before, rank) in ranks.Index())
            foreach (var (place, group) in rank.LevelQuests.Index())
                foreach (var quest in group.QuestObjectives)
                {
                    if (((quest as CraftQuest)?.RecipeToCraft ?? (quest as ResearchQuest)?.RecipeToResearch) is not { } recipe) continue;

                    int tab = CraftingUI.Tabs.GetValueOrDefault(recipe.RecipeCategory, CraftingUI.Tabs[RecipeCategory.TOOLS]);
                    var opens = tabs[tab].tabButton.Object.Get<LevelButtonLocker>() is { } locker ? (locker.unlockLevel, locker.unlockQuest) : (0, 0);
                    Assert.True(opens.CompareTo((before + 1, place)) <= 0 && recipe.unlockRequirements.PlayerLevelPrerequisite <= before + 1, recipe.AssetName);
                }
    });

    /// <summary>There is only one at a time, and the story may ask for another one the moment after it has begun.</summary>
    [Fact]
    public void No_research_keeps_the_story_waiting_for_long() => game.Do(static () =>
        Assert.All(CraftingData.Instance!.Research.ResearchRecipes, static research => Assert.InRange(research.MinutesToComplete, 0, 10)));

    [Fact]
    public void Research_goes_on_while_the_game_is_closed_and_leads_to_something_new()
    {
        var clock = new DateTime(2030, 1, 1, 12, 0, 0);
        game.Do(() => TimeProvider.Instance = new SetClock(clock));
        Has((HERB, 20));
        Open("Medicines", "Herbal Medicine");
        game.Player.Click(make);
        game.Run(0.5f);
        Assert.Equal((10, 15), game.Do(() => (Bag.GetAmount(HERB), Bag.GetAmount(DATA))));

        CloseAndPlayAgain(clock.AddDays(-365)); // the clock was a year ahead
        var left = game.Do(() => CraftingData.Instance!.Research.GetResearchTimeDelay(1)!.CompletionTime - TimeProvider.Now);
        Assert.InRange(left.TotalMinutes, 0, 3);
        clock = clock.AddDays(-365);

        CloseAndPlayAgain(clock.AddMinutes(1));
        Assert.False(game.Do(() => CraftingData.Instance!.Research.ReadyToComplete(1)));

        CloseAndPlayAgain(clock.AddMinutes(3));
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Crafting)); // and there it waits
        game.Run(1.5f);
        game.Player.Click(make);
        game.Run(0.5f);
        Assert.True(game.Do(() => CraftingData.Instance!.Recipes.GetItemRecipe(IMPROVED_MEDKIT)!.Unlocked));
        Assert.Equal("Improved Medkit", game.Do(() => Objects.Named(page + "Paper/Recipe/Name")!.Get<Label>()!.text));

        CloseAndPlayAgain(clock.AddMinutes(4));
        Assert.Equal((true, 0), game.Do(() => (CraftingData.Instance!.Research.IsComplete(1), CraftingData.Instance.Research.CurrentResearchProjects.Count)));
    }

    /// <summary>The research opens the saddles of three hunters, and the story is about one of them.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void What_the_story_asks_for_next_is_chosen_from_what_was_learnt(bool onThePage)
    {
        StorySteps.GoTo(game, 11, 2);
        var research = game.Do(static () =>
        {
            var research = Assets.Load<CraftingRecipe>("crafting/research/Saddles for Hunters")!;
            CraftingData.Instance!.Research.CompleteResearch(Assets.Load<CraftingRecipe>("crafting/research/Saddles for Giants")!.ResearchID);
            return research;
        });
        game.Run(1);
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        game.Run(1);
        if (onThePage)
        {
            game.Do(() => Objects.First<CraftingUI>()!.SelectRecipe(research.ID, null));
            game.Run(1.5f);
        }
        game.Do(() => CraftingData.Instance!.Research.CompleteResearch(research.ResearchID));
        if (!onThePage) game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Crafting));
        game.Run(1.5f);
        Assert.Equal("Tyrannosaurus Saddle", game.Do(() => Objects.Named(page + "Paper/Recipe/Name")!.Get<Label>()!.text));
    }

    [Fact]
    public void A_click_on_what_has_to_be_researched_first_leads_there_and_what_waited_for_it_comes_next()
    {
        string Says(string part) => game.Do(() => Objects.Named(page + "Paper/Recipe/" + part)!.Get<Label>()!.text);
        var clock = new DateTime(2030, 1, 1, 12, 0, 0);
        Has((HERB, 20));
        game.Do(() =>
        {
            TimeProvider.Instance = new SetClock(clock);
            CraftingData.Instance!.Research.StartResearch(5);
        });
        Open("Medicines", "Improved Medkit");
        Assert.Equal("Research Herbal Medicine", Says("Before/Lines/Knowledge"));
        game.Player.Click(page + "Paper/Recipe/Before");
        game.Run(0.5f);
        Assert.Equal("Herbal Medicine", Says("Name"));

        game.Do(() => TimeProvider.Instance = new SetClock(clock.AddMinutes(4)));
        game.Run(0.5f);
        Assert.Equal("Complete Stronger Canisters", Says("Before/Lines/Knowledge"));
        game.Player.Click(page + "Paper/Recipe/Before");
        game.Run(0.5f);
        Assert.Equal("Stronger Canisters", Says("Name"));
        game.Player.Click(make);
        game.Run(2);
        Assert.Equal("Herbal Medicine", Says("Name"));
        game.Player.Click(make);
        Assert.True(game.Do(() => CraftingData.Instance!.Research.CurrentlyResearching(1)));
    }

    [Fact]
    public void Finished_research_is_told_once_and_marks_the_bag_until_it_is_taken()
    {
        var clock = new DateTime(2030, 1, 1, 12, 0, 0);
        (bool Marked, bool Told) After(float seconds)
        {
            game.Run(seconds);
            return game.Do(static () => (Objects.Named("Ways/Bag/Ready") is not null, UIFramework.Instance!.IsShowingInfo));
        }
        game.Do(() =>
        {
            TimeProvider.Instance = new SetClock(clock);
            CraftingData.Instance!.Research.StartResearch(1);
        });
        Assert.Equal((false, false), After(7));

        game.Do(() => TimeProvider.Instance = new SetClock(clock.AddMinutes(3)));
        Assert.Equal((true, true), After(1));
        Assert.Equal((true, false), After(7));

        game.Do(static () => CraftingData.Instance!.Research.CompleteResearch(1));
        Assert.Equal((false, false), After(1));
    }

    [Fact]
    public void A_habitat_is_begun_on_the_page_and_stands_when_its_time_is_over()
    {
        var clock = new DateTime(2030, 1, 1, 12, 0, 0);
        game.Do(() => TimeProvider.Instance = new SetClock(clock));
        Has((HERB, 20), (IRON, 20));
        int built = game.Do(() => HabitatManager.Instance.builtHabitats.Count), silver = game.Do(() => SupplyContainer.Instance.Gold.Amount);
        Open("Homes", "A Basic");
        game.Player.Click(make);
        game.Run(0.5f);
        Assert.Equal((ViewNames.Main, silver - 500, built), game.Do(() => (MainSceneUIManager.Instance!.CurrentViewName!.Value,
            SupplyContainer.Instance.Gold.Amount, HabitatManager.Instance.builtHabitats.Count)));

        CloseAndPlayAgain(clock.AddMinutes(6));
        Assert.Equal(built + 1, game.Do(() => HabitatManager.Instance.builtHabitats.Count));
    }

    [Fact]
    public void Who_has_spent_the_silver_that_came_with_a_task_gets_it_again_once()
    {
        StorySteps.GoTo(game, "Build a new habitat");
        (ViewNames?, PopupWindow?) BuildWithoutSilver()
        {
            game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 5);
            game.Do(static () =>
            {
                DialogueManager.Instance!.StopConversationInstant();
                SupplyContainer.Instance.Gold.Amount = 100;
            });
            Has((HERB, 20), (IRON, 20));
            game.Run(1);
            game.Do(static () => Objects.First<CraftingUI>()!.SelectRecipe(CraftingData.Instance!.Recipes.GetHabitatRecipe(HabitatClass.A)!.ID, null));
            game.Run(1.5f);
            game.Player.Click(make);
            game.Run(0.5f);
            return game.Do(static () => (MainSceneUIManager.Instance!.CurrentViewName, MainSceneUIManager.Instance.CurrentPopup as PopupWindow));
        }
        Assert.Equal((ViewNames.Main, null), BuildWithoutSilver());
        Assert.Equal(0, game.Do(static () => SupplyContainer.Instance.Gold.Amount));

        Assert.IsType<NeedMoreCurrencyPopup>(BuildWithoutSilver().Item2);
    }

    [Fact]
    public void Quests_bring_the_recipes_of_what_they_ask_for_and_of_its_parts()
    {
        var quest = new CraftQuest { requiredProgress = 1 };
        var (whole, part) = game.Do(() => (CraftingData.Instance!.Recipes.GetItemRecipe(QUEST_ITEM_BRACE_ADV)!,
            CraftingData.Instance.Recipes.GetItemRecipe(QUEST_ITEM_BRACE)!));
        var controller = game.Do(() => Objects.First<CraftingController>()!);
        bool Listed(CraftingRecipe recipe) => game.Do(() => controller.craftingUI.GetRecipePanel(recipe.ID) is not null);
        int told = -1;
        Has((IRON, 50), (HERB, 50), (EMBER, 50));
        game.Do(() =>
        {
            controller.ClearProgressQuestRecipes();
            quest.RecipeToCraft = whole;
            controller.OnQuestItemCrafted.Add((_, recipe) => told = recipe.ID);
            controller.AddCraftingQuest(quest, progressQuest: true);
            controller.CalculateRequiredQuestQuantities();
        });
        Assert.Equal((true, true, 2), (Listed(whole), Listed(part), controller.QuestRecipeQuantities[part]));

        game.Do(() => controller.Craft(part, null));
        game.Do(() => controller.Craft(part, null));
        Assert.Equal((false, -1), (Listed(part), told));

        game.Do(() => controller.Craft(whole, null));
        Assert.Equal((whole.ID, 0, 1), (told, game.Do(() => Bag.GetAmount(QUEST_ITEM_BRACE)), game.Do(() => Bag.GetAmount(QUEST_ITEM_BRACE_ADV))));
    }

    [Fact]
    public void What_a_quest_wants_is_handed_in_once()
    {
        Has((QUEST_ITEM_REPAIRPART, 5));
        int handedIn = 0;
        var place = game.Do(() =>
        {
            var quest = new UseItemsQuest { RequiredItems = new() { [Bag.GetItem(QUEST_ITEM_REPAIRPART)!] = 3 } };
            var dropOff = Objects.First<ItemDropOff>()!;
            dropOff.Initialise(quest);
            dropOff.ItemsUsed.Add(_ => handedIn++);
            return dropOff;
        });
        game.Do(place.TryUseItems);
        game.Do(place.TryUseItems);
        Assert.Equal((1, 2), (handedIn, game.Do(() => Bag.GetAmount(QUEST_ITEM_REPAIRPART))));
        game.Run(11);
        Assert.False(place.IsAlive);
    }
}

public class TierTests
{
    [Theory]
    [InlineData(0, "")]
    [InlineData(4, "IV")]
    [InlineData(14, "XIV")]
    public void Tiers_are_written_in_roman_numbers(int tier, string text) => Assert.Equal(text, RecipePanel.IntToRomanNumeral(tier));
}
