namespace PexloGames;

/// <summary>A group of widgets, its direct children, that come and go together.</summary>
public class UIParent : Component
{
    /// <summary>A view shows and hides it. A group of its own hides whenever a popup opens.</summary>
    public bool belongsToView = true;

    bool hasBegun;

    public bool Showing { get; set; }

    /// <summary>Off, nobody can show the group; it can still be hidden.</summary>
    public bool CanShow { get; set; } = true;

    public virtual bool IsAnimating { get; set; }

    protected MainSceneUIManager? mainUI => MainSceneUIManager.Instance.Alive();

    [ByName]
    public void Show()
    {
        if (Showing || !CanShow) return;

        Begin();
        Showing = true;
        ShowChildren();
    }

    [ByName]
    public void Hide()
    {
        if (!Showing) return;

        HideChildren();
        Showing = false;
    }

    [ByName] public virtual void Toggle() { }

    public virtual void ShowChildren() => UIFramework.Instance?.MoveInChildren(Object);

    public virtual void HideChildren()
    {
        if (UIFramework.Instance is { } framework) framework.MoveOutChildren(Object);
        else Debug.Log("UIFramework.Instance missing");
    }

    protected virtual void OnPopupWindowShown(PopupWindow popup)
    {
        if (belongsToView || !Showing) return;

        HideChildren();
        Showing = false;
    }

    /// <summary>What its widgets are like before the group shows for the first time.</summary>
    protected virtual void BeginHidden() => UIFramework.Instance?.DeactivateChildren(Object);

    protected override void OnStarted()
    {
        if (!belongsToView && mainUI is { } ui) ui.PopupWindowShown += OnPopupWindowShown;
        Begin();
    }

    protected override void OnDestroyed()
    {
        if (!belongsToView && mainUI is { } ui) ui.PopupWindowShown -= OnPopupWindowShown;
    }

    /// <summary>Also if it shows before it was started: what it leaves out must not have been there all the time.</summary>
    void Begin()
    {
        if (!hasBegun) BeginHidden();
        hasBegun = true;
    }
}
