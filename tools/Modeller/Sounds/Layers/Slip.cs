namespace Modeller.Sounds;

/// <summary>Leather, rope and snow that stick and slip f times a second. Each slip knocks the same few resonances, the modes, which rise as the strap tightens.</summary>
static class Slip
{
    public static double[] Render(Layer layer)
    {
        var dice = layer.Dice;
        var samples = new double[layer.Length];
        var often = layer.Words.Curve("f", "40", dice);
        double[] modes = layer.Words.Numbers("modes", "420:900:1700");
        double body = dice.Next(0.85, 1.2), tightening = dice.Next(0.1, 0.4), next = 0;
        var resonances = new BandFilter[modes.Length];
        for (int i = 0; i < samples.Length; i++)
        {
            if (i % 32 == 0)
                for (int k = 0; k < modes.Length; k++) resonances[k].Tune(modes[k] * layer.Pitch * body * (1 + tightening * layer.Part(i)), 12, layer.Rate);

            double knock = 0;
            if (i >= next)
            {
                knock = dice.Next(10, 20);
                next = i + layer.Rate / (often.At(layer.Part(i)) * layer.Pitch) * (1 + 0.16 * dice.Bell());
            }
            for (int k = 0; k < modes.Length; k++)
            {
                resonances[k].Pass(knock);
                samples[i] += resonances[k].Band * layer.Volume(i) / (1 + k * 0.6);
            }
        }
        return samples;
    }
}
