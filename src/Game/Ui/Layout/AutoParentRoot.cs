namespace PexloGames;

/// <summary>Marks a root that other objects are moved under.</summary>
[SceneKit]
public sealed class AutoParentRoot : Component;
