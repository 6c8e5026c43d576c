namespace PexloGames;

/// <summary>Waits while the player may not be attacked, and then begins anew.</summary>
public sealed class PausedSubState(AttackingState attackingState, bool showCutscene) : IState
{
    public void StartState() => attackingState.Agent.ResetPathIfEnabled();

    public void StateUpdate()
    {
        if (!attackingState.ShouldIgnorePlayer() && attackingState.targettedRider is { } rider) attackingState.StartAttacking(rider, showCutscene);
    }

    public void StateEnd() { }
}
