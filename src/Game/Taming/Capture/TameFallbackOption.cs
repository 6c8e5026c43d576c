namespace PexloGames;

/// <summary>Which canister is chosen if the player has none of the kind that fits the dinosaur.</summary>
public enum TameFallbackOption
{
    /// <summary>A better one, or else a simpler one.</summary>
    ALL,
    NONE,
    HIGHER_ONLY,
}
