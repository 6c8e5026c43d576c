namespace PexloGames;

/// <summary>To go to a place.</summary>
[Unfinished("it shows no way and puts nothing into the world")]
public sealed class ExploreQuest : QuestObjective
{
    public SceneTransformExposedRef destination = new();

    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController) { }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
