namespace PexloGames;

/// <summary>Says how high over its object a marker stands.</summary>
public sealed class UIFollowTargetPostionAdjuster : Component
{
    public Vector3 offsetVector;
}
