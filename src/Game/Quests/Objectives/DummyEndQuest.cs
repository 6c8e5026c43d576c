namespace PexloGames;

/// <summary>The end of the story so far: it is never done.</summary>
[Unfinished("it shows no way and puts nothing into the world")]
public sealed class DummyEndQuest : QuestObjective
{
    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController) { }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
