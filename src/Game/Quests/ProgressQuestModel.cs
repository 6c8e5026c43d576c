namespace PexloGames;

/// <summary>How far the player is in the story.</summary>
[Unfinished("there are no quests")]
public sealed class ProgressQuestModel
{
    /// <summary>Within the player's rank.</summary>
    public int CurrentLevelQuestIndex => 0;

    public void SetCurrentQuestList(bool resetActivations) { }
    public void ResetCurrentQuestActivations() { }
}
