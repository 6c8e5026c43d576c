using System.Text.RegularExpressions;

namespace PexloGames.Tests;

public partial class ButtonTests
{
    [Fact]
    public void A_button_answers_its_key_unless_the_player_writes()
    {
        using var ui = new InterfaceHost("""
            "Whistle": { "size": 40, "Button": {}, "ButtonKey": { "key": "Mount" }, "ButtonEffectEventEmitter": {}, "GraphicEffectEventListener": {}, "ButtonEffectScale": {} },
            "Name": { "template": "ui/Input", "x": 300 }
            """);
        int clicks = 0;
        ui.Do(() => ui.Get<Button>("Whistle").Clicks.Add(() => clicks++));

        ui.Do(() => Input.Set(Key.R, true));
        ui.Game.Run(0.5f);
        Assert.Equal((0, 1.1f), (clicks, MathF.Round(ui.Find("Whistle").LocalScale.X, 2)));
        ui.Do(() => Input.Set(Key.R, false));
        ui.Game.Run(0.5f);
        Assert.Equal((1, 1), (clicks, ui.Find("Whistle").LocalScale.X));

        ui.Do(() => ui.Get<TextInput>("Name").IsSelected = true);
        ui.Game.Player.Press(Key.R);
        Assert.Equal(1, clicks);
    }

    /// <summary>Its button still is on its way back to the screen.</summary>
    [Theory]
    [InlineData(Key.M, false), InlineData(Key.Q, false), InlineData(Key.K, false), InlineData(Key.R, false)]
    [InlineData(Key.M, true), InlineData(Key.R, true)]
    public void A_key_is_heard_as_soon_as_a_page_or_a_popup_has_closed(Key key, bool isPopup)
    {
        using var game = GameHost.InBase();
        game.Do(static () => Keeping.Saddle("TriceratopsA", level: 5));
        game.Run(2);
        var popup = game.Do(static () => Objects.First<ChatUI>()!);
        game.Do(() =>
        {
            if (isPopup) popup.Show();
            else MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings);
        });
        game.Run(2);
        game.Do(() =>
        {
            if (isPopup) popup.Hide();
            else MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow);
        });
        game.Run(0.05f);
        game.Player.Press(key);
        Assert.True(game.Player.RunUntil(() => key switch
        {
            Key.M => MapUpdater.IsOpen,
            Key.Q => PlayerScreen.IsShowingView(ViewNames.Main),
            Key.K => MainSceneUIManager.Instance!.HasPopupWindowWaiting,
            _ => Game.LocalRider!.mountingController.IsGettingOff,
        }, 1));
    }

    /// <summary>Or everything would be as before. Nobody climbs down from a dinosaur that he plays, so he could be back on it at once.</summary>
    [Theory]
    [InlineData(Key.Q), InlineData(Key.R), InlineData(Key.C)]
    public void A_key_that_is_pressed_twice_does_its_deed_once(Key key)
    {
        using var game = GameHost.InBase();
        if (key == Key.R) game.Do(static () => Keeping.Give("TriceratopsA").PlayAs());
        game.Run(3);
        game.Player.Press(key);
        game.Run(0.1f);
        game.Player.Press(key);
        game.Run(1.5f);
        Assert.True(game.Do(() => key switch
        {
            Key.Q => PlayerScreen.IsShowingView(ViewNames.Main),
            Key.C => Game.LocalRider!.joyPawn.JoyMovementStyle == MovementStyle.SNEAKING,
            _ => Game.LocalRider!.MountedDino is null,
        }));
    }

    [Fact]
    public void No_key_does_two_things_and_what_confirms_may_also_be_a_deed()
    {
        using var ui = new InterfaceHost("");
        ui.Do(() => Assert.All(
            Assets.Load<KeyBindings>("Keys")!.actions.Keys.Where(static action => action != "Continue")
                .SelectMany(static action => KeyBindings.Of(action).Select(key => (Key: key, Action: action)))
                .ToLookup(static one => one.Key, static one => one.Action),
            static actions => Assert.Single(actions)));
    }

    [Fact]
    public void The_settings_explain_every_key_and_texts_name_only_deeds_that_have_one()
    {
        string[] standOnTheirButtons = ["Overview", "Continue", "Agree"];
        using var ui = new InterfaceHost("");
        ui.Do(() =>
        {
            var actions = Assets.Load<KeyBindings>("Keys")!.actions;
            var explained = Assets.Template("ui/pages/settings/Keys")!.Original.GetAllBelow<KeySign>(alsoInactive: true)
                .SelectMany(static sign => sign.actions);
            Assert.Empty(actions.Keys.Except(standOnTheirButtons).Except(explained));
            var keysInReadme = KeysInReadme().Matches(File.ReadAllText(Repository.Folder("README.md"))).SelectMany(static line => line.Groups[1].Value.Split(", "));
            Assert.Empty(actions.Keys.Except(["Look", "Continue", "Agree"]).Select(KeyBindings.SignOf).Except(keysInReadme));

            // Whatever is said stands there, with its German.
            foreach (string text in Directory.GetFiles(Repository.Folder("content/texts/Deutsch"), "*.json")
                .SelectMany(static file => ContentNode.Parse(file, File.ReadAllText(file)).Fields.Keys))
                Assert.All(DeedInText().Matches(text), named => Assert.True(actions.ContainsKey(named.Groups[1].Value), text));
        });
    }

    [Fact]
    public void A_deed_with_another_key_has_it_in_every_sentence_and_language()
    {
        string keys = File.ReadAllText(Repository.Folder("content/assets/Keys.json")).Replace("\"Mount\": \"R\"", "\"Mount\": \"E\"");
        using var ui = new InterfaceHost(""" "Listed": { "text": "Go to your dinosaur. Get on with {Mount}, or click it" }, "Said": { "text": "", "DynamicLocalizedUILabel": {} } """, "", ("assets/Keys", keys));
        string[] Read() => [ui.Get<Label>("Listed").text, ui.Get<Label>("Said").text];

        ui.Do(() => ui.Get<DynamicLocalizedUILabel>("Said").SetTextFromTerm("Click your enemy to keep it in sight, or strike with {Act}")); // no list has its English
        string[] english = ["Go to your dinosaur. Get on with E, or click it", "Click your enemy to keep it in sight, or strike with Space"];
        Assert.Equal(english, Read());
        ui.Do(static () => Languages.Set("Deutsch"));
        Assert.Equal(["Geh zu deinem Dinosaurier. Steig mit E auf oder klick ihn an", "Klick auf deinen Gegner, um ihn im Blick zu behalten, oder schlag mit der Leertaste zu"], Read());
        ui.Do(static () => Languages.Set("English"));
        Assert.Equal(english, Read());
    }

    /// <summary>The places are those of W, M, Q and R on an American keyboard. 0 is a dead key.</summary>
    [Theory]
    [InlineData("z,ar", "Z", "Comma  A", "Get on with R, or click it")] // French
    [InlineData(",m'p", "Comma", "M  Apostrophe", "Get on with P, or click it")] // Dvorak
    [InlineData("\u0446\u044C\u0439\u043A", "W", "M  Q", "Get on with R, or click it")] // Russian keys have both
    [InlineData("\u03C2\u03BC;\u03C1", "W", "M  Q", "Get on with R, or click it")] // Greek
    [InlineData("\0\0\u0001 ", "W", "M  Q", "Get on with R, or click it")]
    [InlineData("", "W", "M  Q", "Get on with R, or click it")]
    public void Signs_and_sentences_say_what_stands_on_the_players_keys(string written, string ahead, string maps, string sentence)
    {
        using var ui = new InterfaceHost("""
            "Ahead": { "template": "ui/Key", "key": "Ahead" }, "Maps": { "template": "ui/pages/settings/Binding", "keys": ["Map", "Overview"] },
            "Said": { "text": "Go to your dinosaur. Get on with {Mount}, or click it" }
            """);
        ui.Do(() => Keyboard.Use(new[] { Key.W, Key.M, Key.Q, Key.R }.Zip(written)));
        Assert.Equal([ahead, maps, $"Go to your dinosaur. {sentence}"], new[] { "Ahead/Text", "Maps/Keys", "Said" }.Select(name => ui.Get<Label>(name).text));
        Assert.True(ui.Game.Do(() => ui.Get<Label>("Ahead/Text").WrittenSize.X < ui.Get<Widget>("Ahead").Size.X));

        ui.Do(static () => Keyboard.Use([]));
        Assert.Equal("M  Q", ui.Get<Label>("Maps/Keys").text);
        Assert.Equal(18, ui.Game.Do(() => ui.Get<Widget>("Ahead").Size.X));
    }

    /// <summary>What a line of the table does, and its deeds in the order of their keys.</summary>
    [Theory]
    [InlineData("walk, steer", "Ahead", "Left", "Back", "Right")]
    [InlineData("the main action", "Act")]
    [InlineData("attacks, block, medicine", "Spell 1", "Spell 2", "Block", "Heal")]
    [InlineData("call your dinosaur, get on and off, or fetch one from home", "Mount")]
    [InlineData("sneak or run", "Sneak")]
    [InlineData("climb and descend in the air", "Climb", "Descend")]
    [InlineData("the map, your home from above", "Map", "Overview")]
    [InlineData("what your dinosaur can learn, and what it can become", "Skills", "Evolution")]
    [InlineData("the scores of a match", "Scores")]
    [InlineData("back; while playing, the menu", "Leave")]
    public void Whoever_reads_about_the_game_learns_its_keys(string does, params string[] deeds)
    {
        using var game = new GameHost();
        string keys = game.Do(() => string.Join(", ", deeds.Select(KeyBindings.SignOf)));
        Assert.Contains($"| {keys} | {does} |", File.ReadAllText(Repository.Folder("README.md")).Replace(" or arrows", ""));
    }

    [Fact]
    public void What_a_dinosaur_can_become_is_shown_in_every_area()
    {
        using var game = GameHost.InBase();
        game.Do(() => Keeping.Give("TriceratopsA"));
        game.Travel(SceneNames.JUNGLE_SCENE);
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        game.Run(2);
        game.Player.Press(Key.V);
        game.Run(0.5f);
        Assert.Equal(ViewNames.DinoIndex, game.Do(static () => MainSceneUIManager.Instance!.CurrentViewName));
    }

    [Fact]
    public void Content_names_what_a_button_does_with_the_players_body()
    {
        using var game = GameHost.InBase();
        game.Expect("nothing named 'Dance'");
        var buttons = game.Do(() => new[] { "SwapToTapMoveMode", "Dance" }.Select(name =>
        {
            var button = new SceneObject(name).Add<Button>();
            button.Object.Add<ButtonAssigner>().methodName = name;
            return button;
        }).ToArray());
        game.Frames(1);
        game.Do(() =>
        {
            foreach (var button in buttons) button.Clicks.Run();
            Assert.Equal(MoveMode.Tap, PlayerSpawner.instance!.localPlayerJoyPawn!.moveMode);
        });
    }

    [Fact]
    public void The_back_key_presses_what_lies_on_top()
    {
        const string button = """ "size": 10, "Button": {}, "AndroidBackButton": """;
        using var ui = new InterfaceHost($$"""
            "Menu": { {{button}} { "ignoreOtherButtonsPriority": 1 } }, "Dialog": { {{button}} { "ignoreOtherButtonsPriority": 3 } },
            "Also": { {{button}} { "ignoreOtherButtonsPriority": 3 } }, "Off": { {{button}} { "ignoreOtherButtonsPriority": 9 } }, "Never": { {{button}} { "ignoreOtherButtonsPriority": -1 } }
            """);
        List<string> pressed = [];
        foreach (string name in new[] { "Menu", "Dialog", "Also", "Off", "Never" }) ui.Do(() => ui.Get<Button>(name).Clicks.Add(() => pressed.Add(name)));
        ui.Do(() => ui.Get<Button>("Off").Enabled = false);

        ui.Game.Player.Hold(Key.Escape, 0.1f);
        Assert.Equal(["Dialog", "Also"], pressed);

        ui.Do(() => { ui.Find("Also").ActiveSelf = false; Objects.Destroy(ui.Find("Dialog")); });
        ui.Game.Frames(1);
        ui.Game.Player.Hold(Key.Escape, 0.1f);
        Assert.Equal(["Dialog", "Also", "Menu"], pressed);
    }

    [Fact]
    public void Disabled_buttons_do_something_else_and_remember_what_others_add()
    {
        using var ui = new InterfaceHost(""" "Go": { "size": 10, "Button": {}, "ButtonDisabler": { "buttons": "Go" } } """);
        List<string> heard = [];
        var button = ui.Get<Button>("Go");
        var disabler = ui.Get<ButtonDisabler>("Go");
        ui.Do(() =>
        {
            button.Clicks.Add(() => heard.Add("go"));
            disabler.DisableButtons(() => heard.Add("not in a fight"));
            button.Clicks.Add(() => heard.Add("later"));
        });
        ui.Game.Frames(1);
        ui.Do(button.Click);
        Assert.Equal(["not in a fight"], heard);

        ui.Do(disabler.EnableButtons);
        ui.Do(button.Click);
        Assert.Equal(["not in a fight", "go", "later"], heard);
    }

    /// <summary>The first column of its table.</summary>
    [GeneratedRegex(@"^\| (.*?)(?: or arrows)? \|", RegexOptions.Multiline)]
    private static partial Regex KeysInReadme();

    /// <summary>Other parameters are in capitals, or numbers.</summary>
    [GeneratedRegex(@"{([A-Z][a-z]+)}")]
    private static partial Regex DeedInText();
}
