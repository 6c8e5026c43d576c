/*
 * Gives derived states their GameStateMachine, which stays null if Initialize receives another
 * kind of machine.
 */
namespace PexloGames;

/// <summary>A state of the main scene.</summary>
public abstract class GameState : State
{
    protected GameStateMachine? gameStateMachine { get; private set; }

    public override void Initialize(StateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        gameStateMachine = stateMachine as GameStateMachine;
    }
}
