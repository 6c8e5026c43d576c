namespace PexloGames;

/// <summary>The keys for each action. Other code refers to an action by name.</summary>
public sealed class KeyBindings : DataAsset
{
    static readonly PerGame<KeyBindings> ofGame = new(static () => Assets.Load<KeyBindings>("Keys")!);

    /// <summary>The names of one or more keys, separated by spaces.</summary>
    public Dictionary<string, string> actions = [];

    readonly Dictionary<string, Key[]> known = [];

    /// <summary>The names of all actions.</summary>
    public static IEnumerable<string> Deeds => ofGame.Value.actions.Keys;

    /// <summary>Empty for an empty name.</summary>
    public static Key[] Of(string action) => action == "" ? [] : ofGame.Value.Find(action);

    /// <summary>What stands on the action's first key, on the player's own keyboard.</summary>
    public static string SignOf(string action)
    {
        Of(action); // tells if there is no such deed
        string name = ofGame.Value.actions.GetValueOrDefault(action, "").Split(' ')[0];
        return Parse(name) is { } key && Keyboard.SignOf(key) is { } sign ? sign : name;
    }

    /// <summary>From now on a text may say {Mount}, and the player reads the key for it.</summary>
    public static void NameInTexts() => Languages.Named = static action => ofGame.Value.actions.ContainsKey(action) ? SignOf(action) : null;

    /// <summary>False while a loading screen covers the game: its own buttons are the only ones that can be seen.</summary>
    public static bool IsHeardBy(SceneObject listener) =>
        LoadingScreenController.Instance is not { IsShowing: true } || listener.GetAbove<LoadingScreenController>() is not null;

    public static bool WentDown(string action)
    {
        if (LoadingScreenController.Instance is { IsShowing: true }) return false;

        foreach (var key in Of(action))
            if (Input.WentDown(key)) return true;
        return false;
    }

    public static bool AreHeld(string action)
    {
        foreach (var key in Of(action))
            if (Input.IsHeld(key)) return true;
        return false;
    }

    Key[] Find(string action)
    {
        if (known.TryGetValue(action, out var keys)) return keys;

        if (!actions.TryGetValue(action, out string? written)) Log.Error($"content/assets/Keys.json knows no '{action}'. It has: {string.Join(", ", actions.Keys)}", this);
        return known[action] = [.. (written ?? "").Split(' ').Select(Parse).OfType<Key>()];
    }

    static Key? Parse(string name) => name switch
    {
        "Ctrl" => Key.Control,
        "Esc" => Key.Escape,
        [>= '0' and <= '9'] => Key.Digit0 + (name[0] - '0'),
        _ => Enum.TryParse<Key>(name, out var key) ? key : null,
    };
}
