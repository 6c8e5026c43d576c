namespace PexloGames;

/// <summary>The animation of taking off. Its curve "LiftOff" tells when the feet leave the ground.</summary>
public sealed class TakeOffBehaviour : StateBehaviour
{
    public AudioClip? stateEnterSound;

    AudioSource? audioSource;
    bool liftOffStarted;

    protected override void OnEntered(Animator animator, StateInfo state)
    {
        liftOffStarted = false;
        if (stateEnterSound is null) return;

        audioSource = animator.Object.Get<AudioSource>();
        SoundManager.Instance?.PlayOnce(stateEnterSound, audioSource, 1, 1);
    }

    protected override void OnUpdated(Animator animator, StateInfo state)
    {
        if (liftOffStarted || animator.GetFloat(AnimationManager.LIFT_OFF) <= 0) return;

        liftOffStarted = true;
        if (animator.Object.Get<FlyingAnimalMovement>() is { Enabled: true } movement) movement.LiftOff();
    }

    protected override void OnExited(Animator animator, StateInfo state)
    {
        if (audioSource.Alive() is { } source) SoundManager.Instance?.StopSound(stateEnterSound, source);
    }
}
