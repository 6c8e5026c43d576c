namespace Modeller.Sounds;

/// <summary>
/// Sine and exponential functions with identical results on every machine, so that the same description always gives the same file.
/// </summary>
static class SteadyMath
{
    const double ln2 = 0.6931471805599453, logOfE = 1.4426950408889634;

    /// <summary>Sine of an angle in turns: 1 is the full circle.</summary>
    public static double Sin(double turns)
    {
        double s = turns - Math.Floor(turns + 0.5);
        if (s > 0.25) s = 0.5 - s;
        else if (s < -0.25) s = -0.5 - s;
        double x = s * 6.283185307179586, q = x * x;
        return x * (1 - q / 6 * (1 - q / 20 * (1 - q / 42 * (1 - q / 72 * (1 - q / 110)))));
    }

    public static double Cos(double turns) => Sin(turns + 0.25);

    public static double Tan(double turns) => Sin(turns) / Cos(turns);

    public static double Exp2(double x)
    {
        if (x < -1000) return 0;

        double whole = Math.Floor(x + 0.5), f = (x - whole) * ln2;
        double part = 1 + f * (1 + f / 2 * (1 + f / 3 * (1 + f / 4 * (1 + f / 5 * (1 + f / 6 * (1 + f / 7))))));
        return part * BitConverter.Int64BitsToDouble((long)(whole + 1023) << 52);
    }

    public static double Log2(double x)
    {
        long bits = BitConverter.DoubleToInt64Bits(x);
        int exponent = (int)(bits >> 52) - 1023;
        double m = BitConverter.Int64BitsToDouble(bits & 0xFFFFFFFFFFFFF | 0x3FF0000000000000);
        if (m > 1.4142135623730951) (m, exponent) = (m / 2, exponent + 1);
        double s = (m - 1) / (m + 1), q = s * s;
        return exponent + 2 * logOfE * s * (1 + q * (1.0 / 3 + q * (1.0 / 5 + q * (1.0 / 7 + q * (1.0 / 9 + q * (1.0 / 11 + q / 13))))));
    }

    public static double Exp(double x) => Exp2(x * logOfE);

    public static double Power(double x, double exponent) => Exp2(exponent * Log2(x));

    /// <summary>The factor of a change in loudness.</summary>
    public static double Decibels(double decibels) => Exp2(decibels * 0.16609640474436813);

    /// <summary>The factor of a change in pitch.</summary>
    public static double Semitones(double semitones) => Exp2(semitones / 12);

    /// <summary>The factor for each sample that reduces a tone by 60 dB in this time.</summary>
    public static double Fading(double seconds, int rate) => Exp2(-9.965784284662087 / Math.Max(1, seconds * rate));

    /// <summary>Compresses values above the limit instead of clipping them.</summary>
    public static double SoftClip(double x) => x > 3 ? 1 : x < -3 ? -1 : x * (27 + x * x) / (27 + 9 * x * x);

    /// <summary>From 0 to 1 without corners.</summary>
    public static double Smooth(double x) => x <= 0 ? 0 : x >= 1 ? 1 : x * x * (3 - 2 * x);
}
