/*
 * Adds up sines and filtered noise sample by sample. Two running phases, counted in whole turns,
 * carry the note and its bend, so a moving pitch never makes the wave jump. Layer scales the
 * result to a peak of 1, so overtones and air matter only relative to each other.
 */
namespace Modeller.Sounds;

/// <summary>
/// A sung or blown note: pitch f with overtones h, trembling vib=semitones:times a second, swelling am=times:depth,
/// bent by fm=ratio:strength, with air blown through it.
/// </summary>
static class Tone
{
    public static double[] Render(Layer layer)
    {
        var samples = new double[layer.Length];
        var pitch = layer.Words.Curve("f", "440", layer.Dice);
        double[] overtones = layer.Words.Numbers("h", "1"), vibrato = layer.Words.Numbers("vib", "0:5");
        double[] bend = layer.Words.Numbers("fm", "1:0"), beats = layer.Words.Numbers("am", "10:0");
        double air = layer.Words.Number("air", 0), phase = 0, bendPhase = 0;
        BandFilter breath = default, hiss = default;

        for (int i = 0; i < samples.Length; i++)
        {
            double seconds = layer.Seconds(i), volume = layer.Volume(i);
            // The trembling reaches its full depth after a sixth of a second.
            double tremble = vibrato[0] == 0 ? 1 : SteadyMath.Semitones(vibrato[0] * SteadyMath.Sin(seconds * vibrato[1]) * Math.Min(1, seconds * 6));
            double hertz = pitch.At(layer.Part(i)) * layer.Pitch * tremble;
            phase += hertz / layer.Rate;
            bendPhase += hertz * bend[0] / layer.Rate;
            // Dividing by 2π turns radians into turns. The bend weakens with the volume.
            double bent = phase + (bend[1] == 0 ? 0 : bend[1] * volume * SteadyMath.Sin(bendPhase) / 6.283);

            double sum = 0;
            // Overtones near half the rate would fold back as false pitches: at 44100 Hz, a 5000
            // Hz note keeps three.
            for (int k = 0; k < overtones.Length && hertz * (k + 1) < layer.Rate * 0.45; k++) sum += overtones[k] * SteadyMath.Sin(bent * (k + 1));
            if (air > 0)
            {
                // True at sample 0 too, so both filters are tuned before their first Pass.
                if (i % 32 == 0)
                {
                    breath.Tune(hertz, 9, layer.Rate);
                    hiss.Tune(hertz * 2, 3, layer.Rate);
                }
                double noise = layer.Dice.Either();
                breath.Pass(noise);
                hiss.Pass(noise);
                sum += air * (breath.Band * 3 + hiss.Band * 0.6);
            }
            samples[i] = sum * volume * Layer.Beating(beats, seconds);
        }
        return samples;
    }
}
