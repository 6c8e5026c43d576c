namespace PexloGames;

/// <summary>Marks the point that a camera follows.</summary>
[SceneKit]
public sealed class CameraFollowPoint : Component
{
    public SceneObject? followPoint;
}
