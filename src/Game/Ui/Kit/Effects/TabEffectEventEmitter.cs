/*
 * Sends presses on as press and release effects, and changes of selection as open and close
 * effects.
 */
namespace PexloGames;

/// <summary>Tells the effects of a tab whether it is selected.</summary>
public sealed class TabEffectEventEmitter : EffectEventEmitterBase, IPointerListener
{
    public bool IsSelected { get; private set; }

    public void OnPress(bool state) => Send(state ? GraphicEffectEvents.PressEffect : GraphicEffectEvents.ReleaseEffect);

    [ByName]
    public void SetSelectState(bool select)
    {
        // A repeated state sends nothing, so effects do not replay. As IsSelected begins as false,
        // a first call with false is silent too.
        if (select == IsSelected) return;

        IsSelected = select;
        Send(select ? GraphicEffectEvents.OpenEffect : GraphicEffectEvents.CloseEffect);
    }
}
