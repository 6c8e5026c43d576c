namespace PexloGames;

/// <summary>Objective: find out how something is made.</summary>
public sealed class ResearchQuest : QuestObjective
{
    public CraftingRecipe RecipeToResearch = null!;

    public override bool GoToActionDrawsPath => false;
    public override TimeDelay? Waiting => CraftingData.Instance?.Research.WorkOn(RecipeToResearch);

    /// <summary>What the player knows already counts.</summary>
    public override void GoTo(QuestController questController)
    {
        if (questController.CraftingController is not { } crafting) return;

        crafting.ShowIngredientRecipe(RecipeToResearch.ID);
        int research = RecipeToResearch.researchID;
        if (crafting.Research.HasCompletedResearch(research) && questController is ProgressQuestController story) story.After(Wait.EndOfFrame, () => story.OnResearchCompleted(research));
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
