namespace PexloGames;

/// <summary>Accepts points on the navigation mesh where nothing stands.</summary>
public sealed class NavmeshPointSampleStrategy(NavFilter filter, LayerMask collisionTestLayerMask) : IPointSampleStrategy
{
    const float searchRadius = 1, collisionTestRadius = 1;

    readonly Collider[] cachedSpherOverlapColliders = new Collider[1];

    /// <summary>The requested point must be free. The result is the point on the navigation mesh near it.</summary>
    public bool SamplePoint(Vector3 point, out Vector3 navMeshPoint)
    {
        if (Navigation.Sample(point, out navMeshPoint, searchRadius, filter) && AreaClearAroundPoint(point)) return true;

        navMeshPoint = Vector3.Zero;
        return false;
    }

    public bool AreaClearAroundPoint(Vector3 position) =>
        Physics.OverlapSphere(position, collisionTestRadius, cachedSpherOverlapColliders, collisionTestLayerMask) == 0;
}
