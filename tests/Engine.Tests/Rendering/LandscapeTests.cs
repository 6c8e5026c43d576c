/*
 * Checks what a camera's view holds of a generated ground: its mesh and colours, its trees and its
 * grass. Each test builds the ground with `Build.Ground` under an `IdlePainter`, lets some time
 * pass so that the view is filled, and then reads `camera.View.Land[0]` inside `game.Do`. Heights
 * come from a function of the place, while layers, weights, trees and grass are added in the
 * `furnish` callback.
 */
namespace PexloGames.Tests;

public class LandscapeTests
{
    [Theory]
    [InlineData("Shore", false)]
    [InlineData("Ice", true)]
    public void Ways_and_shores_are_painted_finely_however_patchy_the_meadow_is(string shoreName, bool isFrozen)
    {
        const int side = 64, lush = 1, path = 2, shore = 3;
        string[] names = ["Meadow", "Lush", "Path", shoreName];
        static Colour ColourOf(int layer) => new(layer / 4f, 0, 0);
        using var game = new GameHost();
        var camera = game.Do(() =>
        {
            Pictures.Painter = new IdlePainter();
            Build.Ground((_, _) => 0, side, furnish: data =>
            {
                data.Layers.AddRange(names.Select((name, layer) => new TerrainLayer(name, ColourOf(layer))));
                var weights = new float[side, side, names.Length];
                // Rows below 30 are shore, and above them column 40 alone is path, 34 cells of
                // 4096. The rest changes between Meadow and Lush every six columns: column 8 gives
                // 8 / 6 % 2 = 1, Lush, and column 13 gives 0, Meadow.
                for (int row = 0; row < side; row++)
                    for (int column = 0; column < side; column++) weights[row, column, row < 30 ? shore : column == 40 ? path : column / 6 % 2 * lush] = 1;
                data.Weights = weights;
            });
            return Objects.Create<Camera>();
        });
        game.Frames(5);

        var land = game.Do(() => camera.View.Land[0].Landscape);
        // However small their area is, path and shore must keep their exact colours, in this
        // order, at the end of the list.
        Assert.Equal([ColourOf(path), ColourOf(shore)], land.Colours.TakeLast(2));
        Assert.Equal(isFrozen, land.IsFrozen);
    }

    [Fact]
    public void At_the_foot_of_a_cliff_the_picture_is_as_high_as_the_ground()
    {
        const int side = 64, foot = 40;
        const float steepness = 4;
        using var game = new GameHost();
        var camera = game.Do(() =>
        {
            Pictures.Painter = new IdlePainter();
            Build.Ground((x, _) => MathF.Max(0, x - foot) * steepness, side);
            return Objects.Create<Camera>();
        });
        game.Frames(5);

        float highest = game.Do(() =>
        {
            var land = camera.View.Land[0].Landscape;
            return land.Chunks.SelectMany(static chunk => chunk.Vertices[0]).Where(static corner => corner.Place.X < foot + 0.5f).Max(static corner => corner.Place.Y);
        });
        // The ground rises by 4 per unit from X 40 on, so a corner near the foot may stand no
        // higher than the slope does at 40.1. One drawn up by the cliff beside it would be caught.
        Assert.InRange(highest, 0, 0.1f * steepness);
    }

    /// <summary>
    /// The player first stands below the camera and then goes 11 ahead, to Z 29. The trees between
    /// the two or right at the camera must vanish; those 7 aside, far behind him or just behind him
    /// must stay.
    /// </summary>
    [Theory]
    [InlineData(32, 24, false)]
    [InlineData(32, 18, false)]
    [InlineData(39, 30, true)]
    [InlineData(32, 44, true)]
    [InlineData(32, 31.8f, true)] // he stands before it
    public void A_tree_before_whom_the_camera_follows_gives_way_as_a_whole(float x, float z, bool stays)
    {
        using var game = new GameHost();
        var camera = game.Do(() =>
        {
            Pictures.Painter = new IdlePainter();
            Build.Ground((_, _) => 0, 64, furnish: data =>
            {
                data.TreePrototypes.Add(new("land/Fir1"));
                data.Trees.Add(new(0, new(x, 0, z), 0, 1, 1, Colour.White));
            });
            var camera = Objects.Create<Camera>();
            camera.Object.Position = new(32, 4, 18);
            camera.keepsInSight = new SceneObject("Player") { Position = new(32, 0, 18) };
            return camera;
        });
        game.Frames(6);
        game.Do(() => camera.keepsInSight!.Position = new(32, 0, 29));
        game.Frames(6);
        // After six frames the tree is still there, in a batch that fades; only after the further
        // `Run(1)` is it gone from the plants.
        if (!stays) Assert.Equal([true], game.Do(() => camera.View.Land[0].Batches.ToArray().Select(batch => batch.IsFading)));
        game.Run(1);
        Assert.Equal(stays ? [byte.MaxValue] : [], Trees());

        // From elsewhere the view comes back with a cut, after which nothing is left to fade.
        game.Do(() => camera.Object.Position = new(32, 4, 50));
        game.Run(1);
        game.Do(() => camera.Object.Position = new(32, 4, 18));
        game.Frames(1);
        Assert.Equal(stays ? [byte.MaxValue] : [], Trees());

        byte[] Trees() => game.Do(() => camera.View.Land[0].Plants.ToArray().Select(tree => tree.Tint.A).ToArray());
    }

    [Fact]
    public void A_tree_before_the_target_gives_way_too()
    {
        using var game = new GameHost();
        var camera = game.Do(() =>
        {
            Pictures.Painter = new IdlePainter();
            Build.Ground((_, _) => 0, 64, furnish: data =>
            {
                data.TreePrototypes.Add(new("land/Fir1"));
                // The line from the camera at (32, 18) to the enemy at (47, 35) passes X 40.8 at Z
                // 28, right by this tree, while the player is 9 to the side of it. So it may
                // vanish only when the enemy is to be kept in sight too.
                data.Trees.Add(new(0, new(41, 0, 28), 0, 1, 1, Colour.White));
            });
            var camera = Objects.Create<Camera>();
            camera.Object.Position = new(32, 4, 18);
            camera.keepsInSight = new SceneObject("Player") { Position = new(32, 0, 29) };
            camera.opensWay = true;
            return camera;
        });
        game.Run(1);
        Assert.Equal(1, game.Do(() => camera.View.Land[0].Plants.Length));

        game.Do(() => camera.alsoKeepsInSight = new SceneObject("Enemy") { Position = new(47, 0, 35) });
        game.Run(1);
        Assert.Equal(0, game.Do(() => camera.View.Land[0].Plants.Length));
    }

    [Fact]
    public void Far_chunks_meet_without_a_straight_line_between_them()
    {
        const int side = 128, border = 64;
        using var game = new GameHost();
        var camera = game.Do(() =>
        {
            Pictures.Painter = new IdlePainter();
            Build.Ground((_, z) => z, side);
            return Objects.Create<Camera>();
        });
        game.Frames(5);

        // The ground is as high as its Z, so corners whose Y is far from their Z do not lie on it
        // and are left out. What remains are each chunk's corners within 3 of the border, at its
        // last level of detail.
        var corners = game.Do(() => camera.View.Land[0].Landscape.Chunks.Select(chunk => chunk.Vertices[^1]
            .Where(corner => MathF.Abs(corner.Place.X - border) < 3 && MathF.Abs(corner.Place.Y - corner.Place.Z) < 0.5f).Select(corner => corner.Place).ToHashSet())
            .Where(some => some.Count > 2).ToArray());
        Assert.NotEmpty(corners);
        Assert.All(corners, some => Assert.True(some.Max(place => place.X) - some.Min(place => place.X) > 1));
        // `!=` compares the sets by reference, so a chunk cannot pass by matching itself: another
        // one must have the very same corners.
        Assert.All(corners, some => Assert.Contains(corners, other => other != some && other.SetEquals(some))); // no gap on either side
    }

    /// <summary>
    /// The grass is made 2 high. Within 2 of an eye at 0.8 it must be kept to 0.75, while an eye at
    /// 3 allows its full height. The lower bound of 0.2 fails if the grass is simply left out.
    /// </summary>
    [Theory]
    [InlineData(0.8f, 0.75f)]
    [InlineData(3, 2)]
    public void Grass_never_stands_up_before_a_low_camera(float eyeHeight, float highest)
    {
        const int side = 64;
        using var game = new GameHost();
        var camera = game.Do(() =>
        {
            Pictures.Painter = new IdlePainter();
            Build.Ground((_, _) => 0, side, furnish: AddGrass);
            var camera = Objects.Create<Camera>();
            camera.Object.Position = new(32, eyeHeight, 32);
            return camera;
        });
        game.Frames(5);

        float tallest = game.Do(() =>
        {
            var land = camera.View.Land[0];
            float top = 0;
            foreach (var batch in land.Batches)
                foreach (var plant in land.Plants.Slice(batch.First, batch.Count))
                    if (Vector2.Distance(new(plant.Place.X, plant.Place.Z), new(32, 32)) < 2) top = MathF.Max(top, plant.Height * batch.Mesh.Bounds.Max.Y);
            return top;
        });
        Assert.InRange(tallest, 0.2f, highest);
    }

    [Fact]
    public void No_grass_grows_on_a_path()
    {
        const int side = 64, edge = 32;
        using var game = new GameHost();
        var camera = game.Do(() =>
        {
            Pictures.Painter = new IdlePainter();
            Build.Ground((_, _) => 0, side, furnish: data =>
            {
                AddGrass(data);
                data.Layers.AddRange([new("Meadow", Colour.White), new("Path", Colour.Black)]);
                data.Weights = new float[side, side, 2];
                for (int i = 0; i < side * side; i++) data.Weights[i / side, i % side, i % side < edge ? 1 : 0] = 1;
            });
            var camera = Objects.Create<Camera>();
            camera.Object.Position = new(edge, 10, 20);
            return camera;
        });
        game.Frames(5);
        // Columns below 32 are path. The plant with the smallest X must lie between 31.5 and 33,
        // so the grass keeps off the path and yet reaches its edge.
        Assert.InRange(game.Do(() => camera.View.Land[0].Plants.ToArray().Min(plant => plant.Place.X)), edge - 0.5f, edge + 1);
    }

    /// <summary>
    /// Expects a square ground whose size is already set. Least and greatest sizes are equal, so
    /// that chance does not enter the heights.
    /// </summary>
    static void AddGrass(TerrainData data)
    {
        int side = (int)data.Size.X;
        var counts = new byte[side, side];
        for (int i = 0; i < counts.Length; i++) counts[i / side, i % side] = 6;
        data.Details.Add(new()
        {
            Counts = counts,
            Prototype = new() { Look = "land/TallGrassBase", UsesMesh = true, MinWidth = 1, MaxWidth = 1, MinHeight = 2, MaxHeight = 2 },
        });
    }
}
