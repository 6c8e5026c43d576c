namespace PexloGames;

/// <summary>Points at what an objective has put into the world. If there is nothing, the words are enough.</summary>
public sealed class PointToQuestObjectiveStep : GeneralTutorialStep
{
    public QuestData questData = null!;

    public override SceneObject? IndicatorTarget =>
        questData.questObjectives is [var first, ..] && Objects.First<QuestObjectiveSpawner>() is { } spawner ? spawner.GetGameObjectsForQuest(first).FirstOrDefault() : null;
}
