namespace PexloGames;

/// <summary>A popup over the current view. While it is open, the world gets no input. A popup that opens later hides it until that one closes.</summary>
public partial class PopupWindow : Component
{
    /// <summary>Groups that are shown and hidden with the popup.</summary>
    public List<UIParent> uiParentsToShow = [];

    /// <summary>Plays when it opens, instead of the usual sound of popups.</summary>
    public AudioClip? sound;

    Routine? movingChildren;

    /// <summary>Also raised when another popup hides this one and when it shows again.</summary>
    public Signal OnPopUpShow { get; } = new();
    public Signal OnPopUpHide { get; } = new();

    /// <summary>Raised once, when the popup is closed for good.</summary>
    public Signal Closed { get; private set; } = new();

    protected MainSceneUIManager? mainUI { get => field.Alive(); set; }

    /// <summary>The camera that shows the world behind the popup.</summary>
    public Camera? popUpCamera { get => field.Alive(); set; }

    public bool Showing { get; private set; }

    /// <summary>True if it is visible, or hidden by a popup that opened later.</summary>
    public bool IsOpen => MainSceneUIManager.Instance?.IsOpen(this) == true;

    /// <summary>True if a menu page below the popup is hidden.</summary>
    public virtual bool HideMenuWhenShowing => false;

    /// <summary>True if the object can be destroyed after it was hidden.</summary>
    public virtual bool GoesWhenHidden => false;

    [ByName]
    public virtual void Show()
    {
        if (Showing) return;

        ListenToOtherPopups(); // the next one may open before this one has started
        MainSceneUIManager.Instance?.ShowPopupWindow(this, uiParentsToShow);
        ShowChildren(null);
        PlayPopUpOpenSound();
        Showing = true;
        OnPopUpShow.Raise();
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
        OnPopUpHide.Raise();
        TellIfClosed();
    }

    /// <summary>Closes the popup without showing what was below, because another popup or view follows.</summary>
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

    protected virtual void PlayPopUpOpenSound()
    {
        if (sound is null) SoundManager.Instance?.PlayPopupOpened();
        else SoundManager.Instance?.PlayOnce(sound, 1);
    }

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

    /// <summary>The groups in <see cref="uiParentsToShow"/> are hidden later, by the next view or popup.</summary>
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

    /// <summary>Hides this popup whenever another one opens.</summary>
    protected void ListenToOtherPopups()
    {
        if (mainUI is not null || MainSceneUIManager.Instance is not { } ui) return;

        mainUI = ui;
        Hear(ui.PopupWindowShown, OnPopupWindowShown);
    }

    protected override void OnStarted()
    {
        ListenToOtherPopups();
        if (!Showing) UIFramework.Instance?.DeactivateChildren(Object);
    }

    protected override void OnDestroyed()
    {
        if (mainUI is not { } ui) return;
        if (Showing && !App.IsQuitting) ui.HidePopupWindow(this, uiParentsToShow);
    }

    void TellIfClosed()
    {
        if (IsOpen) return;

        var told = Closed;
        Closed = new();
        told.Raise();
    }

    void StopMovingChildren() => UIFramework.Instance?.Stop(movingChildren);
}
