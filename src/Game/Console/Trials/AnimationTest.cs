namespace PexloGames;

/// <summary>Plays one animation state when its scene starts.</summary>
public sealed class AnimationTest : Component
{
    public Animator animator = null!;
    public string triggerName = "";

    protected override void OnStarted() => animator.SetTrigger(triggerName);
}
