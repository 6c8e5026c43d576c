namespace PexloGames;

/// <summary>To find an injured dinosaur and heal it.</summary>
[Unfinished("it shows no way and puts nothing into the world")]
public sealed class HealQuest : QuestObjective
{
    public CharacterData DinoBreed = null!;
    public int EvolutionLevel;
    public AreaKey AreaToSpawnIn;
    public SupplyRequirementsDictionary RequiredMedicine = [];
    public SceneTransformExposedRef spawnPosition = new();

    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController) { }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
