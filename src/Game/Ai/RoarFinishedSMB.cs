namespace PexloGames;

/// <summary>Notifies the dinosaur at the end of its roar, even if the roar is interrupted.</summary>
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
