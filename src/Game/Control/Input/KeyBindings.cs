namespace PexloGames;

/// <summary>Which keys do what. Everybody else names the deed.</summary>
public sealed class KeyBindings : DataAsset
{
    static readonly PerGame<KeyBindings> ofGame = new(static () => Assets.Load<KeyBindings>("Keys")!);

    /// <summary>Each has one key or several, as they are called on a keyboard, with spaces between them.</summary>
    public Dictionary<string, string> actions = [];

    readonly Dictionary<string, Key[]> known = [];

    /// <summary>None for an empty name.</summary>
    public static Key[] Of(string action) => action == "" ? [] : ofGame.Value.Find(action);

    /// <summary>What stands on the first of its keys.</summary>
    public static string SignOf(string action)
    {
        Of(action); // tells if there is no such deed
        return ofGame.Value.actions.GetValueOrDefault(action, "").Split(' ')[0];
    }

    public static bool WentDown(string action)
    {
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
