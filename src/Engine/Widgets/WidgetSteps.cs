namespace Engine;

/// <summary>What the interface does in a frame besides the steps of its components.</summary>
static class WidgetSteps
{
    /// <summary>Hands clicks, drags and keys to the widgets under them, before any component ticks.</summary>
    internal static void PassInput()
    {
        Pointer.Follow();
        Typing.Pass();
    }

    /// <summary>Places what follows things of the world, now that the camera stands where it will be drawn from, and then everything else.</summary>
    internal static void FollowWorld()
    {
        foreach (var follower in Objects.All<IWorldFollower>())
            if (((Component)follower).Enabled) follower.FollowWorld();
        foreach (var root in Objects.All<Interface>()) root.Arrange();
    }

    /// <summary>Fills the lists from which widgets are drawn.</summary>
    internal static void Paint()
    {
        foreach (var root in Objects.All<Interface>()) root.Paint();
    }
}
