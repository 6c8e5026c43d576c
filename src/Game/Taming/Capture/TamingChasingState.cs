namespace PexloGames;

/// <summary>The state after the player has chosen a dinosaur. It continues with the capture at once.</summary>
public sealed class TamingChasingState : TamingState
{
    public override void StartState() => tamingStateMachine.GoToState(TamingStateName.Capture);
}
