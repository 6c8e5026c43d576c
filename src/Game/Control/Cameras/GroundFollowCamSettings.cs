namespace PexloGames;

/// <summary>The camera settings for the rider of one species.</summary>
public sealed class GroundFollowCamSettings : DataAsset
{
    public OrbitSettings TopRig = new(), MiddleRig = new(), BottomRig = new();

    /// <summary>The point that the camera aims at, relative to the rider.</summary>
    public Vector3 trackedObjectOffset;

    /// <summary>Seconds in which the camera follows a turn.</summary>
    public float yawDampening;
}

[ContentRecord]
public sealed class OrbitSettings
{
    public float height, radius;
}
