namespace PexloGames;

/// <summary>The camera shows both fighters; then it attacks without a roar.</summary>
public sealed class CutscenePlayingSubState(AttackingState attackingState) : IState
{
    readonly CutsceneSequenceManager? scenes = attackingState.Scenes;

    public void StartState()
    {
        Debug.Log("Starting cutscene playing for " + attackingState.Body.Name);
        if (scenes.Alive() is not { } shown || attackingState.targettedRider is not { } rider)
        {
            attackingState.SwitchToAttacking();
            return;
        }
        shown.OnSequenceFinished += SwitchToAttacking;
        shown.PerformBattleStartSequence(attackingState.thisDino, rider);
    }

    public void StateUpdate() { }

    public void StateEnd()
    {
        if (scenes.Alive() is { } shown) shown.OnSequenceFinished -= SwitchToAttacking;
    }

    void SwitchToAttacking()
    {
        if (attackingState.battleEntity.IsAlive) attackingState.SwitchToAttacking();
        else StateEnd();
    }
}
