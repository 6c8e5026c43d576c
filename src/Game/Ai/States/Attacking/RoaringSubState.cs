/*
 * Halts the dinosaur, freezes its casting for two seconds and plays the roar; the event at the
 * roar's end, not StateUpdate, starts the attack.
 */
namespace PexloGames;

/// <summary>Roars, and then attacks unless the roar was only a warning.</summary>
public sealed class RoaringSubState(AttackingState attackingState, bool attackPlayerAfterRoar) : IState
{
    const float freezeTime = 2;

    public void StartState()
    {
        attackingState.battleEntity.ApplyBuff(Buff.FreezeCasting, freezeTime);
        Debug.Log("Starting roaring for " + attackingState.Body.Name);
        if (attackPlayerAfterRoar)
        {
            attackingState.Mind.Hear(attackingState.thisDino.OnRoarFinished, attackingState.SwitchToAttacking);
            attackingState.WarnWalker();
        }
        attackingState.Agent.ResetPathIfEnabled();
        attackingState.Agent.IsStopped = true;
        attackingState.Mind.StopAnimatorMoving();
        attackingState.thisDino.PlayRoar();
    }

    public void StateUpdate() { }
    /// <summary>
    /// Without this, a handler left over from an interrupted roar would start an attack at the end
    /// of a later one.
    /// </summary>
    public void StateEnd() => attackingState.Mind.Unhear(attackingState.thisDino.OnRoarFinished, attackingState.SwitchToAttacking);
}
