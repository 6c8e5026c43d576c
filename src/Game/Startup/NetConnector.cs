namespace PexloGames;

/// <summary>Connects in the transition scene, or goes offline, and then lets the next scene come.</summary>
[Unfinished("connects to nothing")]
public sealed class NetConnector : PexloNetBehaviour
{
    public const string GAME_VERSION = "2.00";

    public void ConnectToNet() { }
    public void ShowListOrLoadNextScene() { }
    public void JoinRandomRoom() { }
    public void CreateRoom() { }
    public void CreateRoom(string displayName) { }
    public bool DisplayRoomFilter(NetListing room, SceneNetProperties sceneProperties) => sceneProperties.RoomSceneMatches(room);
}
