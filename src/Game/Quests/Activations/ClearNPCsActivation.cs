namespace PexloGames;

/// <summary>The people of earlier quests are gone.</summary>
public sealed class ClearNPCsActivation : QuestActivation
{
    protected override void ActivateImpl() => NPCSpawner.Instance.ClearNPCs();
}
