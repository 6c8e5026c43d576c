namespace PexloGames;

/// <summary>A widget that a click opens and closes. It tells its effects about both.</summary>
public class ToggleEffectEventEmitter : EffectEventEmitterBase, IPointerListener
{
    public bool closeOnStart;

    long lastOnClickFrame = -1;
    bool wasSet;

    public bool IsOpen { get; private set; }

    public virtual void OnPress(bool state) => Send(state ? GraphicEffectEvents.PressEffect : GraphicEffectEvents.ReleaseEffect);
    public virtual void OnClick() => ProcessOnClick(false);

    /// <summary>Handles a click. Several clicks in one frame count as one unless forced.</summary>
    public void ProcessOnClick(bool force)
    {
        if (!force && Time.Frame == lastOnClickFrame) return;

        lastOnClickFrame = Time.Frame;
        (IsOpen, wasSet) = (!IsOpen, true);
        Send(IsOpen ? GraphicEffectEvents.OpenEffect : GraphicEffectEvents.CloseEffect);
    }

    /// <summary>Sets the state and sends the event, even if the state stays the same.</summary>
    [ByName]
    public void OnClickSetState(bool toState)
    {
        IsOpen = !toState;
        ProcessOnClick(true);
    }

    [ByName] public void OnClickSetOn() => OnClickSetState(true);
    [ByName] public void OnClickSetOff() => OnClickSetState(false);
    [ByName] public void OpenImmediate() => SetImmediate(true);
    [ByName] public void CloseImmediate() => SetImmediate(false);

    /// <summary>Keeps a state that was set before this component started.</summary>
    protected override void OnStarted()
    {
        if (wasSet) return;

        if (closeOnStart) CloseImmediate();
        else IsOpen = true;
    }

    void SetImmediate(bool toOpen)
    {
        (IsOpen, wasSet) = (toOpen, true);
        Send(toOpen ? GraphicEffectEvents.OpenEffect : GraphicEffectEvents.CloseEffect, isImmediate: true);
    }
}
