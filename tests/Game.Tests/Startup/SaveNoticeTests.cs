namespace PexloGames.Tests;

public sealed class SaveNoticeTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("saves").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_player_whose_save_was_damaged_is_told_once()
    {
        File.WriteAllText(Path.Combine(folder, "saves.db"), "This is no save");
        using var game = GameHost.InBase(saves: folder);
        game.Run(3);
        var dialog = game.Do(() => UIFramework.Instance!.currentlySpawnedSystemDialogue);
        Assert.Contains("damaged", dialog?.bodyLabel.Alive()?.text);

        game.Do(() => dialog!.acceptButton!.Click());
        game.Run(2);
        Assert.Null(game.Do(() => UIFramework.Instance!.currentlySpawnedSystemDialogue));
    }
}
