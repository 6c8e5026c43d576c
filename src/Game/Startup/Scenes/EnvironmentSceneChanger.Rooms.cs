namespace PexloGames;

// Joins the room of the new area, where the other players are.
partial class EnvironmentSceneChanger
{
    const int mostRoomNames = 3;

    /// <summary>Seconds after which the player goes on alone, whatever keeps him from a room.</summary>
    const float longestSearch = 10;

    Routine? patience;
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
        RoomTypeCache = roomType;
        refusedRoomNames = 0;
        isWaitingForRoom = true;
        IsOnTheWay = false;
        Stop(patience);
        patience = After(Wait.RealSeconds(longestSearch), () =>
        {
            if (isWaitingForRoom && !Net.OfflineMode) DisconnectHandler.instance?.GoOnWithoutRoom();
        });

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

    /// <summary>False on the way to another area.</summary>
    public bool IsRoomOfThisArea(NetRoom room) => !IsOnTheWay && RoomProperties.RoomPropertiesMatch(room);

    bool IsLeavingArea => IsOnTheWay || TransDDOL.Instance is { isLoading: true };

    /// <summary>
    /// Joins a room for the area: the one that the player has chosen, or any. No room is needed before there is an area or while the main
    /// scene is being left; offline there always is one.
    /// </summary>
    void JoinRandomRoom()
    {
        if (IsLeavingArea) return;
        if (RoomToJoin == MainScene && !Net.OfflineMode) return;

        var wanted = RoomProperties;
        Net.JoinRandomRoom(wanted.RoomProperties, SceneNetProperties.MAX_PLAYERS_PER_ROOM, Net.OfflineMode ? "" : wanted.ChosenRoom);
    }

    void CreateRoomWithFullName(string name)
    {
        var properties = RoomProperties;
        Debug.Log($"Creating room: {name}, {properties.RoomProperties[SceneNetProperties.SCENE_KEY]}, {properties.RoomProperties[SceneNetProperties.ROOMTYPE_KEY]}");
        var options = properties.GetRoomOptions();
        if (RoomTypeCache == RoomType.TeamPvP) options = TeamPvPManager.Instance?.GoOnIn(options) ?? options;
        Net.CreateRoom(name, options);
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

    /// <summary>A chosen room that has ended begins again, so that its players find each other.</summary>
    protected override void OnRandomJoinFailed(short code, string reason) =>
        CreateRoomWithFullName(RoomProperties.ChosenRoom is { Length: > 0 } chosen ? chosen : RoomNameUtility.GetRandomRoomName());

    /// <summary>If the name was taken, tries another one. If the service allows no more rooms, the player goes on offline.</summary>
    protected override void OnCreateRoomFailed(short code, string reason)
    {
        if (++refusedRoomNames < mostRoomNames) CreateRoomWithFullName(RoomNameUtility.GetRandomRoomName());
        else DisconnectHandler.instance?.GoOnWithoutRoom(NetConnector.ServiceIsFull);
    }

    protected override void OnJoinedRoom()
    {
        if (IsLeavingArea) Net.LeaveRoom(); // he had asked for it before he set out
        else if (isWaitingForRoom) TakeRoom();
    }

    protected override void OnLeftRoom()
    {
        if (Net.OfflineMode) JoinRandomRoom();
    }

    protected override void OnDisconnected() => Net.Connect(NetConnector.GAME_VERSION);
}
