namespace PexloGames;

/// <summary>
/// Puts a player and some dinosaurs into the first scene, so that one can walk and ride before the main scene is there. E gets on
/// the nearest dinosaur, and off again.
/// </summary>
[Unfinished("to be replaced by the real start of the game")]
[Order(Started = -100)]
public sealed class FirstWalk : Component
{
    public Template player = null!;
    public JoypawnInputController input = null!;
    public MovestyleUI style = null!;

    protected override void OnStarted()
    {
        var spawner = Objects.Create<PlayerSpawner>();
        var rider = Objects.Copy(player, Object.Position, Object.Rotation).Get<Rider>()!;
        spawner.localPlayerRiderScript = rider;
        rider.joyPawn.MovementProfile = rider.movementProfile;
        input.SetTarget(rider.joyPawn);
        style.Initialise(rider.joyPawn, rider);
        rider.joypawnMovestyleChanger.Initialize(style);
    }

    protected override void Tick()
    {
        if (!Input.WentDown(Key.E) || Game.LocalRider is not { } rider) return;

        if (rider.MountedDino is not null) rider.Dismount();
        else if (Objects.All<Dino>().ToArray().MinBy(dino => Vector3.Distance(dino.Object.Position, rider.Object.Position)) is { } nearest) rider.Mount(nearest);
    }
}
