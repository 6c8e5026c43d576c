namespace PexloGames;

/// <summary>Plays a sound in an animation state.</summary>
public sealed class SoundOfState : StateBehaviour
{
    public AnimationEventSoundData sound = null!;

    /// <summary>The fraction of the state after which the sound plays.</summary>
    public float at;

    bool isDue;

    protected override void OnEntered(Animator animator, StateInfo state)
    {
        isDue = true;
        OnUpdated(animator, state);
    }

    protected override void OnUpdated(Animator animator, StateInfo state)
    {
        if (!isDue || state.NormalisedTime < at) return;

        isDue = false;
        animator.Object.Get<AnimationManager>()?.PlayEventSound(sound);
    }
}
