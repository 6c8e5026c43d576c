namespace Engine;

/// <summary>The language that the player reads. Its words stand in content/texts, one file for each language, named as it is called.</summary>
public static class Languages
{
    const string usual = "English", nameKey = "Language", codeKey = "LanguageCode";

    sealed class State
    {
        public string Present = Preferences.Plain.GetText(nameKey, usual);
        public Dictionary<string, string>? Words;
        public Action? Changed;
    }

    static readonly PerGame<State> state = new(() => new State());

    public static string Present => state.Value.Present;

    public static IReadOnlyList<string> All =>
        [.. RunningGame.Current.Setup.Content.Names("texts").Where(static name => !name.Contains('/')).Order(StringComparer.Ordinal)];

    /// <summary>All labels show the new words when this is raised.</summary>
    public static event Action? Changed
    {
        add => state.Value.Changed += value;
        remove => state.Value.Changed -= value;
    }

    /// <summary>It is remembered, and labels are written anew even if it is the same.</summary>
    public static void Set(string name, string code = "")
    {
        var now = state.Value;
        (now.Present, now.Words) = (name, null);
        Preferences.Plain.SetText(nameKey, name);
        Preferences.Plain.SetText(codeKey, code);
        foreach (var label in Objects.All<LocalisedLabel>()) label.Refresh();
        now.Changed?.Invoke();
    }

    internal static Dictionary<string, string> Words => state.Value.Words ??= Read(state.Value.Present);

    static Dictionary<string, string> Read(string language)
    {
        if (!RunningGame.Current.Setup.Content.Has("texts/" + language)) return [];
        return Assets.Read("texts/" + language)?.Fields.ToDictionary(field => field.Key, field => field.Value.Text) ?? [];
    }
}
