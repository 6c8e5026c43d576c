namespace PexloGames;

/// <summary>Detaches the camera from its parent, so that it stays in its place.</summary>
public sealed class CameraDeparent : Component
{
    protected override void OnStarted() => Object.SetParent(null);
}
