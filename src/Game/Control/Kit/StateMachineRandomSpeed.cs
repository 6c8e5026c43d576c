namespace PexloGames;

/// <summary>Varies the speed of an animation state whenever it begins.</summary>
public sealed class StateMachineRandomSpeed : StateBehaviour
{
    protected override void OnEntered(Animator animator, StateInfo state) => animator.speed = Chance.Range(0.7f, 1.3f);
}
