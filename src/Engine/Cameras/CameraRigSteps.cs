namespace Engine;

/// <summary>Updates the live virtual camera once per frame, after everything has moved.</summary>
static class CameraRigSteps
{
    internal static void Step()
    {
        Shakes.Step(Time.Delta);
        foreach (var group in Objects.All<TargetGroup>()) group.Step();
        foreach (var brain in Objects.All<CameraBrain>()) brain.Step();
    }
}
