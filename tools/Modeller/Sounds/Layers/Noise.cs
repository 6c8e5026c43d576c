namespace Modeller.Sounds;

/// <summary>Air and rubbing: noise between a lowest pitch lo and a highest hi, both moving. A high q lets it whistle, am=times:depth lets it flutter.</summary>
static class Noise
{
    public static double[] Render(Layer layer)
    {
        var samples = new double[layer.Length];
        Curve lowest = layer.Words.Curve("lo", "100", layer.Dice), highest = layer.Words.Curve("hi", "4000", layer.Dice);
        double sharpness = layer.Words.Number("q", 0.7);
        double[] beats = layer.Words.Numbers("am", "10:0");
        BandFilter low = default, high = default;
        for (int i = 0; i < samples.Length; i++)
        {
            if (i % 16 == 0)
            {
                low.Tune(lowest.At(layer.Part(i)) * layer.Pitch, sharpness, layer.Rate);
                high.Tune(highest.At(layer.Part(i)) * layer.Pitch, sharpness, layer.Rate);
            }
            low.Pass(layer.Dice.Bell());
            high.Pass(low.High);
            samples[i] = high.Low * layer.Volume(i) * Layer.Beating(beats, layer.Seconds(i));
        }
        return samples;
    }
}
