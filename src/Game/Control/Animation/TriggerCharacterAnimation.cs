namespace PexloGames;

/// <summary>An animation that is started with a trigger. It counts as played at once.</summary>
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
