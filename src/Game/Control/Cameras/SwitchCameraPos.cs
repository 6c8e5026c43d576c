namespace PexloGames;

/// <summary>Marks a place where a camera may stand.</summary>
public sealed class SwitchCameraPos : Component;
