namespace PexloGames;

/// <summary>Takes points that can be walked on and have some room around them.</summary>
public sealed class NavmeshPointSampleStrategy(NavFilter filter, LayerMask collisionTestLayerMask) : IPointSampleStrategy
{
    const float reach = 1, collisionTestRadius = 1;

    readonly Collider[] found = new Collider[1];

    public bool SamplePoint(Vector3 point, out Vector3 pointResult)
    {
        if (Navigation.Sample(point, out pointResult, reach, filter) && IsAreaClearAround(point)) return true;

        pointResult = Vector3.Zero;
        return false;
    }

    bool IsAreaClearAround(Vector3 point) => Physics.OverlapSphere(point, collisionTestRadius, found, collisionTestLayerMask, TriggerRule.Collide) == 0;
}
