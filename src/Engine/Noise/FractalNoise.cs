namespace Engine;

/// <summary>Hills with smaller hills on them. The wavelength is the width of the largest; each further octave is narrower and lower.</summary>
[ContentRecord]
public sealed class FractalNoise
{
    public float amplitude = 1, wavelength = 1;
    public int octaves = 3;
    public float gain = 0.5f, lacunarity = 2;

    float[] amplitudes = [], frequencies = [];

    public FractalNoise() { }

    public FractalNoise(float amplitude, float wavelength, int octaves, float gain, float lacunarity) =>
        (this.amplitude, this.wavelength, this.octaves, this.gain, this.lacunarity) = (amplitude, wavelength, octaves, gain, lacunarity);

    /// <summary>Multiplied by this, a sample lies between 0 and 1.</summary>
    public float FractalBounds
    {
        get
        {
            float sum = 0, height = amplitude;
            for (int i = 0; i < octaves; i++, height *= gain) sum += height;
            return 1 / sum;
        }
    }

    /// <summary>Works out the octaves once, for many calls of <see cref="SampleCached"/>.</summary>
    public void Recalculate()
    {
        (amplitudes, frequencies) = (new float[octaves], new float[octaves]);
        float height = amplitude, frequency = 1 / wavelength;
        for (int i = 0; i < octaves; i++, height *= gain, frequency *= lacunarity) (amplitudes[i], frequencies[i]) = (height, frequency);
    }

    public float Sample(float x, float y) => Sample(x, y, 0, 0);

    /// <summary>With every octave shifted by that many of its own hills, which gives another pattern of the same kind.</summary>
    public float Sample(float x, float y, float shiftX, float shiftY)
    {
        float sum = 0, height = amplitude, frequency = 1 / wavelength;
        for (int i = 0; i < octaves; i++, height *= gain, frequency *= lacunarity) sum += height * Noise.At(shiftX + frequency * x, shiftY + frequency * y);
        return sum;
    }

    /// <summary>As the settings were at the last <see cref="Recalculate"/>.</summary>
    public float SampleCached(float x, float y)
    {
        float sum = 0;
        for (int i = 0; i < amplitudes.Length; i++) sum += amplitudes[i] * Noise.At(frequencies[i] * x, frequencies[i] * y);
        return sum;
    }
}
