namespace Engine;

/// <summary>Lets the live camera of the rig write its pose, once per frame, when everything has moved.</summary>
[Unfinished("the camera rig")]
static class CameraRigSteps
{
    internal static void Step() { }
}
