namespace PexloGames;

/// <summary>
/// Brings a player into the first scene, so that one can walk and ride before the real start is there. E gets on the nearest
/// dinosaur, and off again.
/// </summary>
[Unfinished("to be replaced by the real start of the game")]
[Order(Started = -100)]
public sealed class FirstWalk : Component
{
    public JoypawnInputController input = null!;
    public MovestyleUI style = null!;
    public CharacterData[] mounts = [];

    protected override void OnStarted()
    {
        PlayerSpawner.instance!.SpawnPlayer().Position = Object.Position;
        var rider = Game.LocalRider!;
        input.SetTarget(rider.joyPawn);
        style.Initialise(rider.joyPawn, rider);
        rider.joypawnMovestyleChanger.Initialize(style);
        for (int i = 0; i < mounts.Length; i++)
        {
            var place = Object.Position + new Vector3((i - 1) * 7, 0, 10 + 3 * i % 2);
            var record = new PlayerDino(new DinoBlueprint(mounts[i], new Stats(100, 10), 5, 2, 100));
            record.SetIsSaddled(true);
            DinoSpawner.SpawnOfflinePlayerDino(record, rider, null, place, Turn.Yaw(150));
        }
        this.PerformActionNextFrame(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
    }

    protected override void Tick()
    {
        if (!Input.WentDown(Key.E) || Game.LocalRider is not { } rider) return;

        if (rider.MountedDino is not null) rider.Dismount();
        else if (Objects.All<Dino>().ToArray().MinBy(dino => Vector3.Distance(dino.Object.Position, rider.Object.Position)) is { } nearest) rider.Mount(nearest);
    }
}
