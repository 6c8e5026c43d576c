namespace PexloGames;

/// <summary>The player has chosen a dinosaur. Nothing keeps him from it yet.</summary>
public sealed class TamingChasingState : TamingState
{
    public override void StartState() => tamingStateMachine.GoToState(TamingStateName.Capture);
}
