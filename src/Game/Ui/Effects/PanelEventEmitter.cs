namespace PexloGames;

/// <summary>Tells the effects below it when a page appears or disappears.</summary>
public sealed class PanelEventEmitter : EffectEventEmitterBase
{
    public void OnShow(bool isImmediate) => Send(GraphicEffectEvents.ShowEffect, isImmediate);
    public void OnHide(bool isImmediate) => Send(GraphicEffectEvents.HideEffect, isImmediate);
}
