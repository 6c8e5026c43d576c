namespace PexloGames;

/// <summary>Tells the effects of a button when it is pressed, released and clicked.</summary>
public sealed class ButtonEffectEventEmitter : EffectEventEmitterBase, IPointerListener
{
    public void OnPress(bool state)
    {
        if (state && Object.Get<Button>() is { Enabled: false }) return;

        Send(state ? GraphicEffectEvents.PressEffect : GraphicEffectEvents.ReleaseEffect);
    }

    public void OnClick() => Send(GraphicEffectEvents.ClickEffect);
}
