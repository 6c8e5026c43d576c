using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// The current language. Each one has a file in content/texts with its name, and optionally a folder of the same name with more files.
/// </summary>
public static partial class Languages
{
    const string usual = "English", nameKey = "Language", codeKey = "LanguageCode";

    sealed class State
    {
        public string Present = Preferences.Plain.GetText(nameKey) is { Length: > 0 } chosen ? chosen : OfMachine();
        public Dictionary<string, string>? Words;
        public Func<string, string?> Named = static _ => null;
        public readonly Signal Changed = new();
    }

    static readonly PerGame<State> state = new(() => new State());

    public static string Present => state.Value.Present;

    public static IReadOnlyList<string> All =>
        [.. RunningGame.Current.Setup.Content.Names("texts").Where(static name => !name.Contains('/')).Order(StringComparer.Ordinal)];

    /// <summary>
    /// Tells what a {Name} means that is the same in all texts, such as the key for something. Its word is translated. Null for any other name.
    /// </summary>
    public static Func<string, string?> Named
    {
        set
        {
            state.Value.Named = value;
            state.Value.Words = null;
        }
    }

    /// <summary>Raised after a change of the language. All labels show the new texts when it returns.</summary>
    public static Signal Changed => state.Value.Changed;

    /// <summary>Changes and saves the language. All labels are updated, even if it is the same one.</summary>
    public static void Set(string name, string code = "")
    {
        Preferences.Plain.SetText(nameKey, name);
        Preferences.Plain.SetText(codeKey, code);
        SayIn(name);
    }

    /// <summary>After a change of what a {Name} means.</summary>
    public static void SayAgain()
    {
        if (state.Value.Words is not null) SayIn(Present);
    }

    static void SayIn(string language)
    {
        var now = state.Value;
        var before = Words;
        now.Present = language;
        now.Words = null;
        var retelling = new Retelling(before, Words);
        foreach (var screen in Objects.All<Interface>())
            foreach (var label in screen.Object.GetAllBelow<Label>(alsoInactive: true)) Retell(label, retelling);
        now.Changed.Raise();
    }

    /// <summary>Translates a label. Labels with a term of their own translate themselves, and names chosen by players stay as they are.</summary>
    static void Retell(Label label, Retelling retelling)
    {
        var localised = label.Object.Get<LocalisedLabel>();
        if (localised is { Enabled: false }) return;

        bool isItsOwn = localised?.Refresh() == true;
        if (isItsOwn && Find(localised!.Term) is not null || !label.hasMarkup) return;

        // What was put together from several texts is no term, also if it was given out as one.
        string told = retelling.Retell(label.text);
        if (isItsOwn) localised!.Term = told;
        else label.text = told;
    }

    /// <summary>The language that the settings ask for. Its texts tell their code.</summary>
    static string OfMachine() => RunningGame.Current.Setup.Settings.Language is { Length: > 0 } code
        ? All.FirstOrDefault(name => Read(name).GetValueOrDefault(codeKey) == code) ?? usual : usual;

    internal static Dictionary<string, string> Words => state.Value.Words ??= ReadWithNames(state.Value.Present);

    static Dictionary<string, string> ReadWithNames(string language)
    {
        var words = Read(language);
        return words.ToDictionary(static pair => pair.Key, pair => SayNames(pair.Value, words));
    }

    /// <summary>The words for a term. A text that names something is one even if no file has it. Null for any other text.</summary>
    internal static string? Find(string term)
    {
        var words = Words;
        if (words.TryGetValue(term, out string? text)) return text;
        if (!term.Contains('{')) return null;

        string named = SayNames(term, words);
        return named == term ? null : words[term] = named;
    }

    static string SayNames(string text, Dictionary<string, string> words) => !text.Contains('{') ? text
        : Name.Replace(text, name => state.Value.Named(name.Groups[1].Value) is { } meant ? words.GetValueOrDefault(meant, meant) : name.Value);

    /// <summary>Reads the language's file and the files in the folder of the same name.</summary>
    static Dictionary<string, string> Read(string language)
    {
        Dictionary<string, string> words = [];
        var files = RunningGame.Current.Setup.Content.Names("texts")
            .Where(name => name == language || name.StartsWith(language + "/", StringComparison.Ordinal));
        foreach (string name in files.Order(StringComparer.Ordinal))
            foreach (var (term, text) in Assets.Read("texts/" + name)?.Fields ?? []) words[term] = text.Text;
        return words;
    }

    [GeneratedRegex(@"\{(\w+)\}")] private static partial Regex Name { get; }
}
