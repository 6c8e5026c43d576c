namespace PexloGames;

/// <summary>How close the rider comes to what it acts on.</summary>
public sealed class RiderTargettable : Component, ITargetData
{
    public float radius;
    public float maxTargetDistance = 10;

    public float Radius => radius;
    public float MaxTargetDistance => maxTargetDistance;
}
