namespace PexloGames;

/// <summary>Objective: craft something.</summary>
public sealed class CraftQuest : QuestObjective
{
    public CraftingRecipe RecipeToCraft = null!;

    public override bool GoToActionDrawsPath => false;

    /// <summary>For the research without which it cannot be made.</summary>
    public override TimeDelay? Waiting
    {
        get
        {
            if (!RecipeToCraft.unlockRequirements.hasResearchPrerequisite || CraftingData.Instance?.Research is not { } research) return null;

            foreach (var needed in RecipeToCraft.unlockRequirements.researchPrerequisites)
                if (research.WorkOn(needed) is { } work) return work;
            return null;
        }
    }

    /// <summary>A tool that the player has already counts as made.</summary>
    public override void GoTo(QuestController questController)
    {
        if (questController.CraftingController is not { } crafting) return;

        crafting.ShowIngredientRecipe(RecipeToCraft.ID);
        if (RecipeToCraft.RecipeType == RecipeType.TOOL && crafting.Tools.GetCurrentQuantityOfTool(RecipeToCraft.ToolType, RecipeToCraft.ToolTier) > 0)
            questController.After(Wait.EndOfFrame, () => questController.ItemCrafted(this, new IntIdEventArgs(RecipeToCraft.ID)));
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
