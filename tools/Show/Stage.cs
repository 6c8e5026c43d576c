/*
 * Runs a game whose only scene is built in memory, and puts the requested templates into its
 * interface. Open must come before Faults, which inspects the tree that Open has filled. The
 * engine is reached through static classes, so each public method first enters this stage's game
 * and leaves it on return.
 */
using Engine;
using PexloGames;

/// <summary>A game that contains only the templates to be drawn.</summary>
sealed class Stage
{
    readonly string[] templates;
    readonly string? language;
    readonly bool isLong;

    public RunningGame Game { get; }

    public Stage(string content, string[] templates, string behind, string? language, bool isLong)
    {
        this.templates = templates;
        this.language = language;
        this.isLong = isLong;
        // With two dollar signs only the doubled braces insert a value; single ones are plain
        // JSON.
        string scene = $$"""{ "children": { "Interface": { "Interface": {}, "children": { "Behind": { "sprite": "{{behind}}", "left": 0, "right": 0, "top": 0, "bottom": 0 } } } } }""";
        Game = new RunningGame(new GameSetup
        {
            Content = new ContentFolder(content, new Dictionary<string, string> { ["scenes/Show"] = scene }),
            Code = [typeof(GameStart).Assembly],
            ShowsSamples = true,
            WaitForBackground = true,
            BeforeFirstScene = KeyBindings.NameInTexts,
        });
    }

    /// <summary>Makes everything visible.</summary>
    public void Open()
    {
        using var _ = Game.Enter();
        Scenes.Load("Show");
        GameLoop.RunFrame();
        // The language is set before the templates are added, and the texts are lengthened only
        // afterwards, because MakeLonger changes just the labels that exist by then. The last
        // frame runs with the final texts.
        if (language is not null) Languages.Set(language);
        foreach (string name in templates)
            if (Assets.Template(name) is { } template) Interface.AddChild(Interface.Main!.Object, template);
        if (isLong) MakeLonger();
        GameLoop.RunFrame();
    }

    public IReadOnlyList<string> Errors()
    {
        using var _ = Game.Enter();
        // The list is filled here, while the game is still entered, rather than later when a
        // caller reads it.
        return [.. Log.Entries.Where(entry => entry.Level == LogLevel.Error).Select(entry => entry.Text)];
    }

    public IReadOnlyList<string> Faults()
    {
        using var _ = Game.Enter();
        var root = Interface.Main!.Object;
        return [.. LayoutFaults.Below(root), .. LayoutFaults.MissingPictures(root)];
    }

    /// <summary>Lengthens all texts, to test the layout for other languages.</summary>
    static void MakeLonger()
    {
        // Adds four tenths of the length, rounded down: 10 letters gain 4, and 2 gain none. Texts
        // without a lower-case letter stay as they are.
        foreach (var label in Objects.All<Label>())
            if (label.text.Any(char.IsLower)) label.text += new string('o', label.text.Length * 4 / 10);
    }
}
