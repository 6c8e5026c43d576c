namespace PexloGames;

public partial class Movement
{
    Routine? constantRotation;

    /// <summary>Finds the ground below a point, or null if no ray from that height meets one of the layers.</summary>
    public static Vector3? ValidateTeleportPos(Vector3 pos, LayerMask layerMask, float yRayStart) =>
        Physics.Ray(pos with { Y = yRayStart }, -Vector3.UnitY, out var hit, layers: layerMask) ? hit.Point : null;

    /// <summary>Looks for ground on a circle around the centre and returns the first place found. Angles are in degrees.</summary>
    public static Vector3? FindValidateTeleportPos(float radius, Vector3 center, LayerMask layerMask, float yRayStart, float angleStep, float startAngle)
    {
        for (float a = startAngle; a <= startAngle + 360 && angleStep > 0; a += angleStep)
        {
            var (sine, cosine) = MathF.SinCos(a * MathF.PI / 180);
            if (ValidateTeleportPos(new(center.X + cosine * radius, 0, center.Z + sine * radius), layerMask, yRayStart) is { } found) return found;
        }
        return null;
    }

    /// <summary>Waits until the object is near its goal. The required distance is squared.</summary>
    public static IEnumerator<Wait> CheckDestinationReached(SceneObject monitoredTransform, Vector3 goalPosition, Action? actionOnUpdate,
        Action? actionOnFinished, float minDistanceRequired)
    {
        while (!HasArrived(monitoredTransform, goalPosition, minDistanceRequired))
        {
            actionOnUpdate?.Invoke();
            yield return Wait.NextFrame;
        }
        actionOnFinished?.Invoke();
    }

    /// <summary>The angles are in degrees.</summary>
    public static Routine? StartRotation(Component host, SceneObject target, Vector3 from, Vector3 to, float duration, Action? action = null) =>
        StartRotation(host, target, Turn.By(from), Turn.By(to), duration, action);

    public Routine? StartMove(SceneObject target, Vector3 from, Vector3 to, float duration, Action? action = null) =>
        Start(Move(target, from, to, duration, action));

    public void StartConstantRotation(SceneObject target, Vector3 axis, float angle, float speed, int loops, Action? action = null) =>
        constantRotation = Start(ConstantRotation(target, axis, angle, speed, loops, action));

    /// <summary>Turns the target about one of its own axes, for ever if the number of loops is -1. At the end it stands as it did before.</summary>
    public IEnumerator<Wait> ConstantRotation(SceneObject target, Vector3 axis, float angle, float speed, int loops, Action? action = null)
    {
        var before = target.Rotation;
        float limit = loops == -1 ? float.PositiveInfinity : loops * 360f, total = 0;
        while (target.IsAlive)
        {
            float step = angle * speed * Time.Delta;
            if (total + step >= limit)
            {
                target.Rotation = before;
                action?.Invoke();
                yield break;
            }
            target.Rotation *= Turn.By(axis * step);
            total += step;
            yield return Wait.NextFrame;
        }
    }

    /// <summary>Stops the rotation where it is.</summary>
    public void StopConstanRotation() => this.SafeStopCoroutine(constantRotation);

    public IEnumerator<Wait> Move(SceneObject target, Vector3 from, Vector3 to, float duration, Action? action = null) =>
        Over(duration, target, share => target.Position = Vector3.Lerp(from, to, share), action);
}
