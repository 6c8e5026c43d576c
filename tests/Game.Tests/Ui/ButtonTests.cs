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
    public void The_settings_explain_every_key_and_texts_name_only_keys_that_do_something()
    {
        string[] standOnTheirButtons = ["Overview", "Continue", "Agree"];
        using var ui = new InterfaceHost("");
        ui.Do(() =>
        {
            var actions = Assets.Load<KeyBindings>("Keys")!.actions;
            var explained = Assets.Template("ui/pages/settings/Keys")!.Original.GetAllBelow<KeySign>(alsoInactive: true)
                .SelectMany(static sign => sign.actions);
            Assert.Empty(actions.Keys.Except(standOnTheirButtons).Except(explained));

            // Whatever is said stands there, with its German.
            string[] signs = [.. actions.Values.SelectMany(static keys => keys.Split(' '))];
            foreach (string text in Directory.GetFiles(Repository.Folder("content/texts/Deutsch"), "*.json")
                .SelectMany(static file => ContentNode.Parse(file, File.ReadAllText(file)).Fields.Keys))
                Assert.All(KeyInText().Matches(text), named => Assert.True(signs.Contains(named.Groups[1].Value), text));
        });
    }

    [Fact]
    public void What_a_dinosaur_can_become_is_shown_in_every_area()
    {
        using var game = GameHost.InBase();
        game.Do(() => HabitatManager.Instance.AddDino(Assets.Load<CharacterData>("species/TriceratopsA")!, 1));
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
        var (button, disabler) = (ui.Get<Button>("Go"), ui.Get<ButtonDisabler>("Go"));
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

    [GeneratedRegex(@"\b(?:with|[Pp]ress|[Hh]old) ([A-Z]|\d|Space|Shift|Tab)\b")]
    private static partial Regex KeyInText();
}
