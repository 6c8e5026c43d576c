namespace PexloGames.Tests;

public class MainSceneTests
{
    [Fact]
    public void Menus_open_from_the_game_lead_to_each_other_and_back()
    {
        using var game = new GameHost("MainScene");
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        game.Run(1);

        game.Player.Click("Screen/Common/Ways/Settings");
        game.Run(1);
        Assert.Equal(("Settings", true, false), Seen("SettingsPage"));

        game.Player.Click("Screen/Menu/Side/Buttons/DinoIndex");
        game.Run(1);
        Assert.Equal(("Dino index", true, false), Seen("DinoIndexPage"));

        game.Player.Press(Key.Escape);
        game.Run(1);
        Assert.Equal(("Dino index", false, true), Seen("DinoIndexPage"));

        (string Title, bool IsOpen, bool HudShows) Seen(string page) => game.Do(() =>
            (Objects.Named("Screen")!.Find("Menu/Top/Title")!.Get<Label>()!.text, Objects.Named($"Screen/Pages/{page}/Place") is not null, Objects.Named("Screen/Common/Ways/Settings") is not null));
    }
}
