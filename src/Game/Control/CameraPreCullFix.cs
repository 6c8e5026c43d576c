namespace PexloGames;

/// <summary>Holds the camera at a given pose for one picture, whatever the rig wants.</summary>
[Unfinished("the rig wins")]
public sealed class CameraPreCullFix : Component
{
    public void SetCamPositionRotation(Vector3 position, Quaternion rotation) { }
}
