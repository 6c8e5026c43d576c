namespace PexloGames;

/// <summary>Plays a random sound at irregular intervals while the character is in an animation state.</summary>
public sealed class SoundsNowAndThen : StateBehaviour
{
    /// <summary>One of them is chosen each time.</summary>
    public AnimationEventSoundData[] sounds = [];

    /// <summary>Seconds between two sounds.</summary>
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
