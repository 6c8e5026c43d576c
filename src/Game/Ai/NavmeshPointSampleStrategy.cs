namespace PexloGames;

/// <summary>Takes places where one can walk and where nothing stands.</summary>
public sealed class NavmeshPointSampleStrategy(NavFilter filter, LayerMask collisionTestLayerMask) : IPointSampleStrategy
{
    const float searchRadius = 1, collisionTestRadius = 1;

    readonly Collider[] cachedSpherOverlapColliders = new Collider[1];

    /// <summary>The point that was asked for must be free; the answer is where one stands there.</summary>
    public bool SamplePoint(Vector3 point, out Vector3 navMeshPoint)
    {
        if (Navigation.Sample(point, out navMeshPoint, searchRadius, filter) && AreaClearAroundPoint(point)) return true;

        navMeshPoint = Vector3.Zero;
        return false;
    }

    public bool AreaClearAroundPoint(Vector3 position) =>
        Physics.OverlapSphere(position, collisionTestRadius, cachedSpherOverlapColliders, collisionTestLayerMask) == 0;
}
