namespace Engine;

/// <summary>All the small plants of a terrain, in the order of its detail layers.</summary>
public sealed class DetailPlacementData : DataAsset
{
    public TerrainDetailData[] terrainDetailDatas = [];

    public IReadOnlyList<TerrainDetailData> TerrainDetailDatas => terrainDetailDatas;

    public static DetailPlacementData Create(TerrainDetailData[] terrainDetailDatas) => new() { terrainDetailDatas = terrainDetailDatas };
}

/// <summary>What grows, and where.</summary>
[ContentRecord]
public sealed class TerrainDetailData
{
    public DetailPrototypeData prototypeData = null!;
    public TerrainDetailPlacementData placementData = new();
}

/// <summary>Where a plant likes to grow. Noise, slope and the paint of the ground each give a share of its greatest number.</summary>
[ContentRecord]
public sealed class TerrainDetailPlacementData
{
    /// <summary>How many stand in a cell where all is to their liking.</summary>
    public float maxDensity = 5;
    public NoiseData noiseData = null!;
    public Curve noiseCurve = Curve.Constant(1);

    /// <summary>By degrees.</summary>
    public Curve slopeCurve = Curve.EaseInOut(0, 1, 45, 0);

    /// <summary>These add up. On ground that none of them names, nothing grows.</summary>
    public TerrainLayerCurve[] terrainLayerCurves = [];

    public float EvaluateNoise(float noise) => noiseCurve.At(noise);
    public float EvaluateSlope(float slope) => slopeCurve.At(slope);
}

/// <summary>How well a plant likes ground with so much of a layer on it.</summary>
[ContentRecord]
public sealed class TerrainLayerCurve
{
    /// <summary>Its name.</summary>
    public string terrainLayer = "";
    public Curve animationCurve = Curve.Linear(0, 0, 1, 1);
}
