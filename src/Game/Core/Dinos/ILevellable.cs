namespace PexloGames;

public interface ILevellable
{
    Signal<OnLevelChangedData> OnLevelChanged { get; }

    int Level { get; }
    int MaxLevel { get; }
    int CurrentLevelCap { get; set; }

    void LevelUp(int numLevels);
}

public sealed class OnLevelChangedData(int newLevel, int previousLevel, int maxLevel)
{
    public readonly int newLevel = newLevel, previousLevel = previousLevel;
    public readonly bool reachedMaxLevel = newLevel == maxLevel;
}
