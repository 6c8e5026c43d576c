/*
 * Works out the water's volume from its collider at the start.
 */
namespace PexloGames;

public partial class WaterSplashTrigger
{
    const float depth = 100;

    /// <summary>From its surface far down.</summary>
    public Bounds Bounds { get; set; }

    public void SetUpWaterObj(SceneObject water)
    {
        // Moving the centre down by half the depth keeps the top near the surface: a flat one at
        // height 0 gives -100 to 0. Without a collider, Bounds stays unchanged.
        if (water.Get<Collider>()?.Bounds is { } surface) Bounds = Bounds.Around(surface.Centre - Vector3.UnitY * depth / 2, surface.Size with { Y = depth });
    }

    protected override void OnStarted() => SetUpWaterObj(Object);
}
