namespace Engine;

/// <summary>
/// Alternatives to <see cref="Component.After"/> that run an action once. It is cancelled when the component is destroyed or its object is
/// deactivated.
/// </summary>
public static partial class BehaviourExtensions
{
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
