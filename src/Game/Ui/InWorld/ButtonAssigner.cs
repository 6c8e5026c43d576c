namespace PexloGames;

/// <summary>Lets a button do something that the player's body can do, by name.</summary>
public sealed class ButtonAssigner : Component
{
    public string methodName = "";

    protected override void OnStarted()
    {
        if (PlayerSpawner.instance is { } spawner) Object.Get<Button>()?.Clicks.Add(() => Act(spawner));
    }

    void Act(PlayerSpawner spawner)
    {
        if (spawner.localPlayerJoyPawn.Alive() is { } pawn) Objects.Send(pawn.Object, methodName);
    }
}
