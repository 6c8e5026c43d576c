namespace PexloGames;

public sealed partial class ProgressQuestController
{
    /// <summary>Creates the marker at the place that the player should reach, if it lies in the loaded area.</summary>
    public void SpawnQuestDestination(ExploreQuest quest) => SpawnQuestDestination(quest, quest.destination);

    public void SpawnQuestDestination(QuestObjective quest, SceneTransformExposedRef place)
    {
        if (questDestinationPrefab is null || place.FindIn(Scenes.Active) is not { } there) return;

        var mark = Objects.Copy(questDestinationPrefab, there.Position, under: there);
        mark.Get<QuestDestination>()!.Initialise(quest, this);
        QuestObjSpawner?.AddObject(quest, mark);
    }
}
