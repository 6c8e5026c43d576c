namespace PexloGames;

/// <summary>Objective: finish the research for a recipe.</summary>
public sealed class ResearchQuest : QuestObjective
{
    public CraftingRecipe RecipeToResearch = null!;

    public override bool GoToActionDrawsPath => false;
    public override ViewNames? Page => ViewNames.Crafting;
    protected override string UsualName => $"Research {requiredProgress} {RecipeToResearch.AssetName}";
    public override TimeDelay? Waiting => CraftingData.Instance?.Research.WorkBefore(RecipeToResearch);

    public override bool IsDoneAlready => CraftingData.Instance?.Research.HasCompletedResearch(RecipeToResearch.researchID) == true;

    public override void GoTo(QuestController questController) => questController.CraftingController?.ShowIngredientRecipe(RecipeToResearch.ID);

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
