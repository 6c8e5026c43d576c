namespace PexloGames;

/// <summary>To tame dinosaurs.</summary>
[Unfinished("it shows no way and puts nothing into the world")]
public sealed class TameQuest : QuestObjective
{
    /// <summary>Its dinosaurs are put into the world. Otherwise any of the species will do.</summary>
    public bool SpawnIn;
    public Species DinoSpecies;
    public int EvolutionLevel;
    public bool TameAnyDino;
    public List<TameQuestDinoData> dinoSpawnDataList = [];

    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController) { }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
