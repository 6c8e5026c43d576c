namespace PexloGames;

public sealed partial class ProgressQuestController
{
    /// <summary>Marks the place that the player is to reach, if it lies in the present area.</summary>
    public void SpawnQuestDestination(ExploreQuest quest) => SpawnQuestDestination(quest, quest.destination);

    public void SpawnQuestDestination(QuestObjective quest, SceneTransformExposedRef place)
    {
        if (questDestinationPrefab is null || place.FindIn(Scenes.Active) is not { } there) return;

        var mark = Objects.Copy(questDestinationPrefab, there.Position, under: there);
        mark.Get<QuestDestination>()!.Initialise(quest, this);
        QuestObjSpawner?.AddObject(quest, mark);
    }
}
