namespace PexloGames;

/// <summary>Somebody in a film who falls over after some time, and stays there.</summary>
public sealed class FallingExtra : Component
{
    public Animator animator = null!;
    public float afterSeconds;

    protected override void OnEnabled() => After(Wait.Seconds(afterSeconds), () => animator.SetBool(AnimationManager.DEAD, true));
}
