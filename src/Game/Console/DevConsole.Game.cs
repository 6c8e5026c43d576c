/*
 * Moves the game's clock, clears or reloads the saves, and controls or logs the connection and the
 * room. The clock commands share one MockTimeProvider, which MockTime creates and installs on
 * first use; Tick then moves it on with each frame until ResetTime removes it. Most commands
 * ignore their value, which is there because the console calls them all through the same delegate
 * type.
 */
namespace PexloGames;

// Commands for the clock, saves, areas and the connection.
partial class DevConsole
{
    const string gameVersion = "2.00", miningScene = "Assets/_SCENES/Mining Test";

    /// <summary>Null while the real time is used.</summary>
    MockTimeProvider? mockTimeProvider;

    public void AddMinutes(int value) => MockTime().AddMinutes(value);
    public void AddHours(int value) => MockTime().AddHours(value);
    public void AddDays(int value) => MockTime().AddDays(value);

    /// <summary>
    /// Both places must be cleared. If the field were kept, MockTime would return the old clock
    /// without installing it, and later time commands would have no effect on the game.
    /// </summary>
    public void ResetTime(int value)
    {
        TimeProvider.ResetToDefault();
        mockTimeProvider = null;
    }

    /// <summary>Deletes everything that is saved.</summary>
    public void Reset(int value)
    {
        ResetTime(value);
        PreferencesUtility.ClearPreferences();
    }

    public void GoToMainScene(int value) => TransDDOL.Instance?.LoadMainScene();

    /// <summary>Restarts the game from the first scene and keeps the saves.</summary>
    public void Restart(int value)
    {
        PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Game);
        PreferencesUtility.StartFromSaves();
    }

    /// <summary>With 0 the game goes online again.</summary>
    public void GoOffline(int value)
    {
        if (value == 0)
        {
            Net.OfflineMode = false;
            Net.Connect(gameVersion);
            return;
        }
        // A live connection is closed before the switch to offline mode.
        if (Net.IsConnected) Net.Disconnect();
        Net.OfflineMode = true;
    }

    public void IsOffline(int value) => Log.Info("Offline mode: " + Net.OfflineMode);
    public void IsMasterClient(int value) => Log.Info("Master client: " + Net.IsMaster);
    public void LogClientState(int value) => Log.Info("Client state: " + Net.DetailedState);

    public void LogRoomInfo(int value)
    {
        if (Net.Room is not { } room) return;

        string name = RoomNameUtility.GetDisplayRoomName(room.Name);
        // The two profanity results are negated, so True means that the check returned false for
        // the displayed name.
        Debug.LogErrorFormat("roomCount: {0}, roomScene: {1}, room.IsVisible: {2}, profCheck1 {3}, profCheck2: {4}", room.Players.Count,
            room.Properties.Get(SceneNetProperties.SCENE_KEY, ""), room.IsVisible, !ProfanityCheck.CheckForProfanityHeavy(name),
                !ProfanityCheck.CheckForProfanityHidden(name));
    }

    public void LeaveRoom(int value)
    {
        if (Net.Room is not { } room) return;

        Log.Info("Leaving room: " + room.Name);
        Net.LeaveRoom(inactive: true);
    }

    public void Disconnect(int num) => Net.Disconnect();
    public void Inactive(int num) => Objects.First<InactivePlayerHandler>()?.HandleInactivePlayer();
    public void HideOtherPlayers(int value) => NetPlayersManager.instance?.IsHidingOtherPlayers = true;
    public void ShowOtherPlayers(int value) => NetPlayersManager.instance?.IsHidingOtherPlayers = false;

    /// <summary>
    /// The same clock is used again while it exists, so steps add up: AddHours(2) and then
    /// AddMinutes(30) move it on by two and a half hours.
    /// </summary>
    MockTimeProvider MockTime()
    {
        if (mockTimeProvider is null) TimeProvider.Instance = mockTimeProvider = new MockTimeProvider();
        return mockTimeProvider;
    }

    static void LoadMiningTest() => SceneLoader.PrepareAndLoadNewScene(new(miningScene), RoomType.Normal);
}
