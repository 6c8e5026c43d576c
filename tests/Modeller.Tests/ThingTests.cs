namespace PexloGames.Tests;

public class ThingTests
{
    [Theory]
    [InlineData("FeastTable")]
    [InlineData("Campfire")]
    [InlineData("Snag1")]
    [InlineData("Oak1")]
    [InlineData("Willow1")]
    [InlineData("Spruce1")]
    public void From_afar_a_thing_keeps_its_outline(string name)
    {
        const float mostLost = 0.35f;
        var model = new ModelFile("land/" + name);
        var near = model.Size(name);

        foreach (string mesh in model.Meshes.Where(mesh => mesh.EndsWith(" low", StringComparison.Ordinal)))
        {
            var far = model.Size(mesh);
            Assert.True(far.X > near.X * (1 - mostLost) && far.Y > near.Y * (1 - mostLost) && far.Z > near.Z * (1 - mostLost), $"{mesh}: {far} instead of {near}");
        }
    }
}
