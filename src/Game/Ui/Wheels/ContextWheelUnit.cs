namespace PexloGames;

/// <summary>A menu wheel that can be moved to another object, with the component that keeps it there.</summary>
public abstract class ContextWheelUnit : Component
{
    public UIFollowHide uIFollowHide = null!;

    public abstract UIContextWheelSerializable Wheel { get; }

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

    /// <summary>True if the wheel belongs to the clicked object already.</summary>
    public virtual bool CheckSameClick(ContextWheelInputWrapper input) => false;

    /// <summary>Gives the wheel its new target.</summary>
    public virtual void InitActions(ContextWheelInputWrapper input) { }
}
