/*
 * Returns the present raycastDist on each read, without a setter.
 */
namespace PexloGames;

public partial class CameraClickRaycaster
{
    public float RaycastDist => raycastDist;
}
