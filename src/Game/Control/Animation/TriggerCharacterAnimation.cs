namespace PexloGames;

/// <summary>An animation that is started with a trigger. It counts as played at once.</summary>
public sealed class TriggerCharacterAnimation(string trigger) : ICharacterAnimation
{
    public Signal AnimationPlayed { get; } = new();

    public void Play(Animator animator)
    {
        animator.SetTrigger(trigger);
        AnimationPlayed.Raise();
    }

    public void Stop(Animator animator) { }
}
