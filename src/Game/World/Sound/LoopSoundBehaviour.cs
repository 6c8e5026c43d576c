namespace PexloGames;

/// <summary>Plays a sound as long as the character stays in an animation state.</summary>
public sealed class LoopSoundBehaviour : StateBehaviour
{
    public AudioClip? stateLoopSound;

    protected override void OnEntered(Animator animator, StateInfo state)
    {
        if (stateLoopSound is not null) SoundManager.Instance?.PlaySfxLoop(stateLoopSound, animator.Object.Get<AudioSource>());
    }

    protected override void OnExited(Animator animator, StateInfo state) =>
        SoundManager.Instance?.StopSound(stateLoopSound, animator.Object.Get<AudioSource>());
}
