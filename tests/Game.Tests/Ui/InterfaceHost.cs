namespace PexloGames.Tests;

/// <summary>A game with an interface of its own: the groups, views and popups that a test writes, and nothing behind them.</summary>
sealed class InterfaceHost : IDisposable
{
    const string dialog = """
        { "SystemDialogPopup": {}, "children": {
            "HeaderLabel": { "text": "" }, "BodyLabel": { "text": "" },
            "AcceptButton": { "size": 50, "Button": {}, "children": { "Text": { "text": "", "DynamicLocalizedUILabel": {} } } },
            "CloseButton": { "size": 50, "x": 100, "Button": {} } } }
        """;

    public GameHost Game { get; }

    /// <param name="children">What hangs in the interface, as content writes it.</param>
    /// <param name="views">Names and objects: <c>"Main": "Main"</c>.</param>
    public InterfaceHost(string children, string views = "", params (string Path, string Text)[] files)
    {
        var texts = files.ToDictionary(file => file.Path, file => file.Text);
        texts.TryAdd("templates/Dialog", dialog);
        texts.TryAdd("templates/Toast", """{ "size": [300, 40], "children": { "Words": { "text": "" } } }""");
        texts["scenes/Screen"] = $$"""
            { "children": {
                "Framework": {
                    "UIFramework": { "uiRoot": "/Interface", "showInfoSpawn": "/Interface/Spawn", "showInfoAnchor": "/Interface/Anchor", "SystemInfoDialog": "Toast",
                        "systemConfirmPopup": "Dialog", "feedbackSystemAlertPopup": "Dialog", "sellDinoPopup": "Dialog", "moveDinoPopup": "Dialog", "craftItemPopup": "Dialog" },
                    "MainSceneUIManager": { "uIRoot": "/Interface", "views": { {{views}} } }, "UIOverlayDisplayer": {}, "FollowTargetGenerator": { "followTargetParent": "/Interface" }, "AndroidBackEventManager": {} },
                "Interface": { "Interface": {}, "children": { "Spawn": { "size": 1, "y": 400 }, "Anchor": { "size": 1, "y": 300 }{{(children == "" ? "" : ",")}} {{children}} } } } }
            """;
        Game = new GameHost("Screen", texts);
    }

    public SceneObject Find(string path) => Game.Do(() => Objects.Named("Interface")!.Find(path)!);

    public T Get<T>(string path) where T : class => Game.Do(() => Find(path).Get<T>()!);

    public bool Shows(string path) => Find(path).IsActive;

    public void Do(Action what) => Game.Do(what);

    /// <summary>When each of them comes, or goes, in seconds from now. Those that do not within two seconds are left out.</summary>
    public Dictionary<string, double> Times(bool comes, params string[] paths)
    {
        var times = new Dictionary<string, double>();
        for (int frame = 0; frame <= 120; frame++)
        {
            foreach (string path in paths)
                if (Shows(path) == comes) times.TryAdd(path[(path.LastIndexOf('/') + 1)..], Math.Round(frame / 60.0, 3));
            Game.Frames(1);
        }
        return times;
    }

    public void Dispose() => Game.Dispose();
}
