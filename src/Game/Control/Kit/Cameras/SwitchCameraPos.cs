namespace PexloGames;

/// <summary>Marks a position for a camera.</summary>
public sealed class SwitchCameraPos : Component;
