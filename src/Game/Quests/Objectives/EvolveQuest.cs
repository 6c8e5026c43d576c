namespace PexloGames;

/// <summary>To let a dinosaur evolve.</summary>
[Unfinished("it shows no way and puts nothing into the world")]
public sealed class EvolveQuest : QuestObjective
{
    public Species DinoSpecies;
    public int EvolutionLevel;

    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController) { }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
