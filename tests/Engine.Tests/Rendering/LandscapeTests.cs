namespace PexloGames.Tests;

public class LandscapeTests
{
    [Fact]
    public void Ways_and_shores_are_painted_finely_however_patchy_the_meadow_is()
    {
        const int side = 64, lush = 1, path = 2, shore = 3;
        string[] names = ["Meadow", "Lush", "Path", "Shore"];
        static Colour ColourOf(int layer) => new(layer / 4f, 0, 0);
        using var game = new GameHost();
        var camera = game.Do(() =>
        {
            Pictures.Painter = new IdlePainter();
            Build.Ground((_, _) => 0, side, furnish: data =>
            {
                data.Layers.AddRange(names.Select((name, layer) => new TerrainLayer(name, ColourOf(layer))));
                var weights = new float[side, side, names.Length];
                for (int row = 0; row < side; row++)
                    for (int column = 0; column < side; column++) weights[row, column, row < 30 ? shore : column == 40 ? path : column / 6 % 2 * lush] = 1;
                data.Weights = weights;
            });
            return Objects.Create<Camera>();
        });
        game.Frames(5);

        Assert.Equal([ColourOf(path), ColourOf(shore)], game.Do(() => camera.View.Land[0].Landscape.Colours.TakeLast(2).ToArray()));
    }
}
