namespace PexloGames.Tests;

public sealed class SaveNoticeTests : IDisposable
{
    const string sheet = "LoadingScreen/SaveNotice/Sheet";

    readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    static bool IsTold(GameHost game) => game.Do(() => Objects.Named(sheet) is not null);
    static string Said(GameHost game) => (string)game.Player.Get(sheet + "/Message.Label.text")!;
    static bool Reaches(GameHost game, string scene) => game.Player.RunUntil(() => Scenes.Active.Name == scene, 20);

    [Fact]
    public void Whose_save_is_lost_is_told_before_he_is_asked_for_a_new_character()
    {
        File.WriteAllText(Path.Combine(folder, "saves.db"), "This is no save");
        using var game = new GameHost("Bootstrap", saves: folder);
        game.Run(8);
        Assert.Equal((true, "Init"), (IsTold(game), game.Do(() => Scenes.Active.Name)));
        Assert.Contains("cannot be read", Said(game));

        game.Player.Click(sheet + "/Answers/Accept");
        Assert.True(Reaches(game, "Start"));
        Assert.False(IsTold(game));
    }

    [Fact]
    public void Whose_save_is_in_use_goes_on_with_it_once_it_is_free()
    {
        using (var earlier = GameHost.InBase(saves: folder, name: "Mara"))
        {
            using var guest = new GameHost("Bootstrap", saves: folder);
            guest.Run(2);
            Assert.Contains("in use", Said(guest));
            guest.Player.Click(sheet + "/Answers/Decline");
            Assert.True(Reaches(guest, "Start"));
        }

        GameHost game;
        using (var first = new GameHost(saves: folder))
        {
            first.Do(() => Preferences.Plain.Has("")); // now it has them open
            game = new GameHost("Bootstrap", saves: folder);
            game.Run(2);
            game.Player.Click(sheet + "/Answers/Accept");
            game.Run(1);
            Assert.True(IsTold(game));
        }
        using (game)
        {
            game.Player.Click(sheet + "/Answers/Accept");
            Assert.True(Reaches(game, "Base"));
            Assert.Equal((false, "Mara"), (IsTold(game), game.Do(() => Net.PlayerName)));
            Assert.True(File.Exists(Path.Combine(folder, "running.txt"))); // if this run breaks off, the next one tells
        }
    }
}
