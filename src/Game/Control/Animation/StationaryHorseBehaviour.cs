namespace PexloGames;

/// <summary>Something that an animal does standing: it may sound, and the animal walks on when it is over.</summary>
public sealed class StationaryHorseBehaviour : StateBehaviour
{
    public AudioClip? stateEnterSound;
    public float volume = 1;

    protected override void OnEntered(Animator animator, StateInfo state)
    {
        if (stateEnterSound is not null) SoundManager.Instance?.PlayOnce(stateEnterSound, animator.Object.Get<AudioSource>(), volume, 1);
    }

    protected override void OnExited(Animator animator, StateInfo state) => animator.Object.Get<HorseStationaryAnimator>()?.NotifyAnimationOver();
}
