/*
 * Drives both axes of the free-look camera itself, scaled with the frame time. OnCreated finds the
 * camera and clears its own input names and speeds, so that only the two drivers move it; Tick
 * then passes them the axes.
 */
namespace PexloGames;

/// <summary>Turns the free-look camera beside it at the same speed for every frame rate.</summary>
public sealed class FramerateIndependantFreeLookAxis : Component
{
    public AxisDriver xAxis = new() { multiplier = -10, inputName = "Mouse X" };
    public AxisDriver yAxis = new() { multiplier = 0.1f, inputName = "Mouse Y" };

    FreeLookCamera freeLook = null!;

    protected override void OnCreated()
    {
        freeLook = Object.Get<FreeLookCamera>()!;
        foreach (var axis in (CameraAxis[])[freeLook.xAxis, freeLook.yAxis])
            (axis.accelerationTime, axis.decelerationTime, axis.maximumSpeed, axis.inputName) = (0, 0, 0, "");
    }

    protected override void Tick()
    {
        // Both drivers run before the test, so input on one axis does not hold up the other.
        bool isMovedUp = yAxis.Update(Time.Delta, freeLook.yAxis), isMovedAround = xAxis.Update(Time.Delta, freeLook.xAxis);
        if (!isMovedUp && !isMovedAround) return;
        // The player's own movement ends a recentring, which would otherwise pull against it.
        freeLook.headingRecentring.Cancel();
        freeLook.verticalRecentring.Cancel();
    }
}
