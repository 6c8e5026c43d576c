namespace PexloGames;

/// <summary>Sounds that come again and again while the character is in one of the states, but never by the clock.</summary>
public sealed class SoundsNowAndThen : StateBehaviour
{
    /// <summary>One of them plays each time.</summary>
    public AnimationEventSoundData[] sounds = [];

    /// <summary>Seconds between two.</summary>
    public FromTo pause;

    float wait = -1;

    protected override void OnUpdated(Animator animator, StateInfo state)
    {
        if (wait < 0) wait = Chance.Range(0, pause.To);
        if ((wait -= Time.Delta) > 0) return;

        wait = pause.At(Chance.Value);
        animator.Object.Get<AnimationManager>()?.PlayEventSound(sounds[Chance.Range(0, sounds.Length)]);
    }
}
