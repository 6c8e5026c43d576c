namespace PexloGames;

/// <summary>The level of a dinosaur that gains no experience: a plain number.</summary>
public sealed partial class DefaultLeveller(int currentLevel, int maxLevel) : ILevellable
{
    public Signal<OnLevelChangedData> OnLevelChanged { get; } = new();

    public int Level { get; private set; } = currentLevel;
    public int MaxLevel { get; } = maxLevel;
    public int CurrentLevelCap { get; set; }

    public void LevelUp(int numLevels)
    {
        int previous = Level;
        Level = Math.Clamp(previous + numLevels, 0, MaxLevel);
        OnLevelChanged.Raise(new(Level, previous, MaxLevel));
    }
}
