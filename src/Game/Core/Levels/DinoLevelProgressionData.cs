namespace PexloGames;

/// <summary>How much food a defeated dinosaur gives, by its level.</summary>
public sealed class DinoLevelProgressionData : DataAsset
{
    const string path = "DinoLevelProgressionData";

    public int maxLevel = DifficultyCurves.MAX_DINO_LEVEL;
    public string DinoXpAndLevelCurveKey = "DinoXPandLevelCurve";
    public string BaseFoodPerDinoKilledKey = "Base food per dino killed";
    public List<int> DinoXPandLevelCurve = [];
    public List<int> BaseFoodPerDinoKilledByLevel = [];

    public static DinoLevelProgressionData Instance => Assets.Load<DinoLevelProgressionData>(path)!;
}
