namespace PexloGames;

/// <summary>A widget with two states, open and closed; a click changes from one to the other.</summary>
public class ToggleEffectEventEmitter : EffectEventEmitterBase, IPointerListener
{
    public bool closeOnStart;

    long lastOnClickFrame = -1;
    bool wasSet;

    public bool IsOpen { get; private set; }

    public virtual void OnPress(bool state) => Send(state ? GraphicEffectEvents.PressEffect : GraphicEffectEvents.ReleaseEffect);
    public virtual void OnClick() => ProcessOnClick(false);

    /// <summary>Several clicks in one frame count as one, unless it is forced.</summary>
    public void ProcessOnClick(bool force)
    {
        if (!force && Time.Frame == lastOnClickFrame) return;

        lastOnClickFrame = Time.Frame;
        (IsOpen, wasSet) = (!IsOpen, true);
        Send(IsOpen ? GraphicEffectEvents.OpenEffect : GraphicEffectEvents.CloseEffect);
    }

    /// <summary>The effects hear it also if nothing changes.</summary>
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

    /// <summary>What somebody has set before it started holds.</summary>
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
