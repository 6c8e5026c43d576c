namespace PexloGames;

/// <summary>Keeps the view in its place while the player drags something else.</summary>
public sealed class DisableTouchCamera : Component
{
    TouchPanCamera? touchCamera;

    [ByName] public void OnDragStart() => Switch(false);
    [ByName] public void OnDragEnd() => Switch(true);

    protected override void OnStarted() => touchCamera = Objects.FirstWithTag("MainCamera")?.Get<TouchPanCamera>();

    void Switch(bool on)
    {
        if (touchCamera.Alive() is { } camera) camera.Enabled = on;
    }
}
