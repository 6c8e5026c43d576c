namespace Modeller.Sounds;

/// <summary>Air that rings under water, c bubbles a second with pitches from f. Big ones are deep and last longer, and all rise in pitch near the surface.</summary>
static class Bubbles
{
    public static double[] Render(Layer layer)
    {
        var dice = layer.Dice;
        var samples = new double[layer.Length];
        double aSecond = layer.Words.Number("c", 30, dice) * layer.Stretch;
        string pitches = layer.Words.Text("f", "400..3000");
        for (double start = dice.Wait(aSecond) * layer.Rate; start < samples.Length; start += dice.Wait(aSecond) * layer.Rate)
        {
            double hertz = Words.Read(pitches, dice) * layer.Pitch, radius = 3 / hertz;
            double damping = 0.13 / radius + 0.0072 / (radius * Math.Sqrt(radius)), fading = SteadyMath.Exp(-damping / layer.Rate);
            double gain = layer.Volume((int)start) * dice.Next(0.2, 1) * Math.Sqrt(400 / hertz), rising = dice.Next(0.02, 0.14) * damping / layer.Rate,
                phase = 0;
            for (int i = (int)start, age = 0; i < samples.Length && gain > 1e-4; i++, age++, gain *= fading)
            {
                samples[i] += gain * SteadyMath.Sin(phase) * Math.Min(1, age / 40.0);
                phase += hertz * (1 + Math.Min(0.6, rising * age)) / layer.Rate;
            }
        }
        return samples;
    }
}
