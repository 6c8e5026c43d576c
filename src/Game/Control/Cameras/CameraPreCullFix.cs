namespace PexloGames;

/// <summary>Holds the camera at a given pose for one picture, whatever the rig wants.</summary>
public sealed class CameraPreCullFix : Component, ICameraListener
{
    (Vector3 Position, Quaternion Rotation, long Frame)? held;

    public void SetCamPositionRotation(Vector3 position, Quaternion rotation) => held = (position, rotation, Time.Frame);

    void ICameraListener.OnPreCull()
    {
        // Not every frame is drawn, and later the pose would be one of the past.
        if (held is { } pose && pose.Frame == Time.Frame) (Object.Position, Object.Rotation) = (pose.Position, pose.Rotation);
        held = null;
    }
}
