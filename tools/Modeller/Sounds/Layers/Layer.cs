namespace Modeller.Sounds;

/// <summary>One stretch of sound within a description, before it is placed and mixed.</summary>
sealed class Layer
{
    static readonly Dictionary<string, (Func<Layer, double[]> Render, double Shrinking)> kinds = new()
    {
        // How much deeper a bigger body sounds: bodies grow, but soil and air stay as they are.
        ["tone"] = (Tone.Render, 0.7), ["ring"] = (Ring.Render, 0.7), ["slip"] = (Slip.Render, 0.7),
        ["bubbles"] = (Bubbles.Render, 0.7), ["noise"] = (Noise.Render, 0.3), ["grains"] = (Grains.Render, 0.3),
    };

    public readonly Words Words;
    public readonly Dice Dice;
    public readonly int Rate, Length;

    /// <summary>Factors for every pitch and for every length of time.</summary>
    public readonly double Pitch, Stretch;

    readonly double rise, hold, fall;

    Layer(Words words, Dice dice, int rate, double size, double pitch)
    {
        Words = words;
        Dice = dice;
        Rate = rate;
        Pitch = pitch * SteadyMath.Power(size, -words.Number("law", kinds[words.Kind].Shrinking));
        Stretch = SteadyMath.Power(size, 0.4);
        rise = words.Number("a", 0.002, dice);
        hold = words.Number("hold", 0, dice) * Stretch;
        fall = words.Number("d", 0.2, dice) * Stretch;
        Length = (int)((rise + hold + fall) * rate);
    }

    /// <summary>The samples of a layer, whose highest peak is always 1, so that "gain" means the same for every kind.</summary>
    public static double[] Render(Words words, Dice dice, int rate, double size = 1, double pitch = 1)
    {
        if (!kinds.TryGetValue(words.Kind, out var kind)) throw new FormatException($"no layer is called \"{words.Kind}\": {string.Join(", ", kinds.Keys)}");

        double[] samples = kind.Render(new Layer(words, dice, rate, size, pitch));
        double top = samples.Select(Math.Abs).DefaultIfEmpty().Max();
        if (top > 0) for (int i = 0; i < samples.Length; i++) samples[i] /= top;
        return samples;
    }

    public double Fall => fall;
    public double Rise => rise;

    public double Seconds(int sample) => sample / (double)Rate;

    public double Part(int sample) => sample / (double)Length;

    /// <summary>Rises softly, holds, and falls away to nothing.</summary>
    public double Volume(int sample)
    {
        const double silence = 0.002, steepness = 6.2;
        double time = Seconds(sample), left = time - rise - hold;
        return time < rise ? SteadyMath.Smooth(time / rise)
            : left < 0 ? 1
            : Math.Max(0, (SteadyMath.Exp(-left * steepness / fall) - silence) / (1 - silence));
    }

    /// <summary>Swells and dips, given as times a second and depth.</summary>
    public static double Beating(double[] beats, double seconds) =>
        beats[1] == 0 ? 1 : 1 - beats[1] * (0.5 + 0.5 * SteadyMath.Sin(seconds * beats[0]));
}
