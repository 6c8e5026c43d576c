namespace PexloGames;

/// <summary>How close the rider comes to what it acts on. In the saddle, his dinosaur's size counts.</summary>
public sealed class RiderTargettable : Component, ITargetData
{
    public float radius;
    public float maxTargetDistance = 10;

    public float Radius => Object.GetAbove<TargettableDino>()?.Radius ?? radius;
    public float MaxTargetDistance => maxTargetDistance;
}
