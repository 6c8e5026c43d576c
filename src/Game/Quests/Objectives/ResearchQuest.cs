namespace PexloGames;

/// <summary>To find out how something is made.</summary>
[Unfinished("it shows no way and puts nothing into the world")]
public sealed class ResearchQuest : QuestObjective
{
    public CraftingRecipe RecipeToResearch = null!;

    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController) { }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
