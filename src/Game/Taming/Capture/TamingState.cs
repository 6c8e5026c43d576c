namespace PexloGames;

/// <summary>A part of the taming of a dinosaur.</summary>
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

    /// <summary>Ends all that the state has begun.</summary>
    public override void StateEnd() => StopAll();
}
