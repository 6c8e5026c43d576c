/*
 * Starts tweens between two-dimensional values and looks up running tweens by id.
 */
using System.Numerics;

namespace Engine;

public static partial class Tweens
{
    public static Tween To(Func<Vector2> get, Action<Vector2> set, Vector2 to, float seconds, IMortal? target = null) =>
        Start(new ValueTween<Vector2>(get, set, _ => to, Vector2.Lerp), seconds, target);

    /// <summary>
    /// Ids are compared with Equals, and tweens whose Within is set do not count.
    /// </summary>
    public static bool IsRunning(object id) => running.Value.Exists(tween => !tween.IsOver && tween.Within is null && id.Equals(tween.Id));
}
