namespace PexloGames;

/// <summary>Finds free places for dinosaurs to go to.</summary>
[Unfinished("finds none")]
public sealed class NavmeshPointSampleStrategy(NavFilter filter, LayerMask collisionTestLayerMask)
{
    public NavFilter Filter => filter;
    public LayerMask CollisionTestLayerMask => collisionTestLayerMask;
}
