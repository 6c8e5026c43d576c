namespace PexloGames;

/// <summary>Removes the people of earlier quests.</summary>
public sealed class ClearNPCsActivation : QuestActivation
{
    protected override void ActivateImpl() => NPCSpawner.Instance.ClearNPCs();
}
