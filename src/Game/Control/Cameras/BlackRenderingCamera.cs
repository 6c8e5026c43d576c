namespace PexloGames;

/// <summary>Fills with black what no other camera draws, whatever scene is shown.</summary>
public sealed class BlackRenderingCamera : Component
{
    protected override void OnStarted() => KeepOverLoadsManager.KeepOverLoads(Object);
}
