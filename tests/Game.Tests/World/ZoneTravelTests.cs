namespace PexloGames.Tests;

public class ZoneTravelTests
{
    const string areas = "Screen/Popups/ZoneSelect/Sheet/Areas/";

    static ZoneSelectPopup Popup => ZoneSelectPopup.Instance!;

    static GameHost Open(int rank)
    {
        var game = new GameHost("MainScene", new Dictionary<string, string> { ["scenes/Environment/Jungle"] = "{}" });
        game.Do(() =>
        {
            OversightModel.Instance.PlayerXpBank.PlayerLevel = rank;
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow);
        });
        game.Run(0.5f);
        game.Do(() => Popup.Show());
        game.Run(1);
        return game;
    }

    [Fact]
    public void The_snow_stays_locked_until_the_player_is_far_enough()
    {
        using var game = Open(rank: 10);
        game.Player.Click(areas + "Snow/Go");
        game.Run(0.5f);
        Assert.Equal("You need to be rank 11 to access this area", game.Do(() => Objects.Named("Message")!.Get<Label>()!.text));
        Assert.True(game.Do(() => Popup.Showing));

        game.Do(() => OversightModel.Instance.PlayerXpBank.PlayerLevel = 11);
        game.Do(() => Popup.Refresh());
        game.Player.Click(areas + "Snow/Go");
        Assert.False(game.Do(() => Popup.Showing));
    }

    [Fact]
    public void The_area_where_the_player_is_does_not_show_and_arriving_closes_the_popup()
    {
        using var game = Open(rank: 1);
        game.Do(() => Scenes.Load(SceneNames.JUNGLE_SCENE, LoadMode.Additive));
        game.Frames(2);
        game.Do(() => Scenes.Active = Scenes.ByPath(SceneNames.JUNGLE_SCENE)!);
        game.Run(0.5f);
        Assert.False(game.Do(() => Popup.Showing));

        game.Do(() => Popup.Show());
        game.Run(1);
        Assert.Equal([true, false, true], game.Do(() => new[] { "Home", "Jungle", "Snow" }.Select(area => Objects.Named(areas + area) is not null).ToArray()));
    }

    [Fact]
    public void The_player_chooses_where_in_the_area_to_arrive()
    {
        using var game = Open(rank: 1);
        Assert.False(game.Do(() => CheckpointSelectStateStore.UseDefaultSpawnPoint));
        game.Player.Click("Screen/Popups/ZoneSelect/Sheet/Where/Switch");
        Assert.True(game.Do(() => CheckpointSelectStateStore.UseDefaultSpawnPoint));
    }
}
