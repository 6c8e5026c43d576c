namespace PexloGames;

/// <summary>The last objective of the story. It can never be completed. It leads to the other riders, or to the dinosaurs if he is alone.</summary>
public sealed class DummyEndQuest : QuestObjective
{
    public override bool GoToActionDrawsPath => false;
    public override bool IsCounted => false;

    public override void GoTo(QuestController questController)
    {
        PlayerScreen.Instance?.ChangeView(Net.OfflineMode ? ViewNames.DinoIndex : ViewNames.Multiplayer);
        Tell.Player("Wait for a game update for more quests to become available");
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
