namespace PexloGames;

/// <summary>A target of a camera, which also knows its movement since the last frame.</summary>
public sealed class CameraFollowTarget : Component
{
    public float baseFollowDistance = 3;
    public Vector3 positionOffset;
    public Vector3 followDirection = new(0, 0, -1);

    Vector3 before;

    public Vector3 velocity => Object.Position - before;

    protected override void LateTick() => before = Object.Position;
}
