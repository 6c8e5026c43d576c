/*
 * Checks that TerrainData survives Save and Load within the precision of the file, refuses foreign
 * data, and interpolates height, slope and normal from its grid. Another test follows the paint
 * weights of a terrain that is destroyed: they must come back equal, though from another array.
 * Grids are indexed by row and then column, that is by z and then x.
 */
namespace PexloGames.Tests;

public class TerrainDataTests
{
    [Fact]
    public void A_saved_area_comes_back_as_it_was()
    {
        // Rows, columns and sides all differ, so a mix-up of the two directions would show: 129
        // columns span the 1024 of X, 65 rows the 512 of Z.
        var data = new TerrainData { Size = new(1024, 200, 512), Heights = new float[65, 129], Weights = new float[8, 16, 2] };
        for (int row = 0; row < 65; row++)
            for (int column = 0; column < 129; column++) data.Heights[row, column] = Noise.At(row * 0.1f, column * 0.1f);
        data.Weights[3, 4, 1] = 0.6f;
        data.Layers.Add(new("Grass", new(0.2f, 0.6f, 0.1f)));
        data.Layers.Add(new("Path", new(0.7f, 0.5f, 0.3f)));
        data.Details.Add(new DetailLayer { Prototype = new() { Look = "land/Tuft", UsesMesh = true, MaxHeight = 3 }, Counts = new byte[4, 4] });
        data.Details[0].Counts[1, 2] = 200;
        data.TreePrototypes.Add(new("land/Pine", 0.4f, 6, 0.2f));
        data.Trees.Add(new(0, new(700, 12.5f, 300), 270, 1.5f, 1.25f, new(1, 0.75f, 0.5f)));

        var file = new MemoryStream();
        data.Save(file);
        // Load reads from the stream's position, which Save has left at the end.
        file.Position = 0;
        var read = TerrainData.Load(file);

        Assert.Equal(data.Size, read.Size);
        // Numbers may be off by less than one step of 16 bits for heights and of 8 bits for
        // weights.
        Assert.Equal(data.Heights.Cast<float>(), read.Heights.Cast<float>(), (a, b) => MathF.Abs(a - b) < 1f / 65535);
        Assert.Equal(data.Weights.Cast<float>(), read.Weights.Cast<float>(), (a, b) => MathF.Abs(a - b) < 1f / 255);
        // Cast flattens the arrays, so the comparison above would miss a changed shape.
        Assert.Equal((16, 2), (read.Weights.GetLength(1), read.Weights.GetLength(2)));
        Assert.Equal(data.Layers, read.Layers);
        Assert.Equal(data.Details[0].Prototype, read.Details[0].Prototype);
        Assert.Equal(data.Details[0].Counts.Cast<byte>(), read.Details[0].Counts.Cast<byte>());
        Assert.Equal(data.TreePrototypes, read.TreePrototypes);
        // A 16-bit step over 1024 units is about 0.016, which this bound just allows. The position
        // is then blanked, so that the rest of the tree can be compared exactly.
        Assert.True(Vector3.Distance(data.Trees[0].Position, read.Trees[0].Position) < 0.02f);
        Assert.Equal(data.Trees[0] with { Position = default }, read.Trees[0] with { Position = default });
    }

    [Fact]
    public void An_area_that_was_left_keeps_its_paint_only_packed()
    {
        using var game = new GameHost();
        game.Do(static () =>
        {
            var file = new MemoryStream();
            new TerrainData { Heights = new float[5, 5], Weights = new float[,,] { { { 1, 0 }, { 0, 1 } } } }.Save(file);
            file.Position = 0;
            // The object stays inactive until it has its data, so that the terrain does not start
            // without any.
            var ground = new SceneObject("Ground") { ActiveSelf = false }.Add<Terrain>();
            var data = ground.data = TerrainData.Load(file);
            ground.Object.ActiveSelf = true;
            var painted = data.Weights;
            Objects.DestroyNow(ground.Object);
            // The old array must be let go when the terrain is destroyed; reading Weights
            // afterwards yields a new one with the same values.
            Assert.NotSame(painted, data.Weights);
            Assert.Equal(painted, data.Weights);
        });
    }

    [Fact]
    public void Something_else_is_refused_as_an_area() =>
        Assert.Throws<InvalidDataException>(() => TerrainData.Load(new MemoryStream("PNG of a landscape"u8.ToArray())));

    [Theory]
    [InlineData(0.25f, 0.5f, 25)]
    [InlineData(0.9f, 0.5f, 90)]
    [InlineData(2, 0.1f, 100)]
    public void A_slope_of_45_degrees_is_even_everywhere(float u, float v, float height)
    {
        var data = new TerrainData { Size = new(100, 100, 100), Heights = new float[11, 11] };
        // Each column is 10 units further and 10 higher, hence 45 degrees, with a normal that
        // leans back towards smaller x.
        for (int row = 0; row < 11; row++)
            for (int column = 0; column < 11; column++) data.Heights[row, column] = column / 10f;

        Assert.Equal(height, data.HeightAt(u, v), 0.01f);
        Assert.Equal(45, data.SteepnessAt(u, v), 0.01f);
        Assert.Equal(new Vector3(-1, 1, 0).Normalised(), data.NormalAt(u, v), (a, b) => Vector3.Distance(a, b) < 1e-4f);
    }
}
