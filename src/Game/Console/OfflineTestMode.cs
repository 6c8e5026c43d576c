namespace PexloGames;

/// <summary>Lets a scene be played alone, without the way through the start of the game and without other players.</summary>
public sealed class OfflineTestMode : PexloNetBehaviour
{
    const string gameVersion = "OfflineTest", room = "TestRoom";

    static readonly PerGame<bool> isOn = new(() => false, lasting: true);

    /// <summary>Since the first such scene, until the program ends.</summary>
    public static bool IsOfflineTestMode => isOn.Value;

    protected override void OnCreated()
    {
        base.OnCreated();
        isOn.Value = true;
        Net.OfflineMode = true;
        Net.Connect(gameVersion);
    }

    protected override void OnConnectedToMaster() => Net.CreateRoom(room, new());

    /// <summary>A scene with a game manager may have one by now.</summary>
    protected override void OnJoinedRoom()
    {
        if (PlayerSpawner.instance is { localPlayerRiderScript: null } spawner) spawner.SpawnPlayer();
    }
}
