namespace PexloGames;

// Joins the room of the new area, where the other players are.
partial class EnvironmentSceneChanger
{
    const int mostRoomNames = 3;

    bool isWaitingForRoom;
    int refusedRoomNames;

    /// <summary>The area whose room the player is in or joins.</summary>
    public SceneReference CurrentRoomScene
    {
        get;
        private set => field = RoomToJoin = value;
    } = new();

    /// <summary>The area for which the next room is looked for.</summary>
    public SceneReference RoomToJoin { get; set; } = new();

    void JoinNetRoomForScene(SceneReference newScene, RoomType roomType)
    {
        CurrentRoomScene = newScene;
        (RoomTypeCache, refusedRoomNames) = (roomType, 0);
        (isWaitingForRoom, IsOnTheWay) = (true, false);

        if (Net.InRoom) TakeRoom();
        else if (Net.IsConnected) OnConnectedToMaster();
        else OnDisconnected();
    }

    /// <summary>Places the player if his room fits the area. Otherwise he leaves the room, and the lobby's callback joins the right one.</summary>
    void TakeRoom()
    {
        if (!Net.OfflineMode && !RoomProperties.RoomPropertiesMatch(Net.Room!))
        {
            Net.LeaveRoom();
            return;
        }
        isWaitingForRoom = false;
        int dinoID = Rider.lastMountedDinoID; // read it first: placing the player may change it
        MovePlayerToNewScene();
        BringLastMountedDino(dinoID);
    }

    SceneNetProperties RoomProperties => new(RoomToJoin, RoomTypeCache);

    /// <summary>
    /// Joins a room for the area. No room is needed before there is an area or while the main scene is being left; offline there
    /// always is one.
    /// </summary>
    void JoinRandomRoom()
    {
        if (IsOnTheWay || TransDDOL.Instance is { isLoading: true }) return;
        if (RoomToJoin != MainScene || Net.OfflineMode) Net.JoinRandomRoom(RoomProperties.RoomProperties, SceneNetProperties.MAX_PLAYERS_PER_ROOM);
    }

    void CreateRoomWithFullName(string name)
    {
        var properties = RoomProperties;
        Debug.Log($"Creating room: {name}, {properties.RoomProperties[SceneNetProperties.SCENE_KEY]}, {properties.RoomProperties[SceneNetProperties.ROOMTYPE_KEY]}");
        Net.CreateRoom(name, properties.GetRoomOptions());
    }

    protected override void OnConnectedToMaster()
    {
        if (Net.InLobby || Net.OfflineMode) JoinRandomRoom();
    }

    protected override void OnJoinedLobby()
    {
        if (DisconnectHandler.instance is { rejoinSavedRoom: true } returning)
        {
            returning.RejoinRoom();
            return;
        }
        Debug.Log($"OnJoinedLobby, joining random room: {RoomToJoin.SceneName}, {RoomTypeCache}");
        DisconnectHandler.instance?.ResetJoinRandom();
        JoinRandomRoom();
    }

    protected override void OnRandomJoinFailed(short code, string reason) => CreateRoomWithFullName(RoomNameUtility.GetRandomRoomName());

    /// <summary>If the name was taken, tries another one. If the service allows no more rooms, the player goes on offline.</summary>
    protected override void OnCreateRoomFailed(short code, string reason)
    {
        if (++refusedRoomNames < mostRoomNames) CreateRoomWithFullName(RoomNameUtility.GetRandomRoomName());
        else Net.OfflineMode = true;
    }

    protected override void OnJoinedRoom()
    {
        if (isWaitingForRoom) TakeRoom();
    }

    protected override void OnLeftRoom()
    {
        if (Net.OfflineMode) JoinRandomRoom();
    }

    protected override void OnDisconnected() => Net.Connect(NetConnector.GAME_VERSION);
}
