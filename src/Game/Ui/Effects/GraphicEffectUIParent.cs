namespace PexloGames;

/// <summary>A group that is shown and hidden by effects. Its object stays active.</summary>
public class GraphicEffectUIParent : UIParent
{
    public override void ShowChildren()
    {
        IsAnimating = true;
        Object.ActiveSelf = true;
        Emitter?.OnShowChildren();
    }

    public override void HideChildren()
    {
        IsAnimating = true;
        Emitter?.OnHideChildren();
    }

    [ByName] public void DisableAnimationFlag() => IsAnimating = false;

    protected override void BeginHidden()
    {
        if (UIFramework.Instance is not null) Emitter?.HideAtOnce();
    }

    protected override void OnDisabled() => IsAnimating = false;

    UIParentEventEmitter? Emitter => Object.Get<UIParentEventEmitter>().Alive();
}
