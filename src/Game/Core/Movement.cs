namespace PexloGames;

/// <summary>Small scripted motions: moving and rotating an object over time, and waiting until something has arrived.</summary>
public sealed partial class Movement : Component
{
    const float TIME_ELAPSED_CHECK_INTERVAL = 0.1f;

    /// <summary>Like <see cref="CheckDestinationReached"/>, but also finishes after a number of real seconds. It checks ten times a second.</summary>
    public static IEnumerator<Wait> CheckDestinationReachedOrTimeUp(SceneObject monitoredTransform, Vector3 goalPosition, Action? actionOnUpdate,
        Action? actionOnFinished, float minDistanceRequired, float maxTimeToElapse)
    {
        const float rounding = 1e-4f; // ten tenths are a little more or less than one
        for (float elapsed = 0; !HasArrived(monitoredTransform, goalPosition, minDistanceRequired) && elapsed < maxTimeToElapse - rounding;)
        {
            actionOnUpdate?.Invoke();
            elapsed += TIME_ELAPSED_CHECK_INTERVAL;
            yield return Wait.RealSeconds(TIME_ELAPSED_CHECK_INTERVAL);
        }
        actionOnFinished?.Invoke();
    }

    public static Routine? StartRotation(Component host, SceneObject target, Quaternion from, Quaternion to, float duration, Action? action = null) =>
        host.Start(Rotate(target, from, to, duration, action));

    public static IEnumerator<Wait> Rotate(SceneObject target, Quaternion from, Quaternion to, float duration, Action? action = null) =>
        Over(duration, target, share => target.Rotation = Quaternion.Lerp(from, to, share), action);

    /// <summary>Calls the action that places the target every frame, with a value that grows from 0 to 1.</summary>
    static IEnumerator<Wait> Over(float duration, SceneObject target, Action<float> place, Action? action)
    {
        for (float t = 0; t < duration; t += Time.Delta)
        {
            if (!target.IsAlive) yield break;
            place(t / duration);
            yield return Wait.NextFrame;
        }
        if (!target.IsAlive) yield break;
        place(1);
        action?.Invoke();
    }

    static bool HasArrived(SceneObject who, Vector3 where, float squaredDistance) => who.Position.SqrDistance(where) <= squaredDistance;
}
