namespace PexloGames;

public sealed partial class ProgressQuestController
{
    /// <summary>Marks the place that the player is to reach, if it lies in the present area.</summary>
    public void SpawnQuestDestination(ExploreQuest quest) => SpawnQuestDestination(quest, quest.destination);

    [Unfinished("nothing is marked")]
    public void SpawnQuestDestination(QuestObjective quest, SceneTransformExposedRef place) { }
}
