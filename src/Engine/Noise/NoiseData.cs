namespace Engine;

/// <summary>The settings of a <see cref="FractalNoise"/> as an asset that several types of plants can share.</summary>
public sealed class NoiseData : DataAsset
{
    public float amplitude = 1, wavelength = 2;
    public int octaves = 3;
    public float gain = 0.5f;

    /// <summary>Slightly below 2, so that the grids of the octaves do not coincide.</summary>
    public float lacunarity = 1.98f;

    public FractalNoise ToNoise() => new(amplitude, wavelength, octaves, gain, lacunarity);
}
