namespace PexloGames;

/// <summary>An animal that crosses the picture of a film: it goes straight on, over the ground or through the air.</summary>
public sealed class Extra : Component
{
    public Animator animator = null!;
    public float speed;

    /// <summary>Whether it follows the land below it as it moves.</summary>
    public bool walks = true;

    /// <summary>What it does, instead of walking.</summary>
    public string state = "";

    /// <summary>Which of the bodies shows, where a model has several ages.</summary>
    public string shown = "";

    protected override void OnEnabled()
    {
        Object.Find(shown)?.ActiveSelf = true;
        animator.SetBool(AnimationManager.FLYING, !walks); // or else it lands at once
        if (state.Length > 0) animator.Play(state, Chance.Value);
    }

    protected override void Tick()
    {
        var place = Object.Position + Object.Forward * (speed * Time.Delta);
        if (walks && Terrain.Active is { } land) place.Y = land.Object.Position.Y + land.HeightAt(place);
        Object.Position = place;
        if (state.Length == 0) animator.SetFloat(AnimationManager.VELY, speed);
    }
}
