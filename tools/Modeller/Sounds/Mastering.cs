namespace Modeller.Sounds;

/// <summary>The last step for every sound: removes rumble, sets the loudness of its group, and limits peaks.</summary>
static class Mastering
{
    const double lowestHertz = 28, highestPeak = -1.6;
    const int rounds = 3;

    public static void Finish(Clip clip, double loudness)
    {
        clip.Pass(new RumbleFilter(clip.Rate));
        if (!clip.Loops) clip.Trim();
        for (int round = 0; round < rounds; round++)
        {
            clip.Scale(Loudness.GainTo(loudness, clip));
            if (!Limit(clip, SteadyMath.Decibels(highestPeak))) return; // limiting costs loudness, so aim again
        }
    }

    /// <summary>Reduces the differences in loudness of background sounds by half. It changes slowly, so that it is not noticeable.</summary>
    public static void Level(Clip clip)
    {
        const double halfway = 0.25, most = 2; // a power is the square of a volume
        double[] powers = Loudness.Course(clip);
        double usual = powers.Average();
        double[] gains = [.. powers.Select(power => Math.Clamp(SteadyMath.Power(usual / Math.Max(power, usual * 1e-4), halfway), 1 / most, most))];
        for (int i = 0; i < clip.Length; i++)
        {
            double at = i / (double)clip.Rate;
            int second = (int)at;
            double now = gains[second % gains.Length], next = gains[(second + 1) % gains.Length];
            float gain = (float)(now + (next - now) * (at - second));
            clip.Left[i] *= gain;
            clip.Right[i] *= gain;
        }
    }

    /// <summary>Reduces the volume around each peak, from 3 ms before to 3 ms after it.</summary>
    static bool Limit(Clip clip, double top)
    {
        int reach = clip.Rate * 3 / 1000, count = clip.Length;
        var volume = new float[count + 2 * reach + 1];
        Array.Fill(volume, 1);
        bool any = false;
        for (int i = 0; i < count; i++)
        {
            double peak = Peak(clip, i);
            if (peak <= top) continue;

            any = true;
            for (int near = i; near <= i + 2 * reach; near++) volume[near] = Math.Min(volume[near], (float)(top / peak));
        }
        if (!any) return false;

        if (clip.Loops) JoinEnds(volume, count, reach);
        double sum = 0;
        for (int i = 0; i < 2 * reach; i++) sum += volume[i];
        for (int i = 0; i < count; i++)
        {
            sum += volume[i + 2 * reach];
            float gain = (float)Math.Min(1, sum / (2 * reach + 1));
            clip.Left[i] *= gain;
            clip.Right[i] *= gain;
            sum -= volume[i];
        }
        return true;
    }

    /// <summary>The highest value of the curve between two samples, which can exceed both.</summary>
    static double Peak(Clip clip, int i)
    {
        int next = i + 1 < clip.Length ? i + 1 : clip.Loops ? 0 : i;
        double between = Math.Max(Math.Abs(clip.Left[i] + clip.Left[next]), Math.Abs(clip.Right[i] + clip.Right[next])) / 2;
        return Math.Max(1.12 * between, Math.Max(Math.Abs(clip.Left[i]), Math.Abs(clip.Right[i])));
    }

    /// <summary>Applies changes beyond one end of a loop to the other end.</summary>
    static void JoinEnds(float[] volume, int count, int reach)
    {
        for (int i = 0; i < 2 * reach; i++) volume[i] = volume[i + count] = Math.Min(volume[i], volume[i + count]);
    }

    sealed class RumbleFilter(int rate) : IEffect
    {
        BandFilter left = new(lowestHertz, 0.7, rate), right = new(lowestHertz, 0.7, rate);

        public (double Left, double Right) Pass(double l, double r)
        {
            left.Pass(l);
            right.Pass(r);
            return (left.High, right.High);
        }
    }
}
