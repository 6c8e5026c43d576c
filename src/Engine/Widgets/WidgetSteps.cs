namespace Engine;

/// <summary>The steps of the interface in each frame, apart from those of its components.</summary>
static class WidgetSteps
{
    /// <summary>Sends clicks, drags and keys to the widgets before any component is updated.</summary>
    internal static void PassInput()
    {
        Pointer.Follow();
        Log.Guard(Typing.Pass);
    }

    /// <summary>Updates widgets that follow something in the world, after the camera has moved, and then the whole layout.</summary>
    internal static void FollowWorld()
    {
        foreach (var follower in Objects.All<IWorldFollower>())
            if (((Component)follower).Enabled) Log.Guard(follower, static one => one.FollowWorld());
        foreach (var root in Objects.All<Interface>()) root.Arrange();
    }

    /// <summary>Creates the lists from which widgets are drawn.</summary>
    internal static void Paint()
    {
        foreach (var root in Objects.All<Interface>()) root.Paint();
    }
}
