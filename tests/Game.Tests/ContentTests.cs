namespace PexloGames.Tests;

public class ContentTests
{
    [Fact]
    public void The_main_scene_opens()
    {
        using var game = new GameHost("MainScene");
        Assert.NotNull(game.Do(() => Objects.Named("Services")));
    }
}
