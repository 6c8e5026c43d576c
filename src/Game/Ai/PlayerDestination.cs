namespace PexloGames;

/// <summary>Raises an event in every frame in which the player stands at a place.</summary>
public sealed class PlayerDestination : Component
{
    /// <summary>Shown while the player should go there.</summary>
    public SceneObject? mark;

    public Signal<PlayerDestination> DestinationReached { get; } = new();

    public Collider? Collider => field.Alive() ?? (field = Object.Get<Collider>());

    public void Show(bool isWanted)
    {
        Collider?.Enabled = isWanted;
        mark.Alive()?.ActiveSelf = isWanted;
    }

    protected override void OnTriggerEnter(Collider other) => Tell(other);
    protected override void OnTriggerStay(Collider other) => Tell(other);

    void Tell(Collider other)
    {
        if (Game.LocalRider?.IsBody(other.Object) == true) DestinationReached.Raise(this);
    }
}
