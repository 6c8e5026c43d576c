namespace PexloGames.Tests;

public class SettingsTests
{
    const string page = "Screen/Pages/SettingsPage/Place/Middle/Tabs/";

    static GameHost Open()
    {
        var game = GameHost.InBase();
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings));
        game.Player.RunUntil(static () => Objects.Named(page.TrimEnd('/')) is not null, 1);
        Assert.Null(game.Do(static () => Objects.Named(page + "Sheet/Room/Players"))); // not even for one picture
        game.Run(1);
        return game;
    }

    static string Text(GameHost game, string path) => game.Do(() => Objects.Named(page + path)!.Get<Label>()!.text);

    [Fact]
    public void Switches_turn_sound_and_music_off_and_remember_it()
    {
        using var game = Open();
        game.Player.Click(page + "Sheet/General/Left/Lines/Music/Switch");
        game.Player.Click(page + "Sheet/General/Left/Lines/Sounds/Switch");
        Assert.Equal((true, true, true), game.Do(() =>
            (MusicController.Instance!.Muted, SoundManager.Instance!.SfxMuted,
                Preferences.Plain.GetBool("MUSIC_IS_MUTED") && Preferences.Plain.GetBool("SOUND_IS_MUTED"))));

        game.Player.Click(page + "Sheet/General/Left/Lines/Music/Switch");
        Assert.False(game.Do(() => MusicController.Instance!.Muted || Preferences.Plain.GetBool("MUSIC_IS_MUTED")));
    }

    [Fact]
    public void The_player_chooses_how_well_the_game_draws_and_what_it_speaks()
    {
        using var game = Open();
        game.Do(() => Objects.Named(page + "Sheet/General/Right/Lines/Quality/Levels")!.Children[2].Get<Toggle>()!.Value = true);
        Assert.Equal((2, 2), game.Do(() => (Quality.Level, Preferences.Plain.GetInt("GraphicsQuality"))));

        Assert.Equal("English", Text(game, "Sheet/General/Left/Lines/Language/Name"));
        while (Text(game, "Sheet/General/Left/Lines/Language/Name") != "Deutsch") game.Player.Click(page + "Sheet/General/Left/Lines/Language/Next");
        Assert.Equal("Deutsch", Text(game, "Sheet/General/Left/Lines/Language/Name"));
        Assert.Equal("Einstellungen", game.Do(() => Objects.Named("Screen/Menu/Top/Title")!.Get<Label>()!.text));
        Assert.Equal("1.000", game.Do(() => Objects.Named("Screen/Menu/Top/Gold")!.GetBelow<Label>()!.text));
    }

    [Fact]
    public void The_room_page_says_who_plays_and_the_menu_begins_with_its_first_page_again()
    {
        using var game = Open();
        game.Player.Click(page + "Buttons/ToRoom");
        game.Run(1);
        Assert.Equal(("1 of 1 players", "You're playing alone"), (Text(game, "Sheet/Room/Players"), Text(game, "Sheet/Room/State")));

        game.Player.Press(Key.Escape);
        game.Run(1);
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings));
        game.Run(1);
        Assert.Equal((false, true), game.Do(() => (Objects.Named(page + "Sheet/Room/Players") is not null,
            Objects.Named(page + "Sheet/General/Left") is not null)));
    }

    [Theory]
    [InlineData("Offline")]
    [InlineData("Change")]
    public void Who_still_learns_to_ride_is_told_why_he_plays_alone(string button)
    {
        using var game = Open();
        game.Do(() => PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Tutorial));
        game.Player.Click(page + "Buttons/ToRoom");
        game.Run(1);
        game.Player.Click(page + "Sheet/Room/" + button);
        game.Run(1);
        Assert.Contains("rank 2", game.Do(() => Objects.All<Label>().Select(label => label.text).First(text => text.StartsWith("You'll meet"))));
        Assert.False(game.Do(() => LoadingScreenController.Instance!.IsShowing));
    }

    [Fact]
    public void Who_was_too_young_for_the_chat_says_here_that_he_is_older_now()
    {
        using var game = Open();
        game.Player.Click(page + "Buttons/ToRoom");
        game.Run(1);
        game.Player.Click(page + "Sheet/Room/Age/Switch");
        Assert.True(game.Do(() => PlayerAge.IsOver13));

        game.Do(static () => Chat.Instance!.SendChatMessage("hello"));
        game.Run(0.2f);
        Assert.Single(game.Do(static () => Chat.Instance!.GetChatMessages()));
        game.Player.Click(page + "Sheet/Room/Age/Switch"); // he isn't, after all
        Assert.Empty(game.Do(static () => Chat.Instance!.GetChatMessages()));
        game.Player.Click(page + "Sheet/Room/Age/Switch");

        game.Player.Press(Key.Escape);
        game.Run(2);
        game.Player.Click("Chat/Open");
        game.Run(1);
        Assert.True(game.Do(() => Objects.First<ChatUI>()!.Showing));
    }

    [Fact]
    public void The_settings_as_a_window_say_what_is_on()
    {
        using var ui = new InterfaceHost("""
            "Music": { "MusicController": {}, "children": { "AudioSource1": { "AudioSource": {} }, "AudioSource2": { "AudioSource": {} } } },
            "Menu": {
                "OldMenuUI": { "menuTabs": "Tabs", "windowBase": "Base", "onlineOfflineLabel": "Net", "soundOnOffLabel": "Sound", "musicOnOffLabel": "Music", "letterboxOnOffLabel": "Box",
                    "soundTogglePip": "Pip", "musicTogglePip": "Pip", "letterboxTogglePip": "Pip", "roomNameLabel": "Room", "playerCountLabel": "Room", "onlineOfflineStateLabel": "Room" },
                "children": { "Base": { "size": 100, "children": {
                    "Net": { "text": "", "LabelSwitcher": {} }, "Sound": { "text": "", "LabelSwitcher": {} }, "Music": { "text": "", "LabelSwitcher": {} }, "Box": { "text": "", "LabelSwitcher": {} },
                    "Pip": { "sprite": "round" }, "Room": { "text": "", "DynamicLocalizedUILabel": {} }, "Tabs": { "TabUI": { "tabs": "Page" }, "children": { "Page": {} } } } } } }
            """);
        var menu = ui.Get<OldMenuUI>("Menu");
        ui.Do(menu.Show);
        ui.Do(menu.MusicSwitch);
        Assert.Equal(("Off", "On"), (ui.Get<Label>("Menu/Base/Music").text, ui.Get<Label>("Menu/Base/Sound").text));

        ui.Do(menu.Hide);
        ui.Game.Run(0.5f);
        Assert.False(ui.Shows("Menu/Base"));
    }
}
