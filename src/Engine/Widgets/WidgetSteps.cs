namespace Engine;

/// <summary>What the interface does in a frame besides the steps of its components.</summary>
[Unfinished("widgets")]
static class WidgetSteps
{
    /// <summary>Hands clicks, drags and keys to the widgets under them, before any component ticks.</summary>
    internal static void PassInput() { }

    /// <summary>Places what follows things of the world, when the camera stands where it will be drawn from.</summary>
    internal static void FollowWorld() { }
}
