namespace PexloGames;

/// <summary>A body of water that splashes. Its trigger is its surface.</summary>
public sealed partial class WaterSplashTrigger : Component
{
    public static bool IsOn(Collider thing) => thing.Object.Get<WaterSplashTrigger>() is not null;
}
