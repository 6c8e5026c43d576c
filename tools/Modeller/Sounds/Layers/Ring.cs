namespace Modeller.Sounds;

/// <summary>Something that is struck: its pitch f, the set of overtones of its material, how bright they are, and how far the pitch drops at first.</summary>
static class Ring
{
    /// <summary>For each overtone its pitch, its strength and how long it rings, all as shares of the lowest one.</summary>
    static readonly Dictionary<string, (double Ratio, double Strength, double Ringing)[]> sets = new()
    {
        ["bar"] = [(1, 1, 1), (3.93, .28, .35), (9.2, .1, .14)],
        ["metal"] = [(1, 1, 1), (2.76, .7, .8), (5.4, .5, .6), (8.93, .35, .45), (13.3, .2, .3)],
        ["glass"] = [(1, 1, 1), (2.32, .5, .7), (4.25, .3, .5), (6.63, .2, .35)],
        ["bell"] = [(1, 1, 1), (2, .6, .8), (3.01, .25, .6), (4.1, .2, .4), (5.43, .12, .3)],
        ["wood"] = [(1, 1, 1), (1.62, .7, .8), (2.43, .55, .7), (3.9, .35, .5), (5.6, .2, .35)],
        ["stone"] = [(1, 1, 1), (1.83, .8, .9), (2.91, .7, .8), (4.37, .6, .6), (6.2, .45, .5)],
        ["skin"] = [(1, 1, 1), (1.59, .55, .7), (2.14, .35, .55), (2.3, .25, .5), (2.65, .2, .4), (2.92, .15, .35)],
    };

    public static double[] Render(Layer layer)
    {
        var dice = layer.Dice;
        int rate = layer.Rate;
        var samples = new double[layer.Length];
        double pitch = layer.Words.Number("f", 440, dice) * layer.Pitch, bright = layer.Words.Number("bright", 1), drop = layer.Words.Number("drop", 0);
        foreach (var (ratio, strength, ringing) in sets[layer.Words.Text("set", "wood")])
        {
            bool lowest = ratio == 1;
            double hertz = pitch * ratio * (lowest ? 1 : 1 + 0.01 * dice.Either());
            double gain = strength * (lowest ? 1 : bright) * dice.Next(0.85, 1.1), phase = dice.Next() * 0.05;
            if (hertz > rate * 0.45) continue;

            double fading = SteadyMath.Fading(layer.Fall * ringing, rate), left = 1;
            for (int i = 0; i < samples.Length; i++, left *= fading)
            {
                samples[i] += gain * left * SteadyMath.Sin(phase);
                phase += hertz * (1 + drop * left * left) / rate;
            }
        }
        for (int i = 0; i < layer.Rise * rate && i < samples.Length; i++) samples[i] *= SteadyMath.Smooth(i / (layer.Rise * rate));
        Clip.Fade(samples, 0, rate / 100);
        return samples;
    }
}
