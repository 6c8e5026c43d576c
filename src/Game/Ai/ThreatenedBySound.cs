namespace PexloGames;

/// <summary>Makes a dinosaur wary of what it hears.</summary>
[Unfinished("deaf")]
public sealed class ThreatenedBySound : Component
{
    /// <summary>From 0 up.</summary>
    public float ThreatLevel => 0;
}
