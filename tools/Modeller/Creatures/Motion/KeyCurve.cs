/*
 * Interpolates a Vector3 through timed keys with one cubic piece between neighbours, each axis on
 * its own. The constructor sorts the keys, wraps a loop round its ends and works out the slopes
 * once; At then only reads the arrays. It needs at least one key.
 */
namespace Modeller.Creatures;

/// <summary>A control over time, 0 to 1: a smooth curve through its keys that never swings past them.</summary>
sealed class KeyCurve
{
    readonly float[] times;
    readonly Vector3[] values, slopes;
    readonly bool loop;

    public KeyCurve(IEnumerable<(float Time, Vector3 Value)> keys, bool loop)
    {
        this.loop = loop;
        var sorted = keys.OrderBy(key => key.Time).ToList();
        if (loop)
        {
            // The neighbours beyond the ends are those of the next and the last lap.
            var (first, second, last) = (sorted[0], sorted[Math.Min(1, sorted.Count - 1)], sorted[^1]);
            // Keys at 0, .25 and .75 become -.25, 0, .25, .75, 1 and 1.25, so the seam has the
            // same neighbours, and so the same slope, at 0 and at 1.
            sorted.Insert(0, (last.Time - 1, last.Value));
            sorted.Add((first.Time + 1, first.Value));
            sorted.Add((second.Time + 1, second.Value));
            // A lone key's two later copies share one time, and Slope would divide by the gap of
            // 0.
            sorted = [.. sorted.GroupBy(key => MathF.Round(key.Time, 4)).Select(same => same.First())];
        }
        times = [.. sorted.Select(key => key.Time)];
        values = [.. sorted.Select(key => key.Value)];
        slopes = new Vector3[times.Length];
        for (int i = 1; i + 1 < times.Length; i++)
            for (int axis = 0; axis < 3; axis++)
                slopes[i][axis] = Slope(i, axis);
    }

    float Slope(int i, int axis)
    {
        float before = times[i] - times[i - 1], after = times[i + 1] - times[i];
        float rise = (values[i][axis] - values[i - 1][axis]) / before, next = (values[i + 1][axis] - values[i][axis]) / after;
        // A peak, dip or flat side gets slope 0, which also avoids dividing by zero. Otherwise a
        // weighted harmonic mean stays near the gentler side: with equal gaps, 1 and 3 give 1.5.
        return rise * next <= 0 ? 0 : 3 * (before + after) / ((2 * after + before) / rise + (after + 2 * before) / next);
    }

    public Vector3 At(float time)
    {
        if (loop) time -= MathF.Floor(time);
        if (time <= times[0]) return values[0];
        if (time >= times[^1]) return values[^1];

        int i = 0;
        while (times[i + 1] < time) i++;
        float span = times[i + 1] - times[i], t = (time - times[i]) / span, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * values[i] + (t3 - 2 * t2 + t) * span * slopes[i] + (3 * t2 - 2 * t3) * values[i + 1] + (t3 - t2) * span * slopes[i + 1];
    }
}
