namespace PexloGames;

/// <summary>How well the game draws, as the player wants it or the machine can.</summary>
[Unfinished("the land does not follow the level, and the first start does not look at the machine")]
public static class GraphicsManager
{
    const string levelKey = "GraphicsQuality";

    public static void ChangeQualityLevel(int qualityLevel)
    {
        if (Quality.Level != qualityLevel) Quality.Level = qualityLevel;
        Preferences.Plain.SetInt(levelKey, qualityLevel);
        Preferences.Plain.Save();
    }
}
