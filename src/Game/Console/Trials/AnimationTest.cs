namespace PexloGames;

/// <summary>Plays one thing as soon as its scene begins.</summary>
public sealed class AnimationTest : Component
{
    public Animator animator = null!;
    public string triggerName = "";

    protected override void OnStarted() => animator.SetTrigger(triggerName);
}
