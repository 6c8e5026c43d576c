namespace PexloGames;

/// <summary>Shows and hides the group on its object through the effects below it, and tells the group when they are done.</summary>
public sealed class UIParentEventEmitter : EffectEventEmitterBase
{
    IParentEffect[] moving = [];

    public void OnShowChildren() => Move(GraphicEffectEvents.MoveInEffect);
    public void OnHideChildren() => Move(GraphicEffectEvents.MoveOutEffect);

    /// <summary>Hides the group without an animation.</summary>
    public void HideAtOnce() => Send(GraphicEffectEvents.MoveOutEffect, isImmediate: true);

    protected override void OnCreated() => moving = [.. Object.GetAllBelow<IParentEffect>()];

    void Move(GraphicEffectEvents e)
    {
        effectListeners.RemoveAll(static listener => !listener.IsAlive);
        Send(e);
        Start(WaitForEffects());
    }

    IEnumerator<Wait> WaitForEffects()
    {
        while (Array.Exists(moving, static effect => effect.IsAlive && effect.IsAnimating)) yield return Wait.NextFrame;
        Object.Get<GraphicEffectUIParent>()?.IsAnimating = false;
    }
}
