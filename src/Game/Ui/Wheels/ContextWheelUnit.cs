namespace PexloGames;

/// <summary>One wheel that can be moved from one thing to another, with what keeps it there.</summary>
public abstract class ContextWheelUnit : Component
{
    public UIFollowHide uIFollowHide = null!;

    public virtual void Hide()
    {
        uIFollowHide.Enabled = false;
        Object.LocalScale = Vector3.Zero;
    }

    public virtual void Show()
    {
        uIFollowHide.Enabled = true;
        Object.LocalScale = Vector3.One;
    }

    public virtual void HideUnit() { }
    public virtual void ShowUnit() { }

    /// <summary>Whether this is the wheel of what was tapped: then it opens or closes, and otherwise it closes.</summary>
    public virtual bool CheckSameClick(ContextWheelInputWrapper input) => false;

    /// <summary>From now on it belongs to what was tapped.</summary>
    public virtual void InitActions(ContextWheelInputWrapper input) { }
}
