namespace PexloGames;

/// <summary>Every time the state begins, the character moves a little slower or faster.</summary>
public sealed class StateMachineRandomSpeed : StateBehaviour
{
    protected override void OnEntered(Animator animator, StateInfo state) => animator.speed = Chance.Range(0.7f, 1.3f);
}
