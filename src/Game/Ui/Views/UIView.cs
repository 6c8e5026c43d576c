namespace PexloGames;

/// <summary>One full-screen state: the groups that show in it, the camera behind them, and how the player moves meanwhile.</summary>
public class UIView : Component
{
    public UIParent[] uiParents = [];

    /// <summary>Several views may share one.</summary>
    public Camera? viewCamera;
    public MoveMode moveMode;

    /// <summary>Things of the scene that are away while the view shows, or there only then.</summary>
    public SceneObject[] sceneObjectsToHide = [], sceneObjectsToShow = [];

    Routine? coming;

    public event Action? OnViewShown;

    /// <summary>One frame after the view has begun to leave.</summary>
    public event Action? OnViewHide;

    public bool Showing { get; private set; }

    /// <summary>It shows with the next frame.</summary>
    public bool IsComing => coming is { HasEnded: false };

    /// <summary>After another view it waits a frame, so that groups of both can stay.</summary>
    public virtual void ShowView(UIView? prevView)
    {
        if (prevView.Alive() is not { } previous)
        {
            Show();
            return;
        }
        previous.TellMissingParents();
        coming = After(Wait.NextFrame, Show);
    }

    public virtual void HideView(UIView? newView, IReadOnlyList<UIParent>? otherParentsToIgnore) =>
        Hide(newView.Alive() is { } next ? [.. next.uiParents, .. otherParentsToIgnore ?? []] : otherParentsToIgnore);

    /// <summary>The groups of the popup leave, unless they are the view's own.</summary>
    public virtual void ShowViewFromPopup(IReadOnlyList<UIParent> parentsShownWithPopup)
    {
        UIFramework.Instance?.StartHide();
        foreach (var group in parentsShownWithPopup)
        {
            if (!group.IsAlive) Debug.LogWarning("PopupWindow has missing UIParents", this);
            else if (!uiParents.Contains(group)) group.Hide();
        }
        UIFramework.Instance?.EndHide();
        Show();
    }

    public virtual void HideViewFromPopup(IReadOnlyList<UIParent> ignoreParents) => Hide(ignoreParents);

    public virtual void ShowUIParents(IReadOnlyList<UIParent>? ignoreTransforms)
    {
        foreach (var group in uiParents)
            if (group.IsAlive && ignoreTransforms?.Contains(group) != true) group.Show();
    }

    public virtual void Show()
    {
        ShowUIParents(null);
        Showing = true;
        viewCamera.Alive()?.Object.ActiveSelf = true;
        ShowSceneObjects(sceneObjectsToHide, false);
        ShowSceneObjects(sceneObjectsToShow, true);
        OnViewShown?.Invoke();
    }

    public virtual void Hide(IReadOnlyList<UIParent>? parentsToIgnore)
    {
        Stop(coming);
        HideParents(parentsToIgnore);
        Showing = false;
        ShowSceneObjects(sceneObjectsToHide, true);
        ShowSceneObjects(sceneObjectsToShow, false);
        TellMissingParents();
        After(Wait.NextFrame, () => OnViewHide?.Invoke());
    }

    /// <summary>Hides them in one common order.</summary>
    public void HideParents(IReadOnlyList<UIParent>? parentsToIgnore)
    {
        UIFramework.Instance?.StartHide();
        foreach (var group in uiParents)
            if (group.IsAlive && parentsToIgnore?.Contains(group) != true) group.Hide();
        UIFramework.Instance?.EndHide();
    }

    [ByName] public void ExecuteHide() => Hide(null);

    public void AddParentsToView(IReadOnlyList<UIParent> extraParents) => uiParents = [.. uiParents, .. extraParents];

    public void RemoveParentsFromView(IReadOnlyList<UIParent> parentsToRemove) => uiParents = [.. uiParents.Where(group => !parentsToRemove.Contains(group))];

    public static void ShowSceneObjects(IReadOnlyList<SceneObject> gameObjects, bool show)
    {
        foreach (var thing in gameObjects)
            if (thing.IsAlive) thing.ActiveSelf = show;
    }

    /// <summary>The camera is on while it is the one behind the open popup or that of the present view.</summary>
    public void SetCameraState()
    {
        if (viewCamera.Alive() is not { } camera || MainSceneUIManager.Instance is not { } ui) return;

        var seen = ui.CurrentPopup is { } popup ? popup.popUpCamera : ui.CurrentView?.viewCamera.Alive();
        camera.Object.ActiveSelf = seen == camera || Showing;
    }

    protected override void OnEnabled()
    {
        OnViewHide += SetCameraState;
        OnViewShown += SetCameraState;
    }

    protected override void OnDisabled()
    {
        OnViewHide -= SetCameraState;
        OnViewShown -= SetCameraState;
    }

    void TellMissingParents()
    {
        foreach (var group in uiParents)
            if (!group.IsAlive) Debug.LogError($"{Object.Name} contains missing UIParent references!", this);
    }
}
