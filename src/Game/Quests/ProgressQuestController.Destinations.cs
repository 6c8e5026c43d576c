namespace PexloGames;

public sealed partial class ProgressQuestController
{
    /// <summary>How far before a gate a place lies that only leads there.</summary>
    const float wayToGate = 40;

    /// <summary>Whoever opens a gate from afar and goes through need not come back for the place before it.</summary>
    public void GoThrough(ChangeSceneGate gate)
    {
        var before = QuestsModel?.GetCurrentUncompletedQuests().OfType<ExploreQuest>()
            .FirstOrDefault(quest => quest.destination.FindIn(Scenes.Active) is { } place && Vector3.Distance(place.Position, gate.Object.Position) < wayToGate);
        if (before is not null) DestinationReached(before);
    }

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
