namespace PexloGames;

/// <summary>A button that moves the camera to the holding pen.</summary>
public sealed class MainViewFocusContainment : Component
{
    /// <summary>If it is not set, the pen of the loaded base is used.</summary>
    public SceneObject? containmentPen;

    [ByName]
    public void GoToTarget()
    {
        if (MainSceneUIManager.Instance is not { } manager || HabitatManager.Instance?.RefusesInFight() == true) return;

        if (!PlayerScreen.IsShowingView(ViewNames.Main)) manager.ChangeView(ViewNames.Main);
        Debug.Log("Focus Containment Area");
        if ((containmentPen.Alive() ?? PenManager.Instance?.pen?.Object) is { } pen) manager.mainViewNavigator?.MoveToLookAt(pen);
        else Debug.LogWarning("ContainmentArea not assigned");
    }

    protected override void OnCreated() => Object.Get<Button>()?.Clicks.Add(GoToTarget);
}
