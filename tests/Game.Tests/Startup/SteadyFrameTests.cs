namespace PexloGames.Tests;

public class SteadyFrameTests
{
    [Fact]
    public void Standing_in_the_base_costs_no_memory()
    {
        using var game = GameHost.InBase();
        game.Run(20);
        Assert.Equal(0, game.Allocates(() =>
        {
            for (int i = 0; i < 60; i++) GameLoop.RunFrame();
        }));
    }
}
