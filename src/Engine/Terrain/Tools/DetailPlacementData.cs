namespace Engine;

/// <summary>All small plants of a terrain, in the order of its detail layers.</summary>
public sealed class DetailPlacementData : DataAsset
{
    public TerrainDetailData[] terrainDetailDatas = [];

    public IReadOnlyList<TerrainDetailData> TerrainDetailDatas => terrainDetailDatas;

    public static DetailPlacementData Create(TerrainDetailData[] terrainDetailDatas) => new() { terrainDetailDatas = terrainDetailDatas };
}

/// <summary>A type of plant and the rules for its distribution.</summary>
[ContentRecord]
public sealed class TerrainDetailData
{
    public DetailPrototypeData prototypeData = null!;
    public TerrainDetailPlacementData placementData = new();
}

/// <summary>The rules for a plant's distribution. Noise, slope and ground layers each contribute a factor to the highest density.</summary>
[ContentRecord]
public sealed class TerrainDetailPlacementData
{
    /// <summary>The number of plants in a cell with ideal conditions.</summary>
    public float maxDensity = 5;
    public NoiseData noiseData = null!;
    public Curve noiseCurve = Curve.Constant(1);

    /// <summary>The factor for a slope in degrees.</summary>
    public Curve slopeCurve = Curve.EaseInOut(0, 1, 45, 0);

    /// <summary>The factors for the ground's layers, which are added. Nothing grows on layers that are not listed.</summary>
    public TerrainLayerCurve[] terrainLayerCurves = [];

    public float EvaluateNoise(float noise) => noiseCurve.At(noise);
    public float EvaluateSlope(float slope) => slopeCurve.At(slope);
}

/// <summary>The factor for the weight of a ground layer.</summary>
[ContentRecord]
public sealed class TerrainLayerCurve
{
    /// <summary>The layer's name.</summary>
    public string terrainLayer = "";
    public Curve animationCurve = Curve.Linear(0, 0, 1, 1);
}
