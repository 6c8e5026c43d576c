namespace PexloGames;

/// <summary>This thing stays solid in front of the camera.</summary>
public sealed class DontDither : Component;
