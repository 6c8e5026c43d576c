namespace PexloGames;

/// <summary>Lets a scene run alone, without the start of the game and without other players.</summary>
public sealed class OfflineTestMode : PexloNetBehaviour
{
    const string gameVersion = "OfflineTest", room = "TestRoom";

    static readonly PerGame<bool> isOn = new(() => false, lasting: true);

    /// <summary>Stays true until the program ends.</summary>
    public static bool IsOfflineTestMode => isOn.Value;

    protected override void OnCreated()
    {
        base.OnCreated();
        isOn.Value = true;
        Net.OfflineMode = true;
        Net.Connect(gameVersion);
    }

    protected override void OnConnectedToMaster() => Net.CreateRoom(room, new());

    /// <summary>If the scene has a game manager, that one may have created the player already.</summary>
    protected override void OnJoinedRoom()
    {
        if (PlayerSpawner.instance is { localPlayerRiderScript: null } spawner) spawner.SpawnPlayer();
    }
}
