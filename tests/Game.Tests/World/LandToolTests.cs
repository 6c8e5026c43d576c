namespace PexloGames.Tests;

public class LandToolTests
{
    static GameHost Scene(string children) => new("Place", new Dictionary<string, string> { ["scenes/Place"] = $$"""{ "children": { {{children}} } }""" });

    [Theory]
    [InlineData(8, 2, 17, 24)]
    [InlineData(2, 0, 4, 3)]
    public void A_disc_is_closed_and_faces_up(int corners, int rings, int vertices, int triangles)
    {
        using var game = Scene($$""" "Disc": { "MeshHolder": {}, "CircularMesh": { "corners": {{corners}}, "subdivisions": {{rings}} } } """);
        var disc = game.Do(() => Objects.First<MeshHolder>()!.mesh!);
        disc.RecalculateNormals();
        Assert.Equal((vertices, triangles, 5f), (disc.Positions.Length, disc.Triangles.Length / 3, disc.Bounds.Max.X));
        Assert.All(disc.Normals, normal => Assert.Equal(1, normal.Y, 1e-4f));
    }

    [Theory]
    [InlineData(""" "MeshRenderer": {} """, true)]
    [InlineData(""" "MeshRenderer": {}, "ToggleMeshPrepable": {} """, false)]
    [InlineData(""" "MeshRenderer": { "enabled": false }, "NavMeshBridge": {} """, true)]
    public void What_one_walks_on_need_not_be_what_one_sees(string shown, bool carries)
    {
        using var game = Scene($$""" "Floor": { "static": true, "NavSurface": {}, "MeshHolder": {}, "CircularMesh": {}, {{shown}} } """);
        var renderer = game.Do(() => Objects.Named("Floor")!.Get<MeshRenderer>()!);
        bool wasShown = renderer.Enabled;
        Assert.Equal(carries, game.Do(() => Navigation.Sample(Vector3.Zero, out _, 1)));
        Assert.Equal(wasShown, renderer.Enabled);
    }

    [Fact]
    public void An_atlas_tells_where_a_texture_lies_in_it_and_a_view_reads_it_from_below()
    {
        Texture flag = new(2, 2, [Colour.White, Colour.White, Colour.Black, Colour.Black]), other = new(1, 1, [Colour.White]);
        var atlas = new TextureAtlas { texture2DRects = [new(flag, new(0, 0, 2, 2)), new(flag, new(4, 4, 2, 2))] };
        Assert.Equal((true, new Rect(0, 0, 2, 2)), (atlas.TryGetTextureOffset(flag, out var place), place));
        Assert.Equal((false, default), (atlas.TryGetTextureOffset(other, out place), place));

        ReadOnlyTexture2D view = flag;
        var grey = new Colour(0.5f, 0.5f, 0.5f);
        Assert.Equal([Colour.Black, Colour.White, grey, grey],
            [view.GetPixel(0, 0), view.GetPixel(0, 9), view.GetPixelBilinear(0.5f, 0.5f), .. view.GetPixels(1)]);
    }
}
