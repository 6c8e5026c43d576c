namespace PexloGames;

/// <summary>A group of widgets that are shown and hidden together. Its members are the direct children.</summary>
public class UIParent : Component
{
    /// <summary>True if a view shows and hides the group. Otherwise it is hidden whenever a popup opens.</summary>
    public bool belongsToView = true;

    bool hasBegun;

    public bool Showing { get; set; }

    /// <summary>If false, nothing can show the group, but it can be hidden.</summary>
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

    /// <summary>Sets the state of the widgets before the group is shown for the first time.</summary>
    protected virtual void BeginHidden() => UIFramework.Instance?.DeactivateChildren(Object);

    protected override void OnStarted()
    {
        if (!belongsToView && mainUI is { } ui) Hear(ui.PopupWindowShown, OnPopupWindowShown);
        Begin();
    }

    /// <summary>Also called when the group is shown before it has started, because widgets that it leaves out must not be visible.</summary>
    void Begin()
    {
        if (!hasBegun) BeginHidden();
        hasBegun = true;
    }
}
