namespace PexloGames;

/// <summary>A group of widgets, its direct children, that come and go together.</summary>
[Unfinished("groups do not come and go yet")]
public class UIParent : Component
{
    /// <summary>A view shows and hides it. A group of its own hides whenever a popup opens.</summary>
    public bool belongsToView = true;

    public bool Showing { get; set; }

    /// <summary>Off, nobody can show the group; it can still be hidden.</summary>
    public bool CanShow { get; set; } = true;

    public virtual bool IsAnimating { get; set; }

    [ByName] public void Show()
    {
        if (Showing || !CanShow) return;

        Showing = true;
        ShowChildren();
    }

    [ByName] public void Hide()
    {
        if (!Showing) return;

        HideChildren();
        Showing = false;
    }

    [ByName] public virtual void Toggle() { }
    public virtual void ShowChildren() { }
    public virtual void HideChildren() { }
    protected virtual void OnPopupWindowShown(PopupWindow popup) { }

    protected override void OnCreated() { }
    protected override void OnStarted() { }
    protected override void OnDestroyed() { }
}
