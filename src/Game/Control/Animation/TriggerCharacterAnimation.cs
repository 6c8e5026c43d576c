namespace PexloGames;

/// <summary>One movement. It counts as played as soon as it begins.</summary>
public sealed class TriggerCharacterAnimation(string trigger) : ICharacterAnimation
{
    public Action? AnimationPlayed { get; set; }

    public void Play(Animator animator)
    {
        animator.SetTrigger(trigger);
        AnimationPlayed?.Invoke();
    }

    public void Stop(Animator animator) { }
}
