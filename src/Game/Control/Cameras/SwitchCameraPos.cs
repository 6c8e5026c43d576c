namespace PexloGames;

/// <summary>Marks a position for a camera.</summary>
[SceneKit]
public sealed class SwitchCameraPos : Component;
