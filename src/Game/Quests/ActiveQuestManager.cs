namespace PexloGames;

/// <summary>Knows which quest the player follows.</summary>
[Unfinished("there are no quests")]
public sealed class ActiveQuestManager : Component
{
    public bool GoToActionDrawsPath => false;

    public void PerformGoToForActiveQuest() { }
}
