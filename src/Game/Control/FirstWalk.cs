namespace PexloGames;

/// <summary>Puts a player into the first scene, so that he can walk about before the main scene is there.</summary>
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
}
