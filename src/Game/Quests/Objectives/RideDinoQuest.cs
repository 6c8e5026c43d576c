namespace PexloGames;

/// <summary>To ride out of a habitat.</summary>
[Unfinished("it shows no way and puts nothing into the world")]
public sealed class RideDinoQuest : QuestObjective
{
    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController) { }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
