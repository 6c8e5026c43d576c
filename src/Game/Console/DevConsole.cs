namespace PexloGames;

/// <summary>A hidden command line for testers. A line is accepted only if it begins with the secret word in <see cref="Settings.ConsoleWord"/>.</summary>
public sealed partial class DevConsole : PexloNetBehaviour
{
    public const string SKIP_TUTORIAL_KEY = "DevSkipTutorial", TEST_SURVIVAL_KEY = "DevTestSurvival";

    const int fingersToOpen = 4, valueOfShortcuts = 3;
    const float secondsToShortcut = 2;

    static readonly PerGame<DevConsole?> instance = new(() => null);
    static readonly PerGame<bool> playerIsInvisible = new(() => false, lasting: true);
    static readonly PerGame<bool> playerIsInvincible = new(() => false, lasting: true);
    static readonly PerGame<bool> survivalCountersDisabled = new(() => false, lasting: true);

    public SceneObject inputWindow = null!;
    public TextInput textField = null!;

    /// <summary>Opens and closes the command line after several quick clicks.</summary>
    public MultipleButtonPressDetector? clickDetector;

    public CharacterData firstDino = null!;
    public EggStore eggStore = null!;
    public QuestCompleter questCompleter = null!;

    readonly Dictionary<string, Action<int>> consoleMethods = [];
    readonly Dictionary<string, Action> actionConsoleMethods = [];

    /// <summary>In the order in which a line is searched for them.</summary>
    readonly List<string> consoleCommands = [];

    string prefix = "";
    bool isDebugBuild;

    public static DevConsole? Instance => instance.Value.Alive();

    /// <summary>True if wild dinosaurs do not notice the player.</summary>
    public static bool PlayerIsInvisible { get => playerIsInvisible.Value; private set => playerIsInvisible.Value = value; }

    /// <summary>True if the player takes no damage. Works only in development builds.</summary>
    public static bool PlayerIsInvincible { get => playerIsInvincible.Value; private set => playerIsInvincible.Value = value; }

    /// <summary>True if hunger and thirst are turned off.</summary>
    public static bool SurvivalCountersDisabled { get => survivalCountersDisabled.Value; private set => survivalCountersDisabled.Value = value; }

    /// <summary>A switch for experiments.</summary>
    public bool TestBool { get; private set; }
    [ByName] public void HideConsole() => ToggleConsole(false);

    public void ToggleConsole() => ToggleConsole(!inputWindow.ActiveSelf);

    public void ToggleConsole(bool switchOn)
    {
        inputWindow.ActiveSelf = switchOn && prefix != "";
        textField.IsSelected = inputWindow.ActiveSelf;
    }

    [ByName]
    public void SubmitCommand()
    {
        string input = textField.Value.ToLowerInvariant();
        textField.Value = "";
        ToggleConsole(false);
        if (prefix != "" && input.Contains(prefix, StringComparison.Ordinal)) HandleDevCommand(input);
    }

    public void HandleDevCommand(string inputToLowercase)
    {
        string rest = inputToLowercase[Math.Min(prefix.Length, inputToLowercase.Length)..];
        if (ConsoleLine.Read(rest, consoleCommands) is not { } line) Log.Info($"\"{rest}\" is not a valid console command.");
        else if (consoleMethods.TryGetValue(line.Command, out var method)) method(line.Value);
        else actionConsoleMethods[line.Command]();
    }

    /// <summary>If two commands have the same name, the first one stays.</summary>
    public void AddCommand(string command, Action<int> consoleMethod)
    {
        if (!actionConsoleMethods.ContainsKey(command) && consoleMethods.TryAdd(command, consoleMethod)) consoleCommands.Add(command);
    }

    public void AddActionCommand(string command, Action actionMethod)
    {
        if (!consoleMethods.ContainsKey(command) && actionConsoleMethods.TryAdd(command, actionMethod)) consoleCommands.Add(command);
    }

    protected override void OnStarted()
    {
        instance.Value = this;
        prefix = RunningGame.Current.Setup.Settings.ConsoleWord.ToLowerInvariant();
        _ = new DevCompanions(AddActionCommand);
        isDebugBuild = Debug.isDebugBuild;
        mockTimeProvider = TimeProvider.Instance as MockTimeProvider; // the clock of an earlier console would stand still
        Hear(clickDetector.Alive()?.MultipleClicksDetected, ToggleConsole);
        AddFixedCommands();
        AddSceneCommands();
        AddHatchCommands();
        AddActionCommand("loadmining", LoadMiningTest);
        inputWindow.ActiveSelf = false;
        if (!isDebugBuild) return;

        RunIfAskedFor(TEST_SURVIVAL_KEY, TestSurvival);
        RunIfAskedFor(SKIP_TUTORIAL_KEY, SkipTutorial);
    }

    protected override void Tick()
    {
        if (isDebugBuild && Input.Touches.Count >= fingersToOpen && !inputWindow.ActiveSelf) ToggleConsole(true);
        mockTimeProvider?.AddSeconds(Time.Delta);
    }

    /// <summary>Runs a command that a button of the start screen has requested.</summary>
    void RunIfAskedFor(string key, Action<int> shortcut)
    {
        if (!Preferences.Protected.GetBool(key)) return;

        After(Wait.RealSeconds(secondsToShortcut), () => shortcut(valueOfShortcuts));
        Preferences.Protected.SetBool(key, false);
    }
}
