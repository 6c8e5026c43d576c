namespace PexloGames;

/// <summary>A full-screen state of the main scene, with its groups of widgets, its camera and the way the player moves.</summary>
public partial class UIView : Component
{
    public UIParent[] uiParents = [];

    /// <summary>Several views can share one camera.</summary>
    public Camera? viewCamera;
    public MoveMode moveMode;

    /// <summary>Without it the view does not open, whoever asks for it, and the player is told why.</summary>
    public Needs needs;

    /// <summary>Objects that are inactive while the view is open, and those that are active only then.</summary>
    public SceneObject[] sceneObjectsToHide = [], sceneObjectsToShow = [];

    Routine? coming;

    public Signal OnViewShown { get; } = new();

    /// <summary>Raised one frame after the view has started to hide.</summary>
    public Signal OnViewHide { get; } = new();

    public bool Showing { get; private set; }

    /// <summary>True if it appears with the next frame.</summary>
    public bool IsComing => coming is { HasEnded: false };

    /// <summary>After another view it waits for one frame, so that groups that belong to both can stay.</summary>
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

    /// <summary>Hides the groups of a closed popup, except those that belong to this view.</summary>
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
        OnViewShown.Raise();
    }

    public virtual void Hide(IReadOnlyList<UIParent>? parentsToIgnore)
    {
        Stop(coming);
        HideParents(parentsToIgnore);
        Showing = false;
        ShowSceneObjects(sceneObjectsToHide, true);
        ShowSceneObjects(sceneObjectsToShow, false);
        TellMissingParents();
        After(Wait.NextFrame, () => OnViewHide.Raise());
    }

    /// <summary>Hides the groups in one common order.</summary>
    public void HideParents(IReadOnlyList<UIParent>? parentsToIgnore)
    {
        UIFramework.Instance?.StartHide();
        foreach (var group in uiParents)
            if (group.IsAlive && parentsToIgnore?.Contains(group) != true) group.Hide();
        UIFramework.Instance?.EndHide();
    }

    /// <summary>True for whatever lies in one of its groups.</summary>
    public bool Shows(SceneObject thing)
    {
        for (SceneObject? above = thing; above.Alive() is { } place; above = place.Parent)
            if (place.Get<UIParent>() is { } group && uiParents.Contains(group)) return true;
        return false;
    }

    public void AddParentsToView(IReadOnlyList<UIParent> extraParents) => uiParents = [.. uiParents, .. extraParents];

    public void RemoveParentsFromView(IReadOnlyList<UIParent> parentsToRemove) => uiParents = [.. uiParents.Where(group => !parentsToRemove.Contains(group))];

    public static void ShowSceneObjects(IReadOnlyList<SceneObject> gameObjects, bool show)
    {
        foreach (var thing in gameObjects)
            if (thing.IsAlive) thing.ActiveSelf = show;
    }

    /// <summary>Enables the camera if it belongs to the open popup or to the current view.</summary>
    public void SetCameraState()
    {
        if (viewCamera.Alive() is not { } camera || MainSceneUIManager.Instance is not { } ui) return;

        var seen = ui.CurrentPopup is { } popup ? popup.popUpCamera : ui.CurrentView?.viewCamera.Alive();
        camera.Object.ActiveSelf = seen == camera || Showing;
    }

    protected override void OnEnabled()
    {
        HearWhileOn(OnViewHide, SetCameraState);
        HearWhileOn(OnViewShown, SetCameraState);
    }

    void TellMissingParents()
    {
        foreach (var group in uiParents)
            if (!group.IsAlive) Debug.LogError($"{Object.Name} contains missing UIParent references!", this);
    }
}
