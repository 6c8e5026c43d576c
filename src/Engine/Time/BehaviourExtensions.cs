namespace Engine;

/// <summary>
/// Longer names for <see cref="Component.After"/>: an action runs once, later. It dies with the component that it was given to, and with
/// the object's being switched off.
/// </summary>
public static class BehaviourExtensions
{
    /// <summary>In game time: a paused game keeps it waiting.</summary>
    public static Routine? PerformActionAfterDelay(this Component behaviour, Action action, float delay) => behaviour.After(Wait.Seconds(delay), action);

    /// <summary>For everything that must go on while the game is paused.</summary>
    public static Routine? PerformActionAfterRealtimeDelay(this Component behaviour, Action action, float delay) =>
        behaviour.After(Wait.RealSeconds(delay), action);

    /// <summary>When the picture of this frame is drawn.</summary>
    public static Routine? PerformActionAtEndOfFrame(this Component behaviour, Action action) => behaviour.After(Wait.EndOfFrame, action);

    public static Routine? PerformActionNextFrame(this Component behaviour, Action action) => behaviour.After(Wait.NextFrame, action);

    /// <summary>After none, it runs inside the call.</summary>
    public static Routine? PerformActionAfterFrames(this Component behaviour, Action action, int frames)
    {
        return behaviour.Start(Later());

        IEnumerator<Wait> Later()
        {
            if (frames > 0) yield return Wait.Frames(frames);
            action();
        }
    }

    public static void SafeStopCoroutine(this Component behaviour, Routine? routine) => behaviour.Stop(routine);
}
