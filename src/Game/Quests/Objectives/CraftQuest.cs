namespace PexloGames;

/// <summary>To craft something.</summary>
public sealed class CraftQuest : QuestObjective
{
    public CraftingRecipe RecipeToCraft = null!;

    public override bool GoToActionDrawsPath => false;

    /// <summary>A tool that the player has already counts as made.</summary>
    public override void GoTo(QuestController questController)
    {
        if (questController.CraftingController is not { } crafting) return;

        crafting.ShowIngredientRecipe(RecipeToCraft.ID);
        if (RecipeToCraft.RecipeType == RecipeType.TOOL && crafting.Tools.GetCurrentQuantityOfTool(RecipeToCraft.ToolType, RecipeToCraft.ToolTier) > 0)
            questController.PerformActionAtEndOfFrame(() => questController.ItemCrafted(this, new IntIdEventArgs(RecipeToCraft.ID)));
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
