namespace PexloGames;

/// <summary>A film shows both fighters. Afterwards the dinosaur attacks after a short pause and without a roar.</summary>
public sealed class CutscenePlayingSubState(AttackingState attackingState) : IState
{
    const float secondsToAct = 2, secondsOnFoot = 5;

    readonly CutsceneSequenceManager? scenes = attackingState.Scenes;
    readonly bool isPlayerBeaten = GameManager.Instance is { IsPlayerBeaten: true };
    float? secondsLeft;

    public void StartState()
    {
        Debug.Log("Starting cutscene playing for " + attackingState.Body.Name);
        if (scenes.Alive() is not { } shown || attackingState.targettedRider is not { } rider)
        {
            attackingState.SwitchToAttacking();
            return;
        }
        attackingState.Mind.Hear(shown.OnSequenceFinished, LetAct);
        shown.PerformBattleStartSequence(attackingState.thisDino, rider);
    }

    public void StateUpdate()
    {
        if (secondsLeft is not { } left) return;

        secondsLeft = left - Time.Delta;
        if (left <= 0) attackingState.SwitchToAttacking();
    }

    public void StateEnd()
    {
        if (scenes.Alive() is { } shown) attackingState.Mind.Unhear(shown.OnSequenceFinished, LetAct);
    }

    void LetAct()
    {
        StateEnd();
        if (!attackingState.battleEntity.IsAlive) return;

        secondsLeft = attackingState.IsAgainstWalker ? secondsOnFoot : secondsToAct;
        if (!isPlayerBeaten) attackingState.WarnWalker(); // if he was defeated, the film was about that and he wakes up at home
    }
}
