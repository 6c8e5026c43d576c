namespace PexloGames;

/// <summary>Turns to the player before the film about the fight begins.</summary>
public sealed class TurningSubState(AttackingState attackingState) : IState
{
    const float facingDegrees = 1;

    public void StartState() => Debug.Log("Starting turning for " + attackingState.Body.Name);

    public void StateUpdate()
    {
        if (attackingState is not { attackTarget.Object: var target, targettedRider: { } rider }) return;

        if (!attackingState.Body.IsFacingTarget(target, facingDegrees)) attackingState.Mind.FaceTowardsTarget(target, 1);
        else if (IsShown(rider)) attackingState.SwitchToCutscenePlaying();
        else attackingState.SwitchToRoaring();
    }

    public void StateEnd() { }

    /// <summary>No film is shown while the player is taming another dinosaur, because that uses the view.</summary>
    bool IsShown(Rider rider) =>
        attackingState.playCutscene && TamingStateMachine.instance is not { IsRunning: true }
        && attackingState.Scenes?.ShouldPerformBattleCutscene(rider, attackingState.thisDino) == true;
}
