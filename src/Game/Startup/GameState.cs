namespace PexloGames;

/// <summary>One thing that the main scene can be busy with.</summary>
public abstract class GameState : State
{
    protected GameStateMachine? gameStateMachine { get; private set; }

    public override void Initialize(StateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        gameStateMachine = stateMachine as GameStateMachine;
    }
}
