namespace PexloGames;

/// <summary>Limits a camera's picture to the safe area of the screen. The rest stays black.</summary>
public sealed class SetViewportToSafeArea : Component, ICameraListener
{
    static readonly PerGame<bool> hasBlackCamRenderedAtLeastOnce = new(() => false);

    Camera cam = null!;
    Camera? blackRenderingCam;
    Rect targetRect = SafeArea.Whole;
    bool clearAndChangeViewportDelayed, hasToldOfMissingCamera;

    public bool isViewportModified => cam.viewport != SafeArea.Whole || clearAndChangeViewportDelayed;

    /// <summary>With a black frame first, the change waits for the camera's next picture, so that nothing of the old one remains at the sides.</summary>
    public void ChangeViewport(bool changeAfterBlackFrame)
    {
        if (SafeArea.Find() is { } found) targetRect = found;
        else if (Platform.SystemVersion > 24) return;

        if (!changeAfterBlackFrame) cam.viewport = targetRect;
        else if (targetRect != SafeArea.Whole) clearAndChangeViewportDelayed = true;
    }

    public void RestoreViewport() => cam.viewport = SafeArea.Whole;

    void ICameraListener.OnPreRender()
    {
        if (clearAndChangeViewportDelayed)
        {
            blackRenderingCam.Alive()?.Render();
            cam.viewport = targetRect;
            clearAndChangeViewportDelayed = false;
        }
        else if (blackRenderingCam.Alive() is not { } black) TellMissingCamera();
        else if (!hasBlackCamRenderedAtLeastOnce.Value)
        {
            black.Render();
            hasBlackCamRenderedAtLeastOnce.Value = true;
        }
    }

    protected override void OnCreated()
    {
        cam = Object.Get<Camera>() ?? Object.Add<Camera>();
        blackRenderingCam = Objects.FirstWithTag("BlackCam")?.Get<Camera>();
        if (!SafeArea.IsTurnedOff) ChangeViewport(changeAfterBlackFrame: false);
    }

    void TellMissingCamera()
    {
        if (hasToldOfMissingCamera) return;

        hasToldOfMissingCamera = true;
        Debug.LogError($"Could not get black rendering cam! This camera's name: {Object.Name}", this);
    }
}
