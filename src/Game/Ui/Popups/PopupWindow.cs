namespace PexloGames;

/// <summary>
/// A window over the present view. While it shows, the world hears no input. Another one that opens over it hides it, and brings it
/// back when it closes.
/// </summary>
public class PopupWindow : Component
{
    /// <summary>Groups that show together with the popup.</summary>
    public List<UIParent> uiParentsToShow = [];

    Routine? movingChildren;

    /// <summary>Another popup that opens over it hides it too.</summary>
    public event Action? OnPopUpShow, OnPopUpHide;

    /// <summary>Once, when it will not come back by itself.</summary>
    public event Action? Closed;

    protected MainSceneUIManager? mainUI { get => field.Alive(); set; }

    /// <summary>The camera that draws the world behind it.</summary>
    public Camera? popUpCamera { get => field.Alive(); set; }

    public bool Showing { get; private set; }

    /// <summary>It shows, or comes back when what lies over it closes.</summary>
    public bool IsOpen => MainSceneUIManager.Instance?.IsOpen(this) == true;

    /// <summary>A menu below it is hidden too.</summary>
    public virtual bool HideMenuWhenShowing => false;

    /// <summary>Its object is of no use once it has been hidden.</summary>
    public virtual bool GoesWhenHidden => false;

    [ByName]
    public virtual void Show()
    {
        if (Showing) return;

        MainSceneUIManager.Instance?.ShowPopupWindow(this, uiParentsToShow);
        ShowChildren(null);
        PlayPopUpOpenSound();
        Showing = true;
        OnPopUpShow?.Invoke();
    }

    [ByName]
    public virtual void Hide()
    {
        if (!Showing)
        {
            if (IsOpen) ClearPopup();
            return;
        }
        HideChildren();
        MainSceneUIManager.Instance?.HidePopupWindow(this, uiParentsToShow);
        Showing = false;
        OnPopUpHide?.Invoke();
        TellIfClosed();
    }

    /// <summary>Closes it without bringing back what was below: another popup or view follows.</summary>
    [ByName]
    public void ClearPopup()
    {
        if (!Showing && !IsOpen) return;

        HideChildren();
        MainSceneUIManager.Instance?.ClearPopup(this);
        Showing = false;
        TellIfClosed();
    }

    public void AddUIParentToShow(UIParent parent) => uiParentsToShow.Add(parent);
    public void RemoveUIParentToShow(UIParent parent) => uiParentsToShow.Remove(parent);

    protected virtual void PlayPopUpOpenSound() => SoundManager.Instance?.PlayPopupOpened();

    protected virtual void ShowChildren(IReadOnlyList<SceneObject>? ignoreTransforms)
    {
        StopMovingChildren();
        movingChildren = UIFramework.Instance?.MoveInChildren(Object, ignoreChildren: ignoreTransforms);
        foreach (var group in uiParentsToShow)
        {
            if (group.IsAlive) group.Show();
            else Debug.Log($"PopupWindow {Object.Name} has missing UIParents", this);
        }
    }

    /// <summary>The groups that came with it leave when the view or the next popup shows.</summary>
    protected virtual void HideChildren()
    {
        StopMovingChildren();
        movingChildren = UIFramework.Instance?.MoveOutChildren(Object);
    }

    protected virtual void OnPopupWindowShown(PopupWindow shown)
    {
        if (shown == this || !Showing) return;

        Hide();
        foreach (var group in uiParentsToShow)
            if (group.IsAlive && !shown.uiParentsToShow.Contains(group)) group.Hide();
    }

    /// <summary>From now on it hides when another popup shows.</summary>
    protected void ListenToOtherPopups()
    {
        if (mainUI is not null || MainSceneUIManager.Instance is not { } ui) return;

        mainUI = ui;
        ui.PopupWindowShown += OnPopupWindowShown;
    }

    protected override void OnCreated() { }

    protected override void OnStarted()
    {
        ListenToOtherPopups();
        if (!Showing) UIFramework.Instance?.DeactivateChildren(Object);
    }

    protected override void OnDestroyed()
    {
        if (mainUI is not { } ui) return;

        ui.PopupWindowShown -= OnPopupWindowShown;
        if (Showing && !App.IsQuitting) ui.HidePopupWindow(this, uiParentsToShow);
    }

    void TellIfClosed()
    {
        if (IsOpen) return;

        var told = Closed;
        Closed = null;
        told?.Invoke();
    }

    void StopMovingChildren() => UIFramework.Instance?.Stop(movingChildren);
}
