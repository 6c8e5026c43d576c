namespace PexloGames;

/// <summary>To bring things to a place.</summary>
[Unfinished("it shows no way and puts nothing into the world")]
public sealed class UseItemsQuest : QuestObjective
{
    public bool useExistingObject;
    public AreaKey AreaToSpawnIn;
    public SceneTransformExposedRef objectTransform = new();
    public Template? DropOffPrefab;
    public SupplyRequirementsDictionary RequiredItems = [];
    public SceneTransformExposedRef spawnPosition = new();

    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController) { }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
