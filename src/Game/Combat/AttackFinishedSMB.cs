namespace PexloGames;

/// <summary>Notifies the fighter when an attack animation has ended or was interrupted.</summary>
public sealed class AttackFinishedSMB : StateBehaviour
{
    protected override void OnExited(Animator animator, StateInfo state) => OnDisabled(animator);
    protected override void OnDisabled(Animator animator) => animator.Object.Get<BattleEntity>()?.RaiseAttackAnimationFinished();
}
