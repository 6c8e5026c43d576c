namespace PexloGames;

/// <summary>To bring the first dinosaur back to full health.</summary>
[Unfinished("it shows no way and puts nothing into the world")]
public sealed class TutorialHealQuest : QuestObjective
{
    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController) { }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
