namespace PexloGames;

/// <summary>One step in taming a dinosaur.</summary>
public abstract class TamingState : State
{
    protected TamingStateMachine tamingStateMachine { get; private set; } = null!;

    protected Dino dino => tamingStateMachine.dino!;
    protected PlayerManager player => tamingStateMachine.playerManager!;

    public override void Initialize(StateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        tamingStateMachine = (TamingStateMachine)stateMachine;
    }

    /// <summary>Stops all routines of the state.</summary>
    public override void StateEnd() => StopAll();
}
