namespace PexloGames.Tests;

/// <summary>The way from the first start into the world, as a player goes it.</summary>
public class RoadTests
{
    const string look = "Interface/Look/", name = look + "Stage/Name/Input", accept = look + "Paper/Confirm", message = look + "Stage/Name/Alert/Error";

    [Fact]
    public void A_new_player_says_who_he_is_and_stands_in_the_base()
    {
        using var game = new GameHost("Bootstrap");
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Name == "Start" && !IsCovered, 20));
        Assert.False(game.Do(() => Preferences.Plain.Has("Mode") || Preferences.Protected.Has("PlayerName")));

        Write(game, "");
        Assert.Equal("You must set your name!", game.Player.Get(message + ".Label.text"));
        Write(game, "Bob");
        Assert.Equal("That name is too short", game.Player.Get(message + ".Label.text"));
        Write(game, "    ");
        Assert.Equal("Invalid Name!", game.Player.Get(message + ".Label.text"));
        Write(game, "Rexa");

        Assert.True(game.Player.RunUntil(() => Scenes.Active.Name == "Base" && !IsCovered, 20));
        game.Do(() =>
        {
            Assert.Equal("Rexa", Preferences.Protected.GetText("PlayerName"));
            Assert.Equal("Rexa", Net.PlayerName);
            Assert.True(Preferences.Plain.Has("PlayerAppearanceKey"));
            Assert.False(Preferences.Plain.GetBool("PlayerOver13", true));
            Assert.True(Game.LocalRider!.joyPawn.CanMove);

            var first = Assert.Single(Objects.All<Dino>(), dino => dino.Owner == Game.LocalRider);
            Assert.Equal((Species.Triceratops, true, false), (first.species, ((PlayerDino)first.dinoBlueprint!).IsSaddled, first.IsMounted));
            Assert.InRange(Vector3.Distance(first.Object.Position, Game.LocalRider.Object.Position), 3, 12);
        });
    }

    [Fact]
    public void After_a_wipe_everything_begins_anew()
    {
        using var game = GameHost.InBase();
        var meadows = game.Do(Meadows);
        game.Do(() =>
        {
            TimeScaleUtility.Pause(this); // a lesson stops the game
            PreferencesUtility.ClearPreferences();
        });
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Name == "Start" && !IsCovered, 20));
        game.Do(() => Assert.Equal(("", false), (Preferences.Protected.GetText("PlayerName"), TransDDOL.Instance!.PlayOfflinePref)));

        game.Player.Click(accept);
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Name == "Base" && !IsCovered, 20));
        Assert.Equal(1, game.Do(static () => Time.Scale));
        Assert.NotEqual("", game.Do(() => Preferences.Protected.GetText("PlayerName")));
        Assert.Equal(meadows, game.Do(Meadows));
    }

    /// <summary>How much grass there is, which follows from the graphics quality.</summary>
    static (float, float) Meadows() => (Terrain.Active!.detailDistance, Terrain.Active.detailDensity);

    [Fact]
    public void Who_has_played_before_goes_straight_on_and_has_a_name_at_least()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Tutorial);
            Scenes.Load("Bootstrap");
        });
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Name == "Base" && !IsCovered, 20));
        Assert.Matches("^[A-Z][a-z]+ [A-Z][a-z]+-[A-Z][a-z]+$", game.Do(() => Net.PlayerName));
        Assert.True(game.Do(() => Net.OfflineMode));
    }

    /// <summary>In place of what stands there.</summary>
    static void Write(GameHost game, string text)
    {
        game.Player.Click(name);
        while (game.Player.Get(name + ".TextInput.value") is not "") game.Player.Press(Key.Backspace);
        game.Player.Type(text);
        game.Player.Click(accept);
        game.Run(1); // the answer writes itself
    }

    static bool IsCovered => LoadingScreenController.Instance!.fillPanel.alpha > 0;
}
