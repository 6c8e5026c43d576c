namespace PexloGames;

/// <summary>Lets the effects below it bring a page in and out.</summary>
public sealed class PanelEventEmitter : EffectEventEmitterBase
{
    public void OnShow(bool isImmediate) => Send(GraphicEffectEvents.ShowEffect, isImmediate);
    public void OnHide(bool isImmediate) => Send(GraphicEffectEvents.HideEffect, isImmediate);
}
