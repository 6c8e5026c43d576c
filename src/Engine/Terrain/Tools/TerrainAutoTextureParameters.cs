namespace Engine;

/// <summary>The places where a layer is painted: by slope, height, noise, or a combination.</summary>
[ContentRecord]
public sealed partial class TerrainAutoTextureParameters
{
    public TerrainLayer terrainLayer = null!;
    public bool enabled;

    /// <summary>The height above the terrain's lowest possible point.</summary>
    public float minHeight, maxHeight;
    public bool useHeight;

    /// <summary>Maps the sum of the noise's octaves to a weight.</summary>
    public Curve noiseCurve = Curve.Constant(1);
    public FractalNoise noise = new();
    public bool useNoise;

    public TerrainAutoTextureParameters() { }

    public TerrainAutoTextureParameters(TerrainLayer terrainLayer) => this.terrainLayer = terrainLayer;

    internal float WeightAt(float x, float z, float slope, float height)
    {
        if (!enabled || !Fits(slope) || useHeight && (height < minHeight || height > maxHeight)) return 0;
        return useNoise ? noiseCurve.At(noise.SampleCached(x, z)) : 1;
    }

    private partial bool Fits(float slope);
}
