namespace PexloGames;

/// <summary>Points at an object of the current objective. If there is none, only the text shows.</summary>
public sealed class PointToQuestObjectiveStep : GeneralTutorialStep
{
    public QuestData questData = null!;

    public override SceneObject? IndicatorTarget =>
        questData.questObjectives is [var first, ..] && Objects.First<QuestObjectiveSpawner>() is { } spawner
            ? spawner.GetGameObjectsForQuest(first).FirstOrDefault() : null;
}
