namespace PexloGames;

/// <summary>One of the things that a state machine can be busy with.</summary>
public abstract class State : Component
{
    protected StateMachine stateMachine = null!;

    /// <summary>Once, before any state is entered.</summary>
    public virtual void Initialize(StateMachine stateMachine) => this.stateMachine = stateMachine;

    public virtual void StartState() { }

    /// <summary>Every frame while the state is active.</summary>
    public virtual void StateUpdate() { }

    public virtual void StateEnd() { }
}
