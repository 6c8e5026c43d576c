namespace Modeller.Sounds;

/// <summary>Two channels of samples. In a looping clip, everything after its end continues at its start.</summary>
sealed class Clip(int rate, int length, bool loops)
{
    /// <summary>The longest time for which echoes of the end are audible at the beginning of a loop.</summary>
    const int settlingSeconds = 5;

    public readonly int Rate = rate;
    public readonly bool Loops = loops;

    public float[] Left = new float[length], Right = new float[length];

    public int Length => Left.Length;
    public double Seconds => Length / (double)Rate;

    /// <summary>Music and the sound of a place surround the listener; all others come from where they happen.</summary>
    public int Channels = loops ? 2 : 1;

    /// <summary>Lays a sound over this one. It comes from the left (-1), the middle (0) or the right (1).</summary>
    public void Add(double[] sound, double atSeconds, double gain, double side)
    {
        var (toLeft, toRight) = Sides(gain, side);
        int i = (int)(atSeconds * Rate);
        if (Loops) i = (i % Length + Length) % Length;
        foreach (double sample in sound)
        {
            if (i >= Length)
            {
                if (!Loops) return;
                i -= Length;
            }
            Left[i] += (float)(sample * toLeft);
            Right[i] += (float)(sample * toRight);
            i++;
        }
    }

    /// <summary>Lays a sound of the same length over this one.</summary>
    public void Add(float[] sound, double gain, double side)
    {
        var (toLeft, toRight) = Sides(gain, side);
        for (int i = 0; i < Length; i++)
        {
            Left[i] += (float)(sound[i] * toLeft);
            Right[i] += (float)(sound[i] * toRight);
        }
    }

    /// <summary>The total volume is the same for every direction.</summary>
    static (double Left, double Right) Sides(double gain, double side) =>
        (gain * SteadyMath.Cos((side + 1) / 8) * 1.41421356, gain * SteadyMath.Sin((side + 1) / 8) * 1.41421356);

    public void Scale(double gain)
    {
        for (int i = 0; i < Length; i++)
        {
            Left[i] *= (float)gain;
            Right[i] *= (float)gain;
        }
    }

    /// <summary>Applies an effect to all samples. For a loop it starts some seconds earlier, so that there is no audible seam.</summary>
    public void Pass(IEffect effect)
    {
        for (int i = Loops ? -Math.Min(Length, settlingSeconds * Rate) : 0; i < Length; i++)
        {
            var (left, right) = effect.Pass(Left[i < 0 ? i + Length : i], Right[i < 0 ? i + Length : i]);
            if (i >= 0) (Left[i], Right[i]) = ((float)left, (float)right);
        }
    }

    /// <summary>Cuts silence from the end and lets the rest die away.</summary>
    public void Trim()
    {
        double peak = 0;
        for (int i = 0; i < Length; i++) peak = Math.Max(peak, Math.Max(Math.Abs(Left[i]), Math.Abs(Right[i])));
        int end = Length - 1, fade = Rate / 50;
        while (end > 100 && Math.Abs(Left[end]) + Math.Abs(Right[end]) < peak * 0.002) end--;
        end = Math.Min(Length, end + fade);
        Array.Resize(ref Left, end);
        Array.Resize(ref Right, end);
        Fade(Left, 32, fade);
        Fade(Right, 32, fade);
    }

    /// <summary>Rises over the first samples and falls over the last ones, so that neither end clicks.</summary>
    public static void Fade(float[] samples, int rise, int fall)
    {
        for (int i = 0; i < rise && i < samples.Length; i++) samples[i] *= i / (float)rise;
        for (int i = 0; i < fall && i < samples.Length; i++) samples[^(i + 1)] *= i / (float)fall;
    }

    public static void Fade(double[] samples, int rise, int fall)
    {
        for (int i = 0; i < rise && i < samples.Length; i++) samples[i] *= i / (double)rise;
        for (int i = 0; i < fall && i < samples.Length; i++) samples[^(i + 1)] *= i / (double)fall;
    }

    /// <summary>The same sound with a new sample between any two.</summary>
    public Clip AtTwiceTheRate()
    {
        var finer = new Clip(2 * Rate, 2 * Length, Loops) { Channels = Channels };
        Refine(Left, finer.Left);
        Refine(Right, finer.Right);
        return finer;
    }

    void Refine(float[] from, float[] to)
    {
        const int reach = 48;
        double[] shares = [.. Enumerable.Range(0, reach).Select(i => (i % 2 == 0 ? 1 : -1) * (1 + SteadyMath.Cos((i + 0.5) / reach / 2)) / 2 / (Math.PI * (i + 0.5)))];
        for (int i = 0; i < Length; i++)
        {
            double between = 0;
            for (int k = 0; k < reach; k++) between += shares[k] * (At(i - k) + At(i + 1 + k));
            (to[2 * i], to[2 * i + 1]) = (from[i], (float)between);
        }

        float At(int i) => i >= 0 && i < Length ? from[i] : Loops ? from[(i % Length + Length) % Length] : 0;
    }

    /// <summary>Converts samples to 16 bits. Faint noise prevents distortion in quiet parts.</summary>
    public short[] ToWholeNumbers()
    {
        var numbers = new short[Length * Channels];
        var dice = new Dice("dither");
        for (int i = 0; i < Length; i++)
        {
            if (Channels == 2) (numbers[2 * i], numbers[2 * i + 1]) = (Whole(Left[i], dice), Whole(Right[i], dice));
            else numbers[i] = Whole((Left[i] + Right[i]) / 2, dice);
        }
        return numbers;
    }

    static short Whole(float sample, Dice dice) =>
        sample == 0 ? (short)0 : (short)Math.Clamp(Math.Floor(sample * short.MaxValue + dice.Next() - dice.Next() + 0.5), short.MinValue, short.MaxValue);
}

/// <summary>An effect that processes samples in order and depends on earlier ones.</summary>
interface IEffect
{
    (double Left, double Right) Pass(double left, double right);
}
