namespace Engine;

/// <summary>
/// Alternatives to <see cref="Component.After"/> that run an action once. It is cancelled when the component is destroyed or its object is
/// deactivated.
/// </summary>
public static class BehaviourExtensions
{
    /// <summary>The delay is in game time, so it stops while the game is paused.</summary>
    public static Routine? PerformActionAfterDelay(this Component behaviour, Action action, float delay) => behaviour.After(Wait.Seconds(delay), action);

    /// <summary>The delay continues while the game is paused.</summary>
    public static Routine? PerformActionAfterRealtimeDelay(this Component behaviour, Action action, float delay) =>
        behaviour.After(Wait.RealSeconds(delay), action);

    /// <summary>Runs when the picture of this frame was drawn.</summary>
    public static Routine? PerformActionAtEndOfFrame(this Component behaviour, Action action) => behaviour.After(Wait.EndOfFrame, action);

    public static Routine? PerformActionNextFrame(this Component behaviour, Action action) => behaviour.After(Wait.NextFrame, action);

    /// <summary>With 0 frames it runs at once.</summary>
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
