namespace PexloGames;

/// <summary>Fills the parts of the screen that no other camera draws with black.</summary>
public sealed class BlackRenderingCamera : Component
{
    protected override void OnStarted() => KeepOverLoadsManager.KeepOverLoads(Object);
}
