namespace PexloGames;

/// <summary>A widget with two states, open and closed; a click changes from one to the other.</summary>
[Unfinished("it does not change yet")]
public class ToggleEffectEventEmitter : EffectEventEmitterBase
{
    public bool closeOnStart;

    public bool IsOpen { get; protected set; }

    public void ProcessOnClick(bool force) { }
    [ByName] public void OnClickSetState(bool toState) => IsOpen = toState;
    [ByName] public void OnClickSetOn() => OnClickSetState(true);
    [ByName] public void OnClickSetOff() => OnClickSetState(false);
    [ByName] public void OpenImmediate() => IsOpen = true;
    [ByName] public void CloseImmediate() => IsOpen = false;
}
