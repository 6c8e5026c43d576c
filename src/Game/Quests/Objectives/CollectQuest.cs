namespace PexloGames;

/// <summary>To gather something.</summary>
[Unfinished("it shows no way and puts nothing into the world")]
public sealed class CollectQuest : QuestObjective
{
    /// <summary>It grows in the world. Otherwise it is put there for the quest.</summary>
    public bool NaturalResource;
    public CraftableItem ResourceToGather = null!;
    public Template? ObjectToCollect;
    public SceneTransformExposedRef spawnPosition = new();
    public AreaKey[] AreasToSpawnIn = [];

    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController) { }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
