/*
 * Checks the tools that work on a terrain: painting layers, sowing details, making triggers and
 * meshes from patches of plants, and turning the ground into a mesh. Painter, Sow and PlantPatches
 * prepare the data that the tests then read back from the terrain or from the objects a tool has
 * made. Sowing depends on paint, so Painter has to run before Sow.
 */
namespace PexloGames.Tests;

public class TerrainToolTests
{
    static readonly TerrainLayer grass = new("Grass", Colour.White), rock = new("Rock", Colour.Black);

    /// <summary>Level up to x = 4, then a cliff.</summary>
    static float Cliff(int x, int z) => Math.Max(0, x - 4) * 3;

    /// <summary>
    /// The weights start with no layers at all; Regenerate has to add the layers of the rules and
    /// make room for them.
    /// </summary>
    static TerrainTextureUpdater Painter(Terrain terrain, params TerrainAutoTextureParameters[] rules)
    {
        terrain.data.Weights = new float[8, 8, 0];
        var painter = terrain.Object.Add<TerrainTextureUpdater>();
        painter.textureParameters = rules;
        painter.Regenerate();
        return painter;
    }

    /// <summary>
    /// Single demands that the terrain had no details before, so this can be called once per
    /// terrain.
    /// </summary>
    static byte[,] Sow(Terrain terrain, TerrainDetailPlacementData rule)
    {
        var sower = terrain.Object.Add<TerrainDetailController>();
        sower.terrain = terrain;
        sower.detailPlacementData = DetailPlacementData.Create([new() { prototypeData = new(), placementData = rule }]);
        sower.GenerateDetail();
        return terrain.data.Details.Single().Counts;
    }

    /// <summary>
    /// Each name gets a curve of its own, so a layer that is named twice counts twice.
    /// </summary>
    static TerrainDetailPlacementData On(params string[] layers) =>
        new() { noiseData = new(), terrainLayerCurves = [.. layers.Select(layer => new TerrainLayerCurve { terrainLayer = layer })] };

    /// <summary>Two patches that touch at a corner: three tufts in one cell, and two cells with one each.</summary>
    static void PlantPatches(Terrain terrain)
    {
        var counts = new byte[8, 8];
        (counts[0, 2], counts[1, 3], counts[2, 3]) = (3, 1, 1);
        terrain.data.Details.Add(new() { Counts = counts });
    }

    [Fact]
    public void Paint_follows_slope_height_and_noise_and_stays_until_it_is_cleared() => SmallLand.Try(8, Cliff, terrain =>
    {
        TerrainAutoTextureParameters gentle = new(grass) { enabled = true, useSlope = true, maxSlope = 30 };
        // The constant curve turns whatever the noise yields into 0.25, which makes the result
        // exact.
        var painter = Painter(terrain, gentle, new(rock)
        {
            enabled = true, useHeight = true, minHeight = 5, maxHeight = 99, useNoise = true,
            noiseCurve = Curve.Constant(0.25f)
        });
        Assert.Equal([grass, rock], terrain.data.Layers);
        // At x = 1 the ground is level and takes grass. From x = 4 it climbs 3 per unit, about 72
        // degrees, too steep for grass; the middle of cell 5 is 4.5 high, too low for rock, and
        // that of cell 7 is 10.5, high enough.
        Assert.Equal([(1, 0), (0, 0), (0, 0.25f)], new[] { At(1), At(5), At(7) });

        gentle.enabled = false;
        painter.autoRegenerate = true;
        painter.Regenerate();
        painter.Clear();
        terrain.NoteChange(TerrainChanges.Heights);
        // The grass rule is off by now, yet its paint is still there after Regenerate, Clear and a
        // change of Heights. It goes with the change of Trees that follows.
        Assert.Equal((1, 0), At(1));
        terrain.NoteChange(TerrainChanges.Trees);
        Assert.Equal((0, 0), At(1));

        (float, float) At(int x) => (terrain.data.Weights[2, x, 0], terrain.data.Weights[2, x, 1]);
    });

    [Theory]
    [InlineData(5, 5, "Grass")]
    [InlineData(4.99f, 4, "Grass")]
    [InlineData(5, 10, "Grass", "Grass")]
    [InlineData(5, 0, "Rock", "Sand")]
    [InlineData(300, 255, "Grass")]
    public void Plants_grow_on_their_layers_and_not_on_cliffs(float most, int onTheLevel, params string[] layers) => SmallLand.Try(8, Cliff, terrain =>
    {
        Painter(terrain, new(grass) { enabled = true }, new(rock));
        var rule = On(layers);
        rule.maxDensity = most;
        var counts = Sow(terrain, rule);
        // The first cell is on the level, the second on the cliff, where nothing grows however
        // high the density is.
        Assert.Equal((onTheLevel, 0), (counts[6, 1], counts[1, 6]));
    });

    [Fact]
    public void Noise_makes_patches() => SmallLand.Try(8, (_, _) => 0, terrain =>
    {
        Painter(terrain, new TerrainAutoTextureParameters(grass) { enabled = true });
        var rule = On("Grass");
        rule.noiseData.wavelength = 3;
        // The steep curve makes nearly a yes or no of the noise. Of 64 cells, some but not all
        // must then reach the full 5.
        rule.noiseCurve = Curve.Linear(0.49f, 0, 0.51f, 1);
        Assert.InRange(Sow(terrain, rule).Cast<byte>().Count(count => count == 5), 10, 54);
    });

    [Fact]
    public void Nothing_is_sown_where_a_layer_is_there_twice() => SmallLand.Try(8, (_, _) => 0, error: "Grass twice", test: terrain =>
    {
        Painter(terrain, new(grass) { enabled = true }, new(grass));
        Assert.All(Sow(terrain, On("Grass")).Cast<byte>(), count => Assert.Equal(0, count));
    });

    [Fact]
    public void Each_patch_gets_one_trigger_however_often_they_are_made() => SmallLand.Try(8, (_, _) => 1, terrain =>
    {
        PlantPatches(terrain);
        var generator = terrain.Object.Add<GrassColliderGenerator>();
        generator.Generate();
        generator.Generate();
        // Patches of the first run may still be among the children, but they are no longer alive.
        Assert.Equal(["Patch 0", "Patch 1"], terrain.Object.Children.Where(patch => patch.IsAlive && patch.Tag == "SneakGrass").Select(patch => patch.Name));
        var second = generator.gameObjects[1].Get<MeshCollider>()!;
        Assert.Equal((true, true, new Bounds(new(3, 1, 1), new(5, 3, 2))), (second.isConvex, second.isTrigger, second.mesh!.Bounds));
    });

    [Fact]
    public void Drawn_patches_are_the_same_every_time_and_their_colours_lead_back_to_the_feet() => SmallLand.Try(8, (_, _) => 1, terrain =>
    {
        PlantPatches(terrain);
        var drawer = Objects.Create<TerrainDetailRenderer>();
        drawer.terrain = terrain;
        drawer.targetMaterial = new Material("Grass");
        var (first, again) = (Draw(), Draw());
        // A tuft is drawn with 4 corners: 3 tufts make 12, and 2 make 8.
        Assert.Equal([12, 8], again.Select(mesh => mesh.Positions.Length));
        Assert.Equal(first[0].Positions, again[0].Positions);
        // The drawer takes over, so the terrain must stop drawing its own details or they would
        // appear twice.
        Assert.False(terrain.drawsTreesAndDetails);

        var mesh = again[0];
        // This is read after drawing, as the test never sets it: GenerateMesh has to leave it in
        // the material.
        var scale = drawer.targetMaterial.Vector("_Scale").AsVector3();
        // A colour holds the way from the tuft's first corner, squeezed from -1..1 into 0..1: a
        // channel of 0.75 means half of _Scale. The first corner of i = 6 is 6 / 4 * 4 = 4. The
        // bound leaves room for the rounding of colours.
        for (int i = 0; i < mesh.Positions.Length; i++)
            Assert.InRange(Vector3.Distance(mesh.Positions[i / 4 * 4], mesh.Positions[i] - (((Colour)mesh.Colours[i]).Rgb * 2 - Vector3.One) * scale), 0,
                0.03f);

        Mesh[] Draw()
        {
            drawer.GenerateMesh();
            return [.. drawer.Object.Children.Where(patch => patch.IsAlive).Select(patch => patch.Get<MeshHolder>()!.mesh!)];
        }
    });

    [Fact]
    public void A_terrain_becomes_a_mesh_and_a_copy_of_it_goes_its_own_way() => SmallLand.Try(2, (x, z) => x + 2 * z, terrain =>
    {
        // This must not reach the terrain's own heights: corner 7 below is row 2, column 1, and
        // still has 1 + 2 * 2 = 5.
        terrain.data.Clone().Heights[2, 1] = 0;
        var converter = Objects.Create<TerrainMeshConverter>();
        (converter.terrain, var holder) = (terrain, converter.Object.Add<MeshHolder>());
        converter.Convert();
        Assert.Equal((9, 8), (holder.mesh!.Positions.Length, SmallLand.Facing(holder.mesh).Count(facing => facing > 0)));
        Assert.Equal(new(1, 5, 2), holder.mesh.Positions[7]);
    });

    [Fact]
    public void A_kind_of_plant_comes_back_from_its_asset_as_it_was()
    {
        // The numbers all differ, so two fields that were swapped on the way would show.
        var kind = new DetailPrototype
        {
            Look = "land/Fern1", UsesMesh = true, MinWidth = 3, MaxWidth = 4, MinHeight = 5, MaxHeight = 6, NoiseSpread = 7,
            BendFactor = 8, Dry = Colour.Black, RenderMode = DetailLook.Lit
        };
        Assert.Equal(kind, DetailPrototypeData.Create(kind).ToDetailPrototype());
    }
}
