namespace PexloGames;

/// <summary>Tells the dinosaur that its roar is over, also when it was cut short.</summary>
public sealed class RoarFinishedSMB : StateBehaviour
{
    Dino? dino;

    protected override void OnEntered(Animator animator, StateInfo state) => dino = dino.Alive() ?? animator.Object.Get<Dino>();

    protected override void OnExited(Animator animator, StateInfo state)
    {
        dino = dino.Alive() ?? animator.Object.Get<Dino>();
        dino.Alive()?.RoarAnimationStateExited();
    }

    protected override void OnDisabled(Animator animator) => dino.Alive()?.RoarAnimationStateExited();
}
