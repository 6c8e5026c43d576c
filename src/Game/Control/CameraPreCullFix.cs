namespace PexloGames;

/// <summary>Holds the camera at a given pose for one picture, whatever the rig wants.</summary>
public sealed class CameraPreCullFix : Component, ICameraListener
{
    (Vector3 Position, Quaternion Rotation)? held;

    public void SetCamPositionRotation(Vector3 position, Quaternion rotation) => held = (position, rotation);

    void ICameraListener.OnPreCull()
    {
        if (held is { } pose) (Object.Position, Object.Rotation) = pose;
        held = null;
    }
}
