namespace PexloGames;

/// <summary>How the camera follows the rider of one kind of dinosaur.</summary>
public sealed class GroundFollowCamSettings : DataAsset
{
    public OrbitSettings TopRig = new(), MiddleRig = new(), BottomRig = new();

    /// <summary>What the camera aims at, from the rider's feet, in his own axes.</summary>
    public Vector3 trackedObjectOffset;

    /// <summary>Seconds that the camera takes to follow a turn.</summary>
    public float yawDampening;
}

[ContentRecord]
public sealed class OrbitSettings
{
    public float height, radius;
}
