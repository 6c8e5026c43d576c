namespace PexloGames;

/// <summary>Plays the dinosaur in a film that the player has healed, and takes its place. It lies there at first.</summary>
public sealed class HealedExtra : Component
{
    public float secondsToLie;

    protected override void OnEnabled()
    {
        foreach (var healed in Objects.WithTag(nameof(Tags.InjuredDino)).ToArray()) Objects.Destroy(healed);

        var animator = Object.Get<Animator>()!;
        animator.SetBool(AnimationManager.INJURED, true);
        After(Wait.Seconds(secondsToLie), () => animator.SetBool(AnimationManager.INJURED, false));
    }
}
