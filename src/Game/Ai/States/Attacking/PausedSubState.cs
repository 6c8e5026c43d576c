namespace PexloGames;

/// <summary>Waits while the player cannot be attacked, and then starts the attack again.</summary>
public sealed class PausedSubState(AttackingState attackingState, bool showCutscene) : IState
{
    public void StartState() => attackingState.Agent.ResetPathIfEnabled();

    public void StateUpdate()
    {
        if (!attackingState.ShouldIgnorePlayer() && attackingState.targettedRider is { } rider) attackingState.StartAttacking(rider, showCutscene);
    }

    public void StateEnd() { }
}
