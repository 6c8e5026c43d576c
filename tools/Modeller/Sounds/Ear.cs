namespace Modeller.Sounds;

/// <summary>Tells whether errors in a sound can be heard. The sound hides what is softer than itself and near it in pitch, and more above it than below.</summary>
static class Ear
{
    const int window = 2048, bandsInBark = 2, bandCount = 25 * bandsInBark;
    const double hiddenBelow = -8, fallAbove = -10, fallBelow = -27; // decibels; the falls are for each Bark

    /// <summary>How far above the softest tone that anybody hears the loudest sound is played.</summary>
    const double loudest = 90;

    /// <summary>This share of a sound may be worse than the rest.</summary>
    const double moments = 0.05;

    /// <param name="samples">Of all channels in turn.</param>
    public static bool Notices(short[] samples, short[] heard, int channels, int rate)
    {
        int[] bands = [.. Enumerable.Range(0, window / 2).Select(i => Band(Hertz(i)))];
        var silent = new double[bandCount];
        for (int i = 1; i < bands.Length; i++) silent[bands[i]] = SteadyMath.Decibels(2 * (Softest(Hertz(i) / 1000) - loudest));
        int windows = 0, noticed = 0;
        for (int channel = 0; channel < channels; channel++)
        {
            var (sound, errors) = (new float[samples.Length / channels], new float[samples.Length / channels]);
            for (int i = 0; i < sound.Length; i++)
            {
                int at = i * channels + channel;
                (sound[i], errors[i]) = (samples[at] / 32768f, (samples[at] - heard[at]) / 32768f);
            }
            for (int start = -window / 2; start < sound.Length; start += window / 2, windows++)
                if (IsNoticed(Powers(sound, start, bands), Powers(errors, start, bands), silent)) noticed++;
        }
        return noticed > windows * moments;

        double Hertz(int i) => i * (double)rate / window;
    }

    static bool IsNoticed(double[] sound, double[] errors, double[] silent)
    {
        for (int band = 0; band < bandCount; band++)
        {
            double hidden = silent[band];
            for (int other = 0; other < bandCount; other++)
            {
                double fall = (band - other) * (band > other ? fallAbove : -fallBelow) / bandsInBark;
                hidden += sound[other] * SteadyMath.Decibels(2 * (hiddenBelow + fall));
            }
            if (errors[band] > hidden) return true;
        }
        return false;
    }

    static double[] Powers(float[] samples, int start, int[] bands)
    {
        var powers = new double[bandCount];
        double[] strengths = Spectrum.Of(samples, start, window);
        for (int i = 1; i < strengths.Length; i++) powers[bands[i]] += strengths[i] * strengths[i];
        return powers;
    }

    /// <summary>The decibels of the softest tone that can be heard at a pitch.</summary>
    static double Softest(double kilohertz) =>
        3.64 * SteadyMath.Power(kilohertz, -0.8) - 6.5 * SteadyMath.Exp(-0.6 * (kilohertz - 3.3) * (kilohertz - 3.3)) + 0.001 * SteadyMath.Power(kilohertz, 4);

    /// <summary>The bands are as wide as the ear tells pitches apart.</summary>
    static int Band(double hertz) =>
        Math.Min(bandCount - 1, (int)(bandsInBark * (13 * Math.Atan(0.00076 * hertz) + 3.5 * Math.Atan(hertz / 7500 * hertz / 7500))));
}
