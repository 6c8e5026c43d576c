namespace PexloGames;

public enum DeepEffect { EnableDisable, OnlyEnable, OnlyDisable, NoEffect }

/// <summary>Shows the children of its object one by one when it appears, as if it were a group.</summary>
public sealed class DigDeeper : Component
{
    public DeepEffect effectChildren;

    /// <summary>True if its inactive children are shown too.</summary>
    public bool ShowsInactive => effectChildren is DeepEffect.EnableDisable or DeepEffect.OnlyEnable;

    public bool HidesChildren => effectChildren is DeepEffect.EnableDisable or DeepEffect.OnlyDisable;

    public void ShowChildren() =>
        UIFramework.Instance?.MoveInChildren(Object, ignoreChildren: ShowsInactive ? null : [.. Object.Children.Where(static child => !child.ActiveSelf)]);

    public void HideChildren()
    {
        if (HidesChildren) UIFramework.Instance?.MoveOutChildren(Object);
    }

    protected override void OnEnabled() => ShowChildren();

    protected override void OnDisabled()
    {
        if (HidesChildren) UIFramework.Instance?.DeactivateChildren(Object);
    }
}
