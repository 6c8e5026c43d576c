namespace PexloGames;

/// <summary>Sets the height of a marker over its object.</summary>
public sealed class UIFollowTargetPostionAdjuster : Component
{
    public Vector3 offsetVector;
}
