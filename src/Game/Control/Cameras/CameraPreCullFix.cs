namespace PexloGames;

/// <summary>Keeps the camera in a given position for one frame.</summary>
public sealed class CameraPreCullFix : Component, ICameraListener
{
    (Vector3 Position, Quaternion Rotation, long Frame)? held;

    public void SetCamPositionRotation(Vector3 position, Quaternion rotation) => held = (position, rotation, Time.Frame);

    void ICameraListener.OnPreCull()
    {
        // A frame may not be drawn, and the position is outdated in the next one.
        if (held is { } pose && pose.Frame == Time.Frame) (Object.Position, Object.Rotation) = (pose.Position, pose.Rotation);
        held = null;
    }
}
