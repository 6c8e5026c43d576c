/*
 * Turns the controller's own object at once, without a transition.
 */
namespace PexloGames;

public partial class JoyPawnCameraController
{
    public void SetRotation(Quaternion rotation) => Object.Rotation = rotation;
}
