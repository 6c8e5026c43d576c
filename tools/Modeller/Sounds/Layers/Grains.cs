namespace Modeller.Sounds;

/// <summary>Many small collisions, as of gravel, leaves or sparks: c a second at first, each at a pitch from f and ms long. They get fewer as the sound dies.</summary>
static class Grains
{
    public static double[] Render(Layer layer)
    {
        var dice = layer.Dice;
        var samples = new double[layer.Length];
        double aSecond = layer.Words.Number("c", 300, dice) * layer.Stretch, seconds = layer.Words.Number("ms", 4, dice) / 1000;
        string pitches = layer.Words.Text("f", "800..5000");
        for (double start = 0; start < samples.Length;)
        {
            double volume = layer.Volume((int)start), hertz = Words.Read(pitches, dice) * layer.Pitch;
            double fading = SteadyMath.Fading(seconds * dice.Next(0.5, 2), layer.Rate);
            double gain = volume * dice.Next() * dice.Next() * (dice.Next() < 0.5 ? -1 : 1), phase = 0;
            for (int i = (int)start; i < samples.Length && Math.Abs(gain) > 1e-4; i++, gain *= fading)
            {
                samples[i] += gain * SteadyMath.Sin(phase);
                phase += hertz / layer.Rate * (1 + 0.25 * dice.Either());
            }
            start += dice.Wait(aSecond * (0.15 + 0.85 * volume)) * layer.Rate;
        }
        return samples;
    }
}
