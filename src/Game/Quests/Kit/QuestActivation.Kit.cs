namespace PexloGames;

public partial class QuestActivation
{
    /// <summary>True if it should not run once the story is past <see cref="ignoreAfterIndex"/>.</summary>
    public bool ignoreAfterCertainQuest;

    /// <summary>The index of the last group in the rank for which it runs.</summary>
    public int ignoreAfterIndex;
}
