/*
 * Passes a follow target or a height on to all free-look cameras, and the height also to the
 * rider's look camera while the rider cameras exist.
 */
namespace PexloGames;

public partial class GameCamera
{
    public void SetFollowTarget(SceneObject target)
    {
        foreach (var camera in freeLookCams) camera.follow = target;
    }

    /// <summary>0 is low and 1 is high.</summary>
    public void SetHeightRotations(float angleDiff)
    {
        riderCameras.Alive()?.playerLookCam.yAxis.value = angleDiff;
        foreach (var camera in freeLookCams) camera.yAxis.value = angleDiff;
    }
}
