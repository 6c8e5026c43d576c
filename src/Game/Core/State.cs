namespace PexloGames;

/// <summary>One state of a <see cref="StateMachine"/>.</summary>
public abstract class State : Component
{
    protected StateMachine stateMachine { get; private set; } = null!;

    /// <summary>Called once, before the machine enters any state.</summary>
    public virtual void Initialize(StateMachine stateMachine) => this.stateMachine = stateMachine;

    public virtual void StartState() { }

    /// <summary>Called every frame while the state is active.</summary>
    public virtual void StateUpdate() { }

    public virtual void StateEnd() { }
}
