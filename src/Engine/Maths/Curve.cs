/*
 * Evaluates a cubic Hermite curve through keys, each with a value and a slope on either side. The
 * factories build one or two keys, and At finds the pair around a time and blends them. At expects
 * the keys in ascending order of time.
 */
namespace Engine;

/// <summary>A curve through keys. Before the first and after the last key the value is constant.</summary>
[ContentRecord]
public sealed class Curve
{
    public List<CurveKey> keys = [];

    public Curve() { }

    public Curve(params CurveKey[] keys) => this.keys = [.. keys];

    public static Curve Constant(float value) => new(new CurveKey { value = value });

    /// <summary>A curve with a slow start and a slow end.</summary>
    public static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue) =>
        new(new CurveKey { time = startTime, value = startValue }, new CurveKey { time = endTime, value = endValue });

    public static Curve Linear(float startTime, float startValue, float endTime, float endValue)
    {
        // With equal times this is not finite, but At then returns one of the two values without
        // using a slope.
        float slope = (endValue - startValue) / (endTime - startTime);
        return new(new CurveKey { time = startTime, value = startValue, outSlope = slope }, new CurveKey { time = endTime, value = endValue, inSlope = slope });
    }

    public float At(float time)
    {
        if (keys.Count == 0) return 0;
        if (time <= keys[0].time) return keys[0].value;

        // Stops at the first key that is not before the time, so a.time < time <= b.time and the
        // length below is above 0.
        int next = 1;
        while (next < keys.Count && keys[next].time < time) next++;
        if (next == keys.Count) return keys[^1].value;

        var (a, b) = (keys[next - 1], keys[next]);
        float length = b.time - a.time, t = (time - a.time) / length, t2 = t * t, t3 = t2 * t;
        // Slopes are per unit of time, so they are scaled by the length. With zero slopes from 0
        // at time 0 to 10 at time 2, time 0.5 gives t = 0.25 and about 1.56.
        return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * a.outSlope
             + (3 * t2 - 2 * t3) * b.value + (t3 - t2) * length * b.inSlope;
    }
}

[ContentRecord]
public sealed class CurveKey
{
    public float time;
    public float value;
    public float inSlope;
    public float outSlope;
}
