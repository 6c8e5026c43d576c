namespace Engine;

/// <summary>Lets the live camera of the rig write its pose, once per frame, when everything has moved.</summary>
static class CameraRigSteps
{
    internal static void Step()
    {
        Shakes.Step(Time.Delta);
        foreach (var group in Objects.All<TargetGroup>()) group.Step();
        foreach (var brain in Objects.All<CameraBrain>()) brain.Step();
    }
}
