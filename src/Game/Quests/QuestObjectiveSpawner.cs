namespace PexloGames;

/// <summary>Puts into the world what the objectives need, and knows where it is.</summary>
[Unfinished("it finds nothing and puts no dinosaurs anywhere")]
public sealed class QuestObjectiveSpawner : Component
{
    public void SpawnQuestObjectives(QuestModel questModel, QuestController questController, Scene currentScene)
    {
        if (!NetworkRoomInfo.IsStoryRoom) return;
        foreach (var objective in questModel.GetCurrentUncompletedQuests()) objective.SpawnQuestObjectives(currentScene, this, questController);
    }
}
