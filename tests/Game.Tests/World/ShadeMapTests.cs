namespace PexloGames.Tests;

public class ShadeMapTests
{
    [Fact]
    public void A_view_from_above_just_holds_the_land()
    {
        var view = ShadowCamera.AimCameraAtBoundingBox(Turn.By(new(90, 0, 0)), new(Vector3.Zero, new(1000, 200, 1000)), 0.1f);
        Assert.InRange(Vector3.Distance(new(500, 200, 500), view.Position), 0, 0.01f);
        Assert.Equal(500, view.HalfSize, 0.01);
        Assert.Equal(200.1, view.Far, 0.01);
    }

    [Fact]
    public void The_shade_of_a_wall_sinks_away_from_the_sun()
    {
        using var game = new GameHost();
        var shade = game.Do(() =>
        {
            var land = new SceneObject("Land") { ActiveSelf = false };
            var made = land.Add<ShadowCamera>();
            made.terrain = land.Add<Terrain>();
            made.resolution = 128;
            made.terrain.data = new() { Size = new(64, 20, 64) };
            made.light = new SceneObject("Sun") { LocalRotation = Turn.By(new(45, 0, 0)) }.Add<Sun>();
            new SceneObject("Wall") { LocalPosition = new(32, 6, 20) }.Add<BoxCollider>().size = new(20, 12, 2);
            land.ActiveSelf = true;
            return made;
        });
        game.Frames(2);
        game.Do(shade.UpdateTexture);

        Assert.Equal((0, 0, 0), (HeightAt(32, 10), HeightAt(32, 40), HeightAt(5, 24)));
        Assert.InRange(HeightAt(32, 24), 7, 9.5f);
        Assert.InRange(HeightAt(32, 29), 2, 4.5f);
        Assert.Same(shade.updateTexture, game.Do(() => ShaderGlobals.Values.Texture("_ShadowHeight")));

        float HeightAt(int x, int z) => shade.updateTexture!.Pixels![2 * z * 128 + 2 * x].R / 255f / shade.heightScale;
    }
}
