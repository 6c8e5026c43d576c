namespace PexloGames;

/// <summary>The companion of a fighter.</summary>
[Unfinished("there are no companions")]
public sealed class CompanionManager
{
    /// <summary>What the player chose, if anything.</summary>
    public static Companion? SelectedCompanionPrefab => null;
}
