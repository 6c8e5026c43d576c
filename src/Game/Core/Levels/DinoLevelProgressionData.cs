namespace PexloGames;

/// <summary>How much food a defeated dinosaur gives, by its level.</summary>
public sealed partial class DinoLevelProgressionData : DataAsset
{
    const string path = "DinoLevelProgressionData";

    public List<int> BaseFoodPerDinoKilledByLevel = [];

    public static DinoLevelProgressionData Instance => Assets.Load<DinoLevelProgressionData>(path)!;
}
