namespace PexloGames;

/// <summary>An animal in the background of a film. It moves straight ahead, on the ground or in the air.</summary>
public sealed class Extra : Component
{
    public Animator animator = null!;
    public float speed;

    /// <summary>True if it follows the height of the ground.</summary>
    public bool walks = true;

    /// <summary>The animation state to play instead of walking.</summary>
    public string state = "";

    /// <summary>The name of the mesh to show if the model has several evolutions.</summary>
    public string shown = "";

    /// <summary>True if small animals make room for it, or they would sit under its feet.</summary>
    public bool isGiant;

    protected override void OnEnabled()
    {
        if (isGiant && walks && state.Length == 0) ShyAnimal.Startle(Object.Position);
        Object.Find(shown)?.ActiveSelf = true;
        animator.SetBool(AnimationManager.FLYING, !walks); // a flyer would start with landing
        animator.SetBool(AnimationManager.LYING, state == "Sleep"); // a sleeper would get up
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
