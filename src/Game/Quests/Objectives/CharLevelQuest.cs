namespace PexloGames;

/// <summary>To feed a dinosaur until it is stronger.</summary>
[Unfinished("it shows no way and puts nothing into the world")]
public sealed class CharLevelQuest : QuestObjective
{
    public Species DinoSpecies;

    /// <summary>Its level counts, not how often it rose.</summary>
    public bool useProgressAsRequiredLevel;

    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController) { }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
