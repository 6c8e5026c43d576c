namespace PexloGames;

/// <summary>A button that moves the camera to the holding pen.</summary>
public sealed class MainViewFocusContainment : Component
{
    /// <summary>If it is not set, the pen of the loaded base is used.</summary>
    public SceneObject? containmentPen;

    [ByName]
    public void GoToTarget()
    {
        Debug.Log("Focus Containment Area");
        if ((containmentPen.Alive() ?? PenManager.Instance?.pen?.Object) is { } pen) MainSceneUIManager.Instance?.ShowFromAbove(pen);
        else Debug.LogWarning("ContainmentArea not assigned");
    }

    protected override void OnCreated() => Object.Get<Button>()?.Clicks.Add(GoToTarget);
}
