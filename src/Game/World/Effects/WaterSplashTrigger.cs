namespace PexloGames;

/// <summary>A body of water that splashes. Its trigger reaches from the surface far down.</summary>
public sealed class WaterSplashTrigger : Component
{
    const float depth = 100;

    public Bounds Bounds { get; set; }

    public void SetUpWaterObj(SceneObject water)
    {
        if (water.Get<Collider>()?.Bounds is { } surface) Bounds = Bounds.Around(surface.Centre - Vector3.UnitY * depth / 2, surface.Size with { Y = depth });
    }

    protected override void OnStarted() => SetUpWaterObj(Object);
}
