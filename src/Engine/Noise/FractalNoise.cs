namespace Engine;

/// <summary>Fractal noise. The wavelength is that of the first octave; every further one is shorter and lower.</summary>
[ContentRecord]
public sealed partial class FractalNoise
{
    public float amplitude = 1, wavelength = 1;
    public int octaves = 3;
    public float gain = 0.5f, lacunarity = 2;

    float[] amplitudes = [], frequencies = [];

    public FractalNoise() { }

    public FractalNoise(float amplitude, float wavelength, int octaves, float gain, float lacunarity)
    {
        this.amplitude = amplitude;
        this.wavelength = wavelength;
        this.octaves = octaves;
        this.gain = gain;
        this.lacunarity = lacunarity;
    }

    /// <summary>The factor that scales a sample to the range from 0 to 1.</summary>
    public float FractalBounds
    {
        get
        {
            float sum = 0, height = amplitude;
            for (int i = 0; i < octaves; i++, height *= gain) sum += height;
            return 1 / sum;
        }
    }

    /// <summary>Prepares the octaves for many calls of <see cref="SampleCached"/>.</summary>
    public void Recalculate()
    {
        (amplitudes, frequencies) = (new float[octaves], new float[octaves]);
        float height = amplitude, frequency = 1 / wavelength;
        for (int i = 0; i < octaves; i++, height *= gain, frequency *= lacunarity) (amplitudes[i], frequencies[i]) = (height, frequency);
    }

    /// <summary>Shifts every octave by a multiple of its wavelength, which creates another pattern.</summary>
    public float Sample(float x, float y, float shiftX, float shiftY)
    {
        float sum = 0, height = amplitude, frequency = 1 / wavelength;
        for (int i = 0; i < octaves; i++, height *= gain, frequency *= lacunarity) sum += height * Noise.At(shiftX + frequency * x, shiftY + frequency * y);
        return sum;
    }

    /// <summary>Uses the settings at the last call of <see cref="Recalculate"/>.</summary>
    public float SampleCached(float x, float y)
    {
        float sum = 0;
        for (int i = 0; i < amplitudes.Length; i++) sum += amplitudes[i] * Noise.At(frequencies[i] * x, frequencies[i] * y);
        return sum;
    }
}
