namespace PexloGames;

/// <summary>Connects in the transition scene, or switches to offline play, and then loads the next scene.</summary>
public sealed class NetConnector : PexloNetBehaviour
{
    /// <summary>Only players with the same version meet.</summary>
    public const string GAME_VERSION = "2.00";

    /// <summary>How often a new room is tried under another name. A name may be taken, but hardly twice in a row.</summary>
    const int mostFoundings = 2;

    public const string ServiceIsFull = "The room service is full. You play on alone";

    /// <summary>Seconds after which the player goes on alone, whatever keeps him waiting.</summary>
    const float longestWait = 10;

    /// <summary>A service that had no place is asked again for so many seconds.</summary>
    const float secondsToGetIn = 5, secondsBetweenTries = 1;

    /// <summary>What the player is told in the next scene, and whether it explains why he is alone there.</summary>
    static readonly PerGame<(string Words, bool IsAlone)?> news = new(() => null);

    Trans trans = null!;
    int foundings;
    float waited;

    static TransDDOL Switcher => TransDDOL.Instance!;

    static SceneNetProperties WantedRoom => new(Switcher.SceneToLoad, NetworkRoomInfo.RoomType);

    /// <summary>Called once, when the transition scene starts.</summary>
    public void ConnectToNet()
    {
        if (Switcher.OfflineScene)
        {
            if (Net.IsConnected) Net.Disconnect();
            else GoOnOffline();
            return;
        }

        Net.OfflineMode = false;
        if (!Net.IsConnected) Net.Connect(GAME_VERSION);
        else if (Net.InLobby && Switcher.ShowRoomList) OnRoomListUpdated(); // the list may have arrived before this scene
        else if (Net.InLobby) ShowListOrLoadNextScene();
        else Net.JoinLobby();
    }

    /// <summary>Loads the next scene unless the player is to choose from the list of rooms, which arrives by itself.</summary>
    public void ShowListOrLoadNextScene()
    {
        if (Switcher.ShowRoomList) return;

        Net.IsPaused = true;
        trans.LoadNextScene();
    }

    public void JoinRandomRoom() => Net.JoinRandomRoom(WantedRoom.RoomProperties, SceneNetProperties.MAX_PLAYERS_PER_ROOM);

    public void CreateRoom() => CreateRoomWithFullName(RoomNameUtility.GetRandomRoomName());

    public void CreateRoom(string displayName)
    {
        string name = RoomNameUtility.CreateFullRoomName(displayName);
        WantedRoom.ChosenRoom = name;
        CreateRoomWithFullName(name);
    }

    public static void JoinRoom(NetListing room)
    {
        WantedRoom.ChosenRoom = room.Name;
        Net.JoinRoom(room.Name);
    }

    void CreateRoomWithFullName(string fullname) => Net.CreateRoom(fullname, WantedRoom.GetRoomOptions());

    public static bool DisplayRoomFilter(NetListing room, SceneNetProperties sceneProperties) =>
        room.PlayerCount < room.MaxPlayers && room.IsVisible && sceneProperties.RoomSceneMatches(room)
        && RoomNameUtility.MayBeRead(RoomNameUtility.GetDisplayRoomName(room.Name));

    /// <summary>Tells in the next scene why the player is alone there, or not in the room he has chosen.</summary>
    public static void TellWhyHere()
    {
        if (news.Value is var (words, isAlone) && isAlone == Net.OfflineMode)
        {
            if (isAlone) DisconnectHandler.instance?.BeginAlone(words);
            else Tell.News(words);
        }
        news.Value = null;
    }

    /// <summary>Goes on offline. If the player wanted to choose a room he returns to the area he came from, because there are no rooms.</summary>
    void GoOnOffline()
    {
        Net.OfflineMode = true;
        if (Switcher.ShowRoomList) Switcher.LoadSceneFromTrans();
        else trans.LoadNextScene();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        trans = Object.Get<Trans>()!;
        Net.JoinsLobby = true;
    }

    protected override void Tick()
    {
        waited = Switcher.isLoading || trans.IsChoosing ? 0 : waited + Time.RealDelta;
        if (waited < longestWait) return;

        news.Value = ("The others can't be reached. You're playing on alone", true);
        GoOnOffline();
    }

    protected override void OnConnectedToMaster() => ShowListOrLoadNextScene();
    protected override void OnJoinedLobby() => ShowListOrLoadNextScene();

    protected override void OnFailedToConnect(LostCause cause)
    {
        if (cause is LostCause.UserLimit or LostCause.ServerLogic && waited < secondsToGetIn)
        {
            After(Wait.RealSeconds(secondsBetweenTries), static () => Net.Connect(GAME_VERSION));
            return;
        }
        if (cause == LostCause.UserLimit) news.Value = (ServiceIsFull, true);
        GoOnOffline();
    }

    protected override void OnDisconnected() => GoOnOffline();

    protected override void OnJoinRoomFailed(short code, string reason)
    {
        news.Value = ("That room is full or gone. You're in another one", false);
        JoinRandomRoom();
    }

    protected override void OnRandomJoinFailed(short code, string reason) => CreateRoom();

    protected override void OnCreateRoomFailed(short code, string reason)
    {
        if (++foundings < mostFoundings)
        {
            CreateRoom();
            return;
        }
        news.Value = (ServiceIsFull, true);
        GoOnOffline();
    }

    protected override void OnRoomListUpdated()
    {
        var wanted = WantedRoom;
        trans.UpdateRoomList([.. Net.Listings.Where(room => DisplayRoomFilter(room, wanted))]);
    }

    protected override void OnJoinedRoom()
    {
        var properties = Net.Room!.Properties;
        Debug.Log($"OnJoinedRoom called. Room name: {Net.Room.Name}, scene key: "
            + $"{properties.GetValueOrDefault(SceneNetProperties.SCENE_KEY)}{properties.GetValueOrDefault(SceneNetProperties.ROOMTYPE_KEY)}");
        Net.IsPaused = true;
        Switcher.LoadSceneFromTrans();
    }
}
