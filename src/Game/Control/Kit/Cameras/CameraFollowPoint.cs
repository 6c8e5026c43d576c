namespace PexloGames;

/// <summary>Marks the point that a camera follows.</summary>
public sealed class CameraFollowPoint : Component
{
    public SceneObject? followPoint;
}
