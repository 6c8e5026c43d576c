namespace PexloGames;

/// <summary>A cry that belongs to what the character does.</summary>
public sealed class SoundOfState : StateBehaviour
{
    public AnimationEventSoundData sound = null!;

    /// <summary>How much of the state is over when it sounds.</summary>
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
