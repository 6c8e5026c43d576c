namespace PexloGames.Tests;

public class MainSceneTests
{
    [Fact]
    public void Menus_open_from_the_game_lead_to_each_other_and_back()
    {
        using var game = GameHost.InBase();
        game.Run(1);

        game.Player.Click("Screen/Common/Ways/Settings");
        game.Run(1);
        Assert.Equal(("Settings", true, false), Seen("SettingsPage"));
        Assert.False(game.Do(() => GameCamera.Instance.Camera.Enabled)); // nobody sees the world

        game.Player.Click("Screen/Menu/Side/Buttons/DinoIndex");
        game.Run(1);
        Assert.Equal(("Dino index", true, false), Seen("DinoIndexPage"));

        game.Player.Press(Key.Escape);
        game.Run(1);
        Assert.Equal(("Dino index", false, true), Seen("DinoIndexPage"));
        Assert.True(game.Do(() => GameCamera.Instance.Camera.Enabled));

        (string Title, bool IsOpen, bool HudShows) Seen(string page) => game.Do(() =>
            (Objects.Named("Screen")!.Find("Menu/Top/Title")!.Get<Label>()!.text, Objects.Named($"Screen/Pages/{page}/Place") is not null, Objects.Named("Screen/Common/Ways/Settings") is not null));
    }
}
