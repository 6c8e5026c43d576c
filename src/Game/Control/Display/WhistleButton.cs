namespace PexloGames;

/// <summary>Shows the whistle while there is a dinosaur to call.</summary>
public sealed class WhistleButton : Component
{
    /// <summary>Must be another object, because this component has to stay active.</summary>
    public Button button = null!;

    Rider? rider;

    [ByName] public void OnPressed() => PlayerSpawner.instance?.localPlayerRiderScript?.Whistle();

    protected override void OnCreated()
    {
        button.Clicks.Add(OnPressed);
        if (PlayerSpawner.instance is { } spawner) spawner.PlayerSpawned += PlayerSpawner_PlayerSpawned;
    }

    protected override void Tick() => button.Object.ActiveSelf = CanShow();

    protected override void OnDestroyed()
    {
        if (PlayerSpawner.instance is { } spawner) spawner.PlayerSpawned -= PlayerSpawner_PlayerSpawned;
    }

    void PlayerSpawner_PlayerSpawned() => rider = PlayerSpawner.instance?.localPlayerRiderScript;

    bool CanShow() =>
        !OwnMount.CanMount && rider.Alive() is { lastMountedDino: { OutOfHabitat: true, Dead: false }, followingDino: null } walker && walker.MountedDino is null or { IsMounted: false };
}
