/*
 * Interpolates with a cubic through neighbouring values; x outside 0 to 1 gives the end values.
 */
namespace Modeller.Sounds;

/// <summary>Values spread evenly from 0 to 1 and joined without corners.</summary>
sealed class Curve(double[] values)
{
    public double At(double x)
    {
        if (values.Length == 1) return values[0];

        double t = Math.Clamp(x, 0, 1) * (values.Length - 1);
        int i = Math.Min((int)t, values.Length - 2);
        t -= i;
        double from = values[i], to = values[i + 1];
        // Past either end the line is extended: 2 followed by 5 gets -1 before it.
        double before = i > 0 ? values[i - 1] : 2 * from - to, after = i + 2 < values.Length ? values[i + 2] : 2 * to - from;
        double value = from + 0.5 * t * (to - before + t * (2 * before - 5 * from + 4 * to - after + t * (3 * (from - to) + after - before)));
        // The cubic can overshoot, so it is kept between its two neighbours.
        return Math.Clamp(value, Math.Min(from, to), Math.Max(from, to));
    }
}
