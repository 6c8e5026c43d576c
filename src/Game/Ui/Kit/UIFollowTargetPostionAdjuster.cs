namespace PexloGames;

/// <summary>Sets the height of markers over its object.</summary>
public sealed class UIFollowTargetPostionAdjuster : Component
{
    public Vector3 offsetVector;

    protected override void LateTick()
    {
        foreach (var marker in Objects.All<UIFollowTarget>())
            if (marker.target == Object) marker.yOffset = offsetVector.Y;
    }
}
