namespace PexloGames;

/// <summary>Reconnects the player after a lost connection, and passes the master's role to a player with a good connection.</summary>
public sealed partial class DisconnectHandler : PexloNetBehaviour
{
    public const string PING_PROPERTY = "Ping";

    const int MAX_FAILED_JOIN_ATTEMPTS = 3;
    const int PING_NUMS_TO_RECORD = 20, PING_DIFF_TO_RECORD_CHANGE = 50, MIN_PING_FOR_MASTER_CLIENT = 300;

    /// <summary>The service keeps a lost player's place for a minute, and some of it has passed before anybody notices.</summary>
    const double secondsToReturn = 52;

    /// <summary>A team match needs the others, so its players wait longer. Whoever does not want to can go on alone.</summary>
    const double secondsToReturnToMatch = 110;

    const string nobodyAnswers = "The others can't be reached. You're playing on alone";
    const float secondsBetweenPings = 3, secondsBetweenAttempts = 1, secondsBetweenLooks = 20, secondsUntilArrived = 1, secondsAfterRefusal = 300,
        secondsToAnswer = 5;

    static readonly PerGame<DisconnectHandler?> live = new(() => null);

    /// <summary>True once somebody has answered at the address that the player has given, or he has been told that nobody does.</summary>
    static readonly PerGame<bool> knowsAddress = new(() => false);

    readonly int[] pingNumbers = new int[PING_NUMS_TO_RECORD];
    DisconnectedPopup? popup;

    /// <summary>The last one that he shared with others. It keeps its name and its properties.</summary>
    NetRoom? currentRoom;
    int failedJoinAttempts, pingIndex;

    /// <summary>The ping that was sent to the others last. It begins far below zero, so that the first value is always sent.</summary>
    int lastPing = int.MinValue / 2;
    float timer;
    double nextLook, placeKeptUntil;
    bool paused, wasLost, isAlone, isOnTheWayAlone, isToldToBeAlone, hasToldOfVersions;
    Routine? attempts;

    public static DisconnectHandler? instance => live.Value.Alive();

    /// <summary>True if the next connection should join any room that fits.</summary>
    public bool joinRandomRoom { get; private set; }

    /// <summary>True if the next connection should return to the last room.</summary>
    public bool rejoinSavedRoom { get; private set; }

    /// <summary>True while a lost player tries to reconnect.</summary>
    public bool reconnecting { get; private set; }

    /// <summary>The average of the last values in milliseconds. Before the list is full, missing values count as 0.</summary>
    public int AveragePing => pingNumbers.Sum() / PING_NUMS_TO_RECORD;

    public void RejoinRoom()
    {
        Net.JoinRoom(currentRoom?.Name ?? "");
        rejoinSavedRoom = false;
    }

    public void ResetJoinRandom() => joinRandomRoom = false;

    /// <summary>Gives up the place in the room, so that the player need not wait until it is lost.</summary>
    [ByName]
    public void GoOnAlone()
    {
        if (popup.Alive() is not { Showing: true }) return;

        SwitchToOfflineMode();
    }

    /// <summary>For a player who finds no room: he plays on alone until there is one.</summary>
    /// <param name="why">Null if nobody has answered.</param>
    public void GoOnWithoutRoom(string? why = null)
    {
        double refusedUntil = nextLook;
        wasLost = true;
        SwitchToOfflineMode(why);
        nextLook = Math.Max(nextLook, refusedUntil);
    }

    /// <summary>
    /// For a player who is alone without having chosen it: tells him as soon as he has arrived, and later that he is among the others
    /// again. A match that makes no sense alone ends.
    /// </summary>
    /// <param name="why">Null if nobody has answered.</param>
    public void BeginAlone(string? why = null)
    {
        isOnTheWayAlone = true;
        After(Wait.Until(static () => HasArrived), () => ArriveAlone(why));
    }

    void ArriveAlone(string? why)
    {
        isOnTheWayAlone = false;
        if (!Net.OfflineMode || !HasArrived) return; // somebody else has sent him home

        if (NeedsOthers)
        {
            SceneLoader.PrepareAndLoadNewScene(new(SceneNames.BASE_SCENE), RoomType.Normal);
            why = "The others can't be reached. Your match has ended";
        }
        else if (isToldToBeAlone) return;

        isToldToBeAlone = true;
        if (why is null && MayDoubtAddress)
        {
            knowsAddress.Value = true;
            why = Terms.Say("Nobody answers at {ADDRESS}. You're playing alone", ("ADDRESS", GivenAddress));
        }
        Tell.News(why ?? nobodyAnswers, static () => Net.OfflineMode);
    }

    static string GivenAddress => RunningGame.Current.Setup.Settings.Rooms;

    /// <summary>It may be wrong, or closed to him, and then he would wait for his friends in vain.</summary>
    static bool MayDoubtAddress => GivenAddress != "" && !knowsAddress.Value;

    /// <summary>True if he will be sent home as soon as he arrives, so that he need not see the empty place.</summary>
    public bool TurnsBackOnArrival => isOnTheWayAlone && Net.OfflineMode && NeedsOthers;

    /// <summary>Survival does not.</summary>
    static bool NeedsOthers => NetworkRoomInfo.IsTeamPvPRoom || NetworkRoomInfo.Is1v1Room;

    /// <summary>In his area and in its room. Whoever set out before he had a room would take the old match along.</summary>
    static bool HasArrived => Net.InRoom && !SceneLoader.loadingScene && EnvironmentSceneChanger.instance is { } changer && changer.ActiveScene != changer.MainScene;

    /// <summary>
    /// Looks for the others, for a player who is alone without having chosen it. He plays on undisturbed, and returns as soon as the
    /// service answers.
    /// </summary>
    public void ComeBackOnline()
    {
        nextLook = Time.RealSinceStart + secondsBetweenLooks;
        if (!MissesOthers) return;

        Net.LookForService(NetConnector.GAME_VERSION, ReturnToOthers);
        After(Wait.RealSeconds(secondsToAnswer), TellOfAddress);
    }

    void TellOfAddress()
    {
        if (MayDoubtAddress && MissesOthers && Net.LastFailure is LostCause.None or LostCause.NoAnswer) BeginAlone();
    }

    /// <summary>If this game is the master, passes the role to the player with the best connection.</summary>
    public void ChangeMasterClientifAvailable(bool includeLocalAsOption)
    {
        if (!Net.IsMaster || Net.Players.Count < 2) return;

        var best = GetBestMaster(includeLocalAsOption);
        if (best == Net.Master) return;

        Debug.Log("Setting master client to " + best.Name);
        Net.SetMaster(best);
    }

    public static NetPlayer GetBestMaster(bool includeLocalAsOption)
    {
        NetPlayer? best = null;
        int bestPing = 0;
        foreach (var player in Net.Players)
        {
            if (player.IsLocal && !includeLocalAsOption) continue;

            int ping = player.Properties.Get(PING_PROPERTY, -1);
            if (ping < 0)
            {
                Debug.Log($"Player {player.Name} did not have ping custom property");
                continue;
            }
            if (best is null)
            {
                best = player;
                bestPing = ping;
            }
            Debug.Log($"Comparing ping for {player.Name}: {ping} to {best.Name}: {bestPing}");
            if (ping < bestPing) (best, bestPing) = (player, ping);
        }
        if (best is not null) return best;

        Debug.Log("Using default next master client.");
        return Net.NextPlayer(Net.Master);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        live.Value = this;
        popup = Object.Get<DisconnectedPopup>();
        currentRoom = Net.OfflineMode ? null : Net.Room;
        nextLook = Time.RealSinceStart + secondsBetweenLooks;
    }

    protected override void OnStarted()
    {
        TellOfVersions();
        After(Wait.Until(static () => HasArrived), TellOfAddress);
    }

    protected override void Tick()
    {
        if (Net.OfflineMode && Time.RealSinceStart >= nextLook) ComeBackOnline();
        pingNumbers[pingIndex] = Net.Ping;
        pingIndex = (pingIndex + 1) % PING_NUMS_TO_RECORD;
        timer += Time.RealDelta;
        if (timer < secondsBetweenPings) return;

        timer = 0;
        int ping = AveragePing;
        if (Math.Abs(lastPing - ping) > PING_DIFF_TO_RECORD_CHANGE)
        {
            Debug.Log($"Ping for {Net.PlayerName} set to {ping}");
            Net.LocalPlayer.Properties.Set(PING_PROPERTY, ping);
            lastPing = ping;
        }
        if (!Net.IsMaster || ping <= MIN_PING_FOR_MASTER_CLIENT) return;

        Debug.Log("Changing master client due to long ping for " + Net.PlayerName);
        ChangeMasterClientifAvailable(true);
    }

    protected override void OnPaused(bool isPaused) => HandlePause(isPaused);
    protected override void OnFocused(bool hasFocus) => HandlePause(!hasFocus);

    /// <summary>A game in the background gives up the master's role and saves, because it may never come back.</summary>
    void HandlePause(bool pause)
    {
        Debug.Log("Application was paused: " + pause);
        if (pause == paused) return;

        paused = pause;
        if (pause && Net.IsConnected && Net.InRoom && Net.IsMaster) ChangeMasterClientifAvailable(false);
        Net.SendNow();
        if (pause) Preferences.Protected.Save();
    }

    protected override void OnMasterSwitched(NetPlayer master) => Debug.Log($"New Master Client is {master.Name}, local?: {master.IsLocal}");

    /// <summary>False for those who are away from the keys: they return with their next input.</summary>
    static bool MissesOthers => Net.OfflineMode && TransDDOL.Instance is { PlaysAlone: false, isLoading: false }
        && Objects.First<InactivityTimer>() is not { isInactive: true };

    void ReturnToOthers()
    {
        if (!IsAlive || !MissesOthers) return;

        bool isArriving = SceneLoader.loadingScene && EnvironmentSceneChanger.instance is not { IsOnTheWay: true };
        nextLook = Time.RealSinceStart + (isArriving ? secondsUntilArrived : secondsAfterRefusal); // the service may have no room for him
        if (isArriving) return;

        failedJoinAttempts = MAX_FAILED_JOIN_ATTEMPTS - 1;
        placeKeptUntil = 0;
        wasLost = false;
        rejoinSavedRoom = IsLastRoomOfThisArea;
        Net.OfflineMode = false;
        Net.Connect(NetConnector.GAME_VERSION);
    }

    /// <summary>Then his friends may still be there.</summary>
    bool IsLastRoomOfThisArea => currentRoom is { } room && EnvironmentSceneChanger.instance?.IsRoomOfThisArea(room) == true;

    bool HasGivenUp => failedJoinAttempts >= MAX_FAILED_JOIN_ATTEMPTS && Time.RealSinceStart >= placeKeptUntil;

    /// <summary>Behind a loading screen nobody waits for his old place.</summary>
    protected override void OnConnectionFailed(LostCause cause)
    {
        bool isWorthWaiting = cause is LostCause.NoAnswer or LostCause.ClosedByService && LoadingScreenController.Instance is not { IsShowing: true };
        placeKeptUntil = isWorthWaiting ? Time.RealSinceStart + (NeedsOthers ? secondsToReturnToMatch : secondsToReturn) : 0;
        wasLost = true;
        Log.Info($"The line to the others is lost: {cause}");
    }

    protected override void OnFailedToConnect(LostCause cause)
    {
        Log.Info($"The others can't be reached: {cause}");
        failedJoinAttempts++;
        TellOfVersions();
        if (HasGivenUp || cause is LostCause.GameIsOld or LostCause.ServiceIsOld) SwitchToOfflineMode();
        else KeepTrying();
    }

    protected override void OnJoinRoomFailed(short code, string reason)
    {
        bool isLostForGood = code is not (JoinFailure.ActiveJoinerExists or JoinFailure.NoRejoiner); // the room is gone or full: join another one
        failedJoinAttempts = code == JoinFailure.ActiveJoinerExists ? failedJoinAttempts + 1 : 0; // without his old place he may enter like a newcomer
        bool mayTryAgain = failedJoinAttempts < MAX_FAILED_JOIN_ATTEMPTS;
        placeKeptUntil = 0;
        rejoinSavedRoom = mayTryAgain && !isLostForGood;
        joinRandomRoom = isLostForGood;
        Net.Disconnect();
    }

    protected override void OnDisconnected()
    {
        Debug.Log("OnDisconnectedFromNet");
        reconnecting = false;
        if (HasGivenUp) SwitchToOfflineMode();
        else if (joinRandomRoom || rejoinSavedRoom)
        {
            string region = "";
            ChooseRegion(ref region);
            Debug.Log(region != "" ? "Join new Region" : "Joining using settings");
            Net.Connect(NetConnector.GAME_VERSION, region);
        }
        else
        {
            if (LoadingScreenController.Instance is not { IsShowing: true })
            {
                reconnecting = wasLost = true; // also if he was only away from the keys
                rejoinSavedRoom = isAlone && IsLastRoomOfThisArea; // without that he has no kept place
                popup.Alive()?.Show();
            }
            KeepTrying();
        }
    }

    protected override void OnJoinedRoom()
    {
        failedJoinAttempts = 0;
        joinRandomRoom = rejoinSavedRoom = false; // he may have got here another way
        isAlone = Net.OfflineMode;
        if (!isAlone)
        {
            if (isToldToBeAlone) Tell.News("YOU ARE ONLINE", static () => !Net.OfflineMode);
            wasLost = isToldToBeAlone = false;
            knowsAddress.Value = true;
            nextLook = 0;
            currentRoom = Net.Room;
        }
        After(Wait.EndOfFrame, () => reconnecting = false);
        popup.Alive()?.Hide();
    }

    /// <summary>Without one the settings decide.</summary>
    partial void ChooseRegion(ref string region);

    void KeepTrying()
    {
        Stop(attempts);
        attempts = Start(TryAgain());
    }

    static IEnumerator<Wait> TryAgain()
    {
        while (!Net.IsConnected)
        {
            yield return Wait.RealSeconds(secondsBetweenAttempts);
            if (Net.IsDisconnected) Net.ReconnectAndRejoin();
        }
    }

    void SwitchToOfflineMode(string? why = null)
    {
        Stop(attempts);
        reconnecting = false;
        failedJoinAttempts = 0;
        rejoinSavedRoom = false;
        nextLook = Time.RealSinceStart + secondsBetweenLooks;
        if (Net.LastFailure == LostCause.UserLimit) why ??= NetConnector.ServiceIsFull;
        Net.OfflineMode = true;
        Net.Connect(NetConnector.GAME_VERSION);
        if (wasLost) BeginAlone(why); // others who were alone miss nobody
    }

    void TellOfVersions()
    {
        string? news = Net.LastFailure switch
        {
            LostCause.GameIsOld => "To meet others, you need the new version of the game",
            LostCause.ServiceIsOld => "To meet others, you need a newer room service",
            _ => null,
        };
        if (news is null || hasToldOfVersions) return;

        hasToldOfVersions = true;
        Tell.News(news);
    }
}
