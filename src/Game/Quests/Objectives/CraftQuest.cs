namespace PexloGames;

/// <summary>To craft something.</summary>
[Unfinished("it shows no way and puts nothing into the world")]
public sealed class CraftQuest : QuestObjective
{
    public CraftingRecipe RecipeToCraft = null!;

    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController) { }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
