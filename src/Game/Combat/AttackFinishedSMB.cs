namespace PexloGames;

/// <summary>Tells the fighter when an attack of his is over, however it ended.</summary>
public sealed class AttackFinishedSMB : StateBehaviour
{
    protected override void OnExited(Animator animator, StateInfo state) => OnDisabled(animator);
    protected override void OnDisabled(Animator animator) => animator.Object.Get<BattleEntity>()?.RaiseAttackAnimationFinished();
}
