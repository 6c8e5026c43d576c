/*
 * Sets options of a tween and returns the same tween with its own type, so that calls can be
 * chained.
 */
namespace Engine;

public static partial class TweenWords
{
    public static T With<T>(this T tween, Curve curve) where T : Tween
    {
        tween.curve = curve;
        return tween;
    }

    public static T After<T>(this T tween, float seconds) where T : Tween
    {
        tween.delay = seconds;
        return tween;
    }
}
