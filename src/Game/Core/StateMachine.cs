namespace PexloGames;

/// <summary>Is busy with one of several numbered states at a time and passes from one to the next.</summary>
public class StateMachine : Component
{
    State? activeState;

    /// <summary>Numbered from 0 without gaps. Whoever derives from the machine fills it before the machine is created.</summary>
    [FromCode] public StateMachineDictionary states = [];

    protected int activeStateIndex;
    protected int previousActiveStateIndex;

    public bool IsRunning => activeState.Alive() is not null;

    protected override void OnCreated() => StartMachine();

    public void StartMachine()
    {
        for (int i = 0; i < states.Count; i++) GetState(i).Initialize(this);
    }

    /// <summary>The old state ends before the new one begins. The same one again begins anew.</summary>
    public void GoToState(int stateIndex)
    {
        ExitCurrentState();
        var next = GetState(stateIndex);
        activeState = next;
        activeStateIndex = stateIndex;
        next.StartState();
    }

    /// <summary>Ends the state without leaving it: it still gets its frames until another one follows.</summary>
    public void ExitCurrentState()
    {
        previousActiveStateIndex = activeStateIndex;
        activeState.Alive()?.StateEnd();
    }

    public virtual void EndStateMachine()
    {
        ExitCurrentState();
        activeState = null;
    }

    /// <summary>The number of the state that was entered last.</summary>
    public int GetActiveState() => activeStateIndex;

    public State GetState(int stateIndex) => states[stateIndex];

    protected override void Tick() => activeState.Alive()?.StateUpdate();
}
