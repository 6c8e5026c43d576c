namespace PexloGames;

/// <summary>Keeps one of several numbered states active at a time.</summary>
public partial class StateMachine : Component
{
    State? activeState;

    /// <summary>The states by number, from 0 without gaps. A derived class fills the table before the machine is created.</summary>
    [FromCode] public StateMachineDictionary states = [];

    protected int activeStateIndex;
    protected int previousActiveStateIndex { get; private set; }

    public bool IsRunning => activeState.Alive() is not null;

    protected override void OnCreated() => StartMachine();

    public void StartMachine()
    {
        for (int i = 0; i < states.Count; i++) GetState(i).Initialize(this);
    }

    /// <summary>Leaves the active state and enters another one. Entering the active state again restarts it.</summary>
    public void GoToState(int stateIndex)
    {
        ExitCurrentState();
        var next = GetState(stateIndex);
        activeState = next;
        activeStateIndex = stateIndex;
        next.StartState();
    }

    /// <summary>Ends the active state. It stays active, and gets its updates, until another one is entered.</summary>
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

    public State GetState(int stateIndex) => states[stateIndex];

    protected override void Tick() => activeState.Alive()?.StateUpdate();
}
