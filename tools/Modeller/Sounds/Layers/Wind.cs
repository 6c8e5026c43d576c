namespace Modeller.Sounds;

/// <summary>
/// Noise through one moving resonance for the whole of a loop: wind, surf, insects in chorus. Its pitch f moves by oct octaves
/// and its strength by swing decibels in gusts of some seconds.
/// </summary>
static class Wind
{
    const int waves = 4;
    const int settlingSeconds = 2;

    static readonly double[] waveSpeeds = [0.6, 1, 1.7, 2.9];

    public static void Add(Clip clip, Words words, Dice dice)
    {
        double pitch = words.Number("f", 300), sharpness = words.Number("q", 0.7), octaves = words.Number("oct", 0.8), swing = words.Number("swing", 10);
        double gain = 0.4 * SteadyMath.Decibels(words.Number("gain", 0, dice));
        double[] beats = words.Numbers("am", "0:0");
        beats[0] = Math.Round(beats[0] * clip.Seconds) / clip.Seconds;
        int[] turns = [.. waveSpeeds.Select(speed => Math.Max(1, (int)Math.Round(clip.Seconds / words.Number("gust", 9) * speed)))];
        double[] starts = [.. waveSpeeds.Select(_ => dice.Next())];

        foreach (float[] side in new[] { clip.Left, clip.Right })
        {
            double[] noise = [.. side.Select(_ => dice.Bell())];
            BandFilter whistle = default, breeze = default;
            double delay = side == clip.Right ? 0.5 / clip.Seconds : 0, strength = 0;
            for (int i = -clip.Rate * settlingSeconds; i < clip.Length; i++)
            {
                if (i % 32 == 0)
                {
                    double gust = Gust(i / (double)clip.Length + delay, turns, starts), hertz = pitch * SteadyMath.Exp2(octaves * gust);
                    whistle.Tune(hertz, sharpness, clip.Rate);
                    breeze.Tune(hertz, 0.7, clip.Rate);
                    strength = gain * SteadyMath.Decibels(swing * (gust - 1) / 2);
                }
                whistle.Pass(noise[(i + clip.Length) % clip.Length]);
                breeze.Pass(whistle.Band);
                if (i >= 0)
                    side[i] += (float)((sharpness > 3 ? whistle.Band * Math.Sqrt(sharpness)
                        : breeze.Low) * strength * Layer.Beating(beats, i / (double)clip.Rate));
            }
        }
    }

    /// <summary>Slow waves that fit the loop a whole number of times.</summary>
    static double Gust(double part, int[] turns, double[] starts)
    {
        double sum = 0;
        for (int i = 0; i < waves; i++) sum += SteadyMath.Sin(part * turns[i] + starts[i]) / (2 + i);
        return sum;
    }
}
