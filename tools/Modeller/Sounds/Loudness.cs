namespace Modeller.Sounds;

/// <summary>The perceived loudness of a clip.</summary>
static class Loudness
{
    /// <summary>Single sounds are as loud as their loudest 400 ms, loops as their usual 3 s.</summary>
    const double moment = 0.4, passage = 3;

    /// <summary>In LUFS; silence is far below every sound.</summary>
    public static double Of(Clip clip) => Power(clip) is > 0 and var power ? -0.691 + 10 * Math.Log10(power) : -99;

    /// <summary>The factor that gives a clip this loudness.</summary>
    public static double GainTo(double loudness, Clip clip) =>
        Power(clip) is > 0 and var power ? Math.Sqrt(SteadyMath.Decibels(2 * (loudness + 0.691)) / power) : 0;

    /// <summary>The same for a part of a loop that comes from one place.</summary>
    public static double GainTo(double loudness, float[] loop, int rate) =>
        Usual(Powers(loop, rate, passage, loops: true)) is > 0 and var power ? Math.Sqrt(SteadyMath.Decibels(2 * (loudness + 0.691)) / power / 2) : 0;

    /// <summary>The power of each second of a loop, averaged with its neighbours.</summary>
    public static double[] Course(Clip clip)
    {
        const double around = 4;
        double[] powers = [.. Powers(clip.Left, clip.Rate, around, clip.Loops)
            .Zip(Powers(clip.Right, clip.Rate, around, clip.Loops), (left, right) => left + right)];
        return [powers[^1], powers[^1], .. powers, powers[0]]; // a window has its middle two seconds after its start
    }

    static double Power(Clip clip)
    {
        double window = clip.Loops ? Math.Min(passage, clip.Seconds) : moment;
        double[] powers = Powers(clip.Left, clip.Rate, window, clip.Loops);
        if (clip.Channels == 1) return clip.Loops ? Usual(powers) : powers.Max();

        return Usual([.. powers.Zip(Powers(clip.Right, clip.Rate, window, clip.Loops), (left, right) => left + right)]);
    }

    /// <summary>Without the silent passages.</summary>
    static double Usual(double[] powers)
    {
        double silent = powers.Average() * 0.1;
        return powers.Where(power => power > silent).DefaultIfEmpty().Average();
    }

    /// <summary>The mean power of windows that overlap by three quarters.</summary>
    static double[] Powers(float[] samples, int rate, double window, bool loops)
    {
        const int overlap = 4;
        int step = (int)(window * rate) / overlap;
        var ears = new Ears(rate);
        if (loops) for (int i = Math.Max(0, samples.Length - rate); i < samples.Length; i++) ears.Hear(samples[i]);

        var sums = new double[Math.Max(overlap, (samples.Length + step - 1) / step)];
        for (int i = 0; i < samples.Length; i++)
        {
            double heard = ears.Hear(samples[i]);
            sums[i / step] += heard * heard;
        }
        return [.. Enumerable.Range(0, sums.Length - overlap + 1).Select(i => (sums[i] + sums[i + 1] + sums[i + 2] + sums[i + 3]) / (step * overlap))];
    }

    /// <summary>The frequency weighting of human hearing (ITU-R BS.1770).</summary>
    struct Ears(int rate)
    {
        Stage head = Stage.Shelf(rate), lows = Stage.HighPass(rate);

        public double Hear(double sample) => lows.Pass(head.Pass(sample));
    }

    struct Stage(double b0, double b1, double b2, double a1, double a2)
    {
        double x1, x2, y1, y2;

        public static Stage Shelf(int rate)
        {
            double k = SteadyMath.Tan(1681.974450955533 / rate / 2), q = 0.7071752369554196, high = 1.584864701130855, band = 1.258720930232562;
            double norm = 1 + k / q + k * k;
            return new((high + band * k / q + k * k) / norm, 2 * (k * k - high) / norm, (high - band * k / q + k * k) / norm, 2 * (k * k - 1) / norm,
                (1 - k / q + k * k) / norm);
        }

        public static Stage HighPass(int rate)
        {
            double k = SteadyMath.Tan(38.13547087602444 / rate / 2), q = 0.5003270373238773, norm = 1 + k / q + k * k;
            return new(1, -2, 1, 2 * (k * k - 1) / norm, (1 - k / q + k * k) / norm);
        }

        public double Pass(double x)
        {
            double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            (x2, x1, y2, y1) = (x1, x, y1, y);
            return y;
        }
    }
}
