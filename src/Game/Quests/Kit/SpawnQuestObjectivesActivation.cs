namespace PexloGames;

/// <summary>Creates the things of some groups of quests before these begin.</summary>
public sealed class SpawnQuestObjectivesActivation : InSceneActivation
{
    /// <summary>The indices of the groups within the player's rank.</summary>
    public int[] questIDsToSpawnObjectivesFor = [];

    public override void Activate(SceneReference sceneRef)
    {
        var controller = OversightModel.Instance.StoryQuestController;
        if (sceneRef.TryGetScene() is not { } scene || controller.Alive() is not { QuestsModel: { } model, QuestObjectiveSpawner: { } spawner }) return;

        foreach (int index in questIDsToSpawnObjectivesFor)
            foreach (var objective in model.GetQuestDataAtIndex(index).QuestObjectives) objective.SpawnQuestObjectives(scene, spawner, controller);
    }
}
