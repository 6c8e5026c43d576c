namespace PexloGames;

/// <summary>Lets the effects of a tab show whether it is chosen.</summary>
public sealed class TabEffectEventEmitter : EffectEventEmitterBase, IPointerListener
{
    public bool IsSelected { get; private set; }

    public void OnPress(bool state) => Send(state ? GraphicEffectEvents.PressEffect : GraphicEffectEvents.ReleaseEffect);

    [ByName]
    public void SetSelectState(bool select)
    {
        if (select == IsSelected) return;

        IsSelected = select;
        Send(select ? GraphicEffectEvents.OpenEffect : GraphicEffectEvents.CloseEffect);
    }
}
