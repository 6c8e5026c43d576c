namespace PexloGames;

/// <summary>Shows and hides the group on its object through the effects below it, and tells the group when they are done.</summary>
public sealed class UIParentEventEmitter : EffectEventEmitterBase
{
    IParentEffect[] moving = [];

    public void OnShowChildren() => Move(GraphicEffectEvents.MoveInEffect);
    public void OnHideChildren() => Move(GraphicEffectEvents.MoveOutEffect);

    protected override void OnCreated() => moving = [.. Object.GetAllBelow<IParentEffect>()];

    protected override void OnStarted()
    {
        if (Object.Get<UIParent>() is not { Showing: true }) Send(GraphicEffectEvents.MoveOutEffect, isImmediate: true);
    }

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
