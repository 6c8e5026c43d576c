namespace PexloGames;

/// <summary>Lets the effects of a button answer the finger on it.</summary>
public sealed class ButtonEffectEventEmitter : EffectEventEmitterBase, IPointerListener
{
    public void OnPress(bool state)
    {
        if (state && Object.Get<Button>() is { Enabled: false }) return;

        Send(state ? GraphicEffectEvents.PressEffect : GraphicEffectEvents.ReleaseEffect);
    }

    public void OnClick() => Send(GraphicEffectEvents.ClickEffect);
}
