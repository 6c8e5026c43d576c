namespace PexloGames;

/// <summary>Objective: craft something.</summary>
public sealed class CraftQuest : QuestObjective
{
    public CraftingRecipe RecipeToCraft = null!;

    public override bool GoToActionDrawsPath => false;
    public override ViewNames? Page => ViewNames.Crafting;
    protected override string UsualName => $"Craft {requiredProgress} {RecipeToCraft.AssetName}";

    /// <summary>The research for which the recipe waits.</summary>
    public override TimeDelay? Waiting
    {
        get
        {
            if (!RecipeToCraft.unlockRequirements.hasResearchPrerequisite || CraftingData.Instance?.Research is not { } research) return null;

            foreach (var needed in RecipeToCraft.unlockRequirements.researchPrerequisites)
                if (research.WorkBefore(needed) is { } work) return work;
            return null;
        }
    }

    /// <summary>
    /// A tool can be made only once, a saddle is of no use to a herd that has enough of them, and if every place for a habitat is taken, no new one
    /// can be built.
    /// </summary>
    public override bool IsDoneAlready => RecipeToCraft.RecipeType switch
    {
        RecipeType.TOOL => CraftingData.Instance?.Tools.GetCurrentQuantityOfTool(RecipeToCraft.ToolType, RecipeToCraft.ToolTier) > 0,
        RecipeType.ITEM => RecipeToCraft.RecipeCategory == RecipeCategory.SADDLE && HasSaddle,
        RecipeType.HABITAT => !HabitatManager.Instance.CanBuildHabitat(),
        _ => false,
    };

    protected override int Owned => RecipeToCraft.RecipeType == RecipeType.HABITAT
        ? HabitatManager.Instance.GetNumberOfHabitats(RecipeToCraft.HabitatClass)
        : CraftingData.Instance?.CraftingResourcesAndCraftables.GetAmount(RecipeToCraft.Item) ?? 0;

    /// <summary>True if the saddle is in the player's bag, or on each of his dinosaurs that can wear it, the ones in the pen too.</summary>
    bool HasSaddle
    {
        get
        {
            if (CraftingData.Instance?.CraftingResourcesAndCraftables is not { } bag) return false;

            var wearers = AllOfHis.Where(dino => bag.GetCorrectSaddle(dino.characterData.species)?.Craftable == RecipeToCraft.Item).ToList();
            return bag.GetAmount(RecipeToCraft.Item) > 0 || wearers.Count > 0 && wearers.TrueForAll(static dino => dino.IsSaddled);
        }
    }

    /// <summary>Below the page, the way to what is still missing is shown too, if that grows here.</summary>
    public override void GoTo(QuestController questController)
    {
        questController.CraftingController?.ShowIngredientRecipe(RecipeToCraft.ID);
        if (questController.LeadToIngredients(this))
            Tell.Player("Something's missing. Close this page, and the arrows will lead you to it", () => Complete || !PlayerScreen.IsShowingView(ViewNames.Crafting));
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
