/*
 * Plays a sound on entering the state and stops it on leaving, using the audio source remembered
 * from the entry.
 */
namespace PexloGames;

/// <summary>The animation of taking off, with its sound.</summary>
public sealed class TakeOffBehaviour : StateBehaviour
{
    public AudioClip? stateEnterSound;

    AudioSource? audioSource;

    protected override void OnEntered(Animator animator, StateInfo state)
    {
        if (stateEnterSound is null) return;

        audioSource = animator.Object.Get<AudioSource>();
        SoundManager.Instance?.PlayOnce(stateEnterSound, audioSource, 1, 1);
    }

    protected override void OnExited(Animator animator, StateInfo state)
    {
        // Without a clip no source was stored, and the source may have been destroyed during the
        // state; in both cases nothing is stopped.
        if (audioSource.Alive() is { } source) SoundManager.Instance?.StopSound(stateEnterSound, source);
    }
}
