/*
 * Checks how Camera converts between world, viewport and screen, and what air it passes to the
 * painter. Most tests compare two ways to the same place, such as there and back, or the matrices
 * against ToViewport. The last one puts in its own painter and reads what a drawn frame gave it.
 */
namespace PexloGames.Tests;

public class CameraTests
{
    /// <summary>
    /// Draws nothing and keeps the air of the view drawn last.
    /// </summary>
    sealed class AirWatcher : IPainter
    {
        public Air Seen;

        public bool WantsPicture => true;
        public void Begin() { }
        public void Draw(CameraView view) => Seen = view.Air;
        public void End(DrawList overAll) { }
        public Texture Capture() => Texture.SoftDot;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_point_on_the_screen_leads_back_into_the_world(bool isOrthographic)
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var camera = Objects.Create<Camera>();
            camera.isOrthographic = isOrthographic;
            camera.Object.Position = new(3, 8, -20);
            camera.Object.Rotation = Turn.By(new(12, 30, 0));
            var tree = new Vector3(9, 4, -5);

            var seen = camera.ToScreen(tree);
            var ray = camera.RayThrough(new(seen.X, seen.Y));

            Assert.True(seen.Z > 0);
            Assert.Equal(0, Vector3.Distance(tree, camera.FromScreen(seen)), 3);
            // For a direction of length one, the length of the cross product is the distance of
            // the tree from the ray's line.
            Assert.Equal(0, Vector3.Cross(tree - ray.From, ray.Direction).Length(), 2);
        });
    }

    [Fact]
    public void Right_above_and_behind_are_where_the_player_expects_them()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var camera = Objects.Create<Camera>();
            Assert.True(camera.ToViewport(new(1, 0, 10)).X > 0.5f);
            Assert.True(camera.ToViewport(new(0, 1, 10)).Y > 0.5f);
            Assert.True(camera.ToViewport(new(0, 0, -10)).Z < 0);

            // Does by hand what drawing does: divided by W the picture runs from -1 to 1, and
            // halving and adding 0.5 gives the viewport's 0 to 1.
            var drawn = Vector4.Transform(new Vector4(1, 1, 10, 1), camera.ToView * camera.Projection);
            var asked = camera.ToViewport(new(1, 1, 10));
            Assert.Equal(asked.X, drawn.X / drawn.W / 2 + 0.5f, 4);
            Assert.Equal(asked.Y, drawn.Y / drawn.W / 2 + 0.5f, 4);
        });
    }

    [Fact]
    public void A_letterbox_keeps_the_shape_of_things()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            Screen.Resize(2000, 1000);
            var camera = Objects.Create<Camera>();
            // Half of 2000 is 1000 wide and 1000 high, so the aspect is 1. The strip begins at
            // 500, which puts its middle at 1000.
            camera.viewport = new(0.25f, 0, 0.5f, 1);

            Assert.Equal(1, camera.Aspect);
            Assert.Equal(new Vector2(1000, 500), Flat(camera.ToScreen(new(0, 0, 10))));
        });

        static Vector2 Flat(Vector3 v) => new(v.X, v.Y);
    }

    [Fact]
    public void Mountains_fade_where_a_short_view_ends()
    {
        using var game = new GameHost();
        // Made outside Do, so that it can be asked after the frame.
        AirWatcher watcher = new();
        game.Do(() =>
        {
            Objects.Create<Camera>().far = 600;
            Fog.IsOn = true;
            Pictures.Painter = watcher;
        });
        game.Frames(1);
        Assert.InRange(watcher.Seen.Fading.X, 400, 580);
        // X is where fading starts and 1 / Y how long it takes: a start at 500 with Y = 0.01 ends
        // at 600, the camera's far limit.
        Assert.Equal(600, watcher.Seen.Fading.X + 1 / watcher.Seen.Fading.Y, 1f);
    }
}
