namespace PexloGames;

/// <summary>Places what belongs to some quests before they begin.</summary>
public sealed class SpawnQuestObjectivesActivation : InSceneActivation
{
    public int[] questIDsToSpawnObjectivesFor = [];

    public override void Activate(SceneReference sceneRef)
    {
        if (sceneRef.TryGetScene() is not { } scene) return;
        foreach (int quest in questIDsToSpawnObjectivesFor) OversightModel.Instance.StoryQuestController.SpawnQuestObjectives(quest, scene);
    }
}
