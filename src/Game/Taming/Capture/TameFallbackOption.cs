namespace PexloGames;

/// <summary>What may be thrown when there is none of the canisters that suit a dinosaur best.</summary>
public enum TameFallbackOption
{
    /// <summary>A better one, or failing that a simpler one.</summary>
    ALL,
    NONE,
    HIGHER_ONLY,
}
