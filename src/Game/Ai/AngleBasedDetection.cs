namespace PexloGames;

/// <summary>The eyes of a wild dinosaur.</summary>
[Unfinished("blind")]
public sealed class AngleBasedDetection : Component
{
    [FromCode] public float detectionRangeSqrd = 10;

    /// <summary>The player it saw when it last looked.</summary>
    public SceneObject? Target => null;
}
