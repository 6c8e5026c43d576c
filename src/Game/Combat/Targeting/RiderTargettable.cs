namespace PexloGames;

/// <summary>The size of the rider as a target, which is that of his dinosaur while he is mounted.</summary>
public sealed class RiderTargettable : Component, ITargetData
{
    public float radius;
    public float maxTargetDistance = 10;

    public float Radius => Object.GetAbove<TargettableDino>()?.Radius ?? radius;
    public float MaxTargetDistance => maxTargetDistance;
}
