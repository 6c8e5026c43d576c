using static PexloGames.Tests.StorySteps;

namespace PexloGames.Tests;

/// <summary>Whatever a player has spent, sold or filled before, the story leaves him a way.</summary>
public class SpendthriftTests
{
    /// <summary>Silver and data come with the tasks, and all else grows somewhere.</summary>
    [Fact]
    public void Who_has_spent_all_he_had_can_make_what_he_is_asked_for_from_what_he_gathers()
    {
        using var game = GameHost.InBase();
        var ranks = game.Do(static () => Story.questListsForEachLevel.questListForEachLevel);
        for (int rank = 1; rank <= ranks.Length; rank++)
            foreach (var (place, group) in ranks[rank - 1].levelQuests.Index().Where(static group => group.Item.questObjectives.Any(static quest => quest is CraftQuest or ResearchQuest)))
            {
                GoTo(game, rank, place);
                foreach (var recipe in group.questObjectives.Select(static quest => (quest as CraftQuest)?.RecipeToCraft ?? (quest as ResearchQuest)?.RecipeToResearch).OfType<CraftingRecipe>())
                    game.Do(() =>
                    {
                        SpendAll();
                        foreach (var (thing, amount) in recipe.ingredients)
                            if (QuestController.GrowsSomewhere(thing)) thing.Amount = amount;
                        Assert.True(recipe.Unlocked, $"Rank {rank}: {recipe.AssetName} is locked");
                        bool isMade = false;
                        Story.CraftingController!.Craft(recipe, () => isMade = true);
                        Assert.True(isMade, $"Rank {rank}: {recipe.AssetName}");
                        if (recipe.RecipeType == RecipeType.RESEARCH) CraftingData.Instance!.Research.CompleteResearch(recipe.ResearchID);
                    });
            }
    }

    /// <summary>What is made only for a task can be used for nothing else.</summary>
    [Fact]
    public void Who_has_used_up_what_he_is_to_bring_gets_it_again()
    {
        using var game = GameHost.InBase();
        var ranks = game.Do(static () => Story.questListsForEachLevel.questListForEachLevel);
        foreach (var (before, rank) in ranks.Index())
            foreach (var (place, group) in rank.levelQuests.Index())
                foreach (var needed in group.questObjectives.Select(static quest => (quest as UseItemsQuest)?.RequiredItems ?? (quest as HealQuest)?.RequiredMedicine).OfType<SupplyRequirementsDictionary>())
                {
                    GoTo(game, before + 1, place);
                    game.Do(() =>
                    {
                        SpendAll();
                        foreach (var (thing, amount) in needed)
                            Assert.True(Story.QuestsModel!.Replaces(thing, amount)
                                || CraftingData.Instance!.Recipes.GetItemRecipe(((CraftableItem)thing).Craftable)?.RecipeType == RecipeType.QUEST, $"Rank {before + 1}: {thing.AssetName}");
                    });
                }
    }

    [Fact]
    public void Whose_places_are_all_taken_gets_the_home_for_a_tyrant_as_soon_as_he_has_sold_another()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            while (HabitatManager.Instance.CanBuildHabitat()) HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A);
        });
        GoTo(game, "Find a Tyrannosaurus of your own");
        game.Run(2);
        game.Do(static () =>
        {
            Assert.False(HabitatManager.Instance.HasValidHabitat(HabitatClass.C));
            DinoSellHandler.Instance!.SellHabitat(HabitatManager.Instance.builtHabitatsInScene[^1]);
        });
        Assert.True(game.Player.RunUntil(static () => HabitatManager.Instance.HasValidHabitat(HabitatClass.C), 3));
    }

    /// <summary>Research, silver and building for a larger one would take longer than it waits in the pen.</summary>
    [Fact]
    public void Who_is_to_keep_a_giant_has_room_for_it_though_two_others_live_in_his_only_rocks()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.C);
            foreach (string other in new[] { "Trex", "Trex" }) Keeping.Give(other);
        });
        GoTo(game, "Find a Spinosaurus of your own");
        HearOut(game);
        Travel(game, SceneNames.JUNGLE_SCENE);
        game.Run(1);
        game.Do(static () =>
        {
            Assert.False(HabitatManager.Instance.HasValidHabitat(HabitatClass.C));
            var (taming, wild) = (TamingStateMachine.instance!, Placed.Single().Get<Dino>()!);
            taming.StartTamingProccess(wild);
            taming.SuccessState.Keep(wild);
            taming.GoToState(TamingStateName.Success);
            Assert.True(HabitatManager.Instance.HasValidHabitat(HabitatClass.C));
        });
    }

    [Fact]
    public void Who_is_to_fly_reads_why_the_one_that_he_was_given_is_not_there()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            while (HabitatManager.Instance.CanBuildHabitat()) HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A);
        });
        GoTo(game, "Fly over to the humming idol");
        HearOut(game);
        game.Do(static () => Assert.Contains(HabitatManager.Instance.WayToRoom(HabitatClass.B), Quest.Advice));
        game.Do(static () => DinoSellHandler.Instance!.SellHabitat(HabitatManager.Instance.builtHabitatsInScene[^1]));
        Assert.True(game.Player.RunUntil(static () => HabitatManager.Instance.GetAllInhabitants() is [{ characterData.species: Species.Pteranodon }], 3));
        game.Do(static () => Assert.True(OwnMount.CanBeSaddled(HabitatManager.Instance.GetAllInhabitants()[0])));
    }

    [Fact]
    public void Who_sells_the_only_one_that_later_tasks_want_grown_is_warned()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Race to the giant oak");
        game.Do(static () =>
        {
            var (grown, other) = (Body("TriceratopsA"), Body("StegosaurusA"));
            Assert.Equal("", SellQuestion.Warning(grown));
            foreach (var dino in new[] { grown, other }) dino.dinoBlueprint!.LevelUp(9);
            Assert.Equal((true, false), (SellQuestion.Warning(grown) != "", SellQuestion.Warning(other) != ""));
            Keeping.Give("TriceratopsB");
            Assert.Equal("", SellQuestion.Warning(grown));
        });

        static Dino Body(string species) => HabitatManager.Instance.GetDinoFromHabitat(Keeping.Give(species).FacilityEntityID)!;
    }

    static void SpendAll()
    {
        foreach (var item in CraftingData.Instance!.CraftingResourcesAndCraftables.CraftingItems) item.Amount = 0;
        var purse = SupplyContainer.Instance;
        purse.Gems.Amount = purse.Gold.Amount = purse.Meat.Amount = 0;
    }
}
