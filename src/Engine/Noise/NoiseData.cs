namespace Engine;

/// <summary>The settings of a <see cref="FractalNoise"/> as an asset, which several kinds of plants may share.</summary>
public sealed class NoiseData : DataAsset
{
    public float amplitude = 1, wavelength = 2;
    public int octaves = 3;
    public float gain = 0.5f;

    /// <summary>Not quite 2, so that the lattices of the octaves do not fall on one another.</summary>
    public float lacunarity = 1.98f;

    public FractalNoise ToNoise() => new(amplitude, wavelength, octaves, gain, lacunarity);
}
