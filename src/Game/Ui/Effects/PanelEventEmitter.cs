namespace PexloGames;

/// <summary>Lets the effects below it bring a page in and out.</summary>
[Unfinished("it tells nobody yet")]
public sealed class PanelEventEmitter : EffectEventEmitterBase
{
    public void OnShow(bool isImmediate) { }
    public void OnHide(bool isImmediate) { }
}
