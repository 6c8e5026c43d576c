/*
 * Plays the appearance and disappearance of a group through the emitter on its object, which sets
 * IsAnimating back to false once its effects are done.
 */
namespace PexloGames;

public partial class GraphicEffectUIParent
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

    UIParentEventEmitter? Emitter => Object.Get<UIParentEventEmitter>().Alive();

    [ByName] public void DisableAnimationFlag() => IsAnimating = false;
}
