namespace PexloGames;

/// <summary>The edge of an area: whoever walks into it is asked where to go.</summary>
[Unfinished("asks nobody yet")]
public sealed class ChangeSceneCollider : Component;
