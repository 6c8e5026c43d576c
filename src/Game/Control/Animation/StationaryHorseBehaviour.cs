namespace PexloGames;

/// <summary>An animation that an animal plays while standing. It can have a sound.</summary>
public sealed class StationaryHorseBehaviour : StateBehaviour
{
    public AudioClip? stateEnterSound;
    public float volume = 1;

    protected override void OnEntered(Animator animator, StateInfo state)
    {
        if (stateEnterSound is not null) SoundManager.Instance?.PlayOnce(stateEnterSound, animator.Object.Get<AudioSource>(), volume, 1);
    }
}
