namespace PexloGames;

/// <summary>The eyes of a wild dinosaur.</summary>
[Unfinished("blind")]
public sealed class AngleBasedDetection : Component;
