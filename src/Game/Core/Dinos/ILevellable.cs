/*
 * Lets a dinosaur and the leveller inside it be used alike: DinoBlueprint forwards to its leveller
 * and raises its level changes again.
 */
namespace PexloGames;

public interface ILevellable
{
    Signal<OnLevelChangedData> OnLevelChanged { get; }

    int Level { get; }
    int MaxLevel { get; }
    int CurrentLevelCap { get; set; }

    void LevelUp(int numLevels);
}

public sealed partial class OnLevelChangedData(int newLevel, int previousLevel, int maxLevel)
{
    /// <summary>
    /// Both are equal when FakeLevelChange only refreshes displays.
    /// </summary>
    public readonly int newLevel = newLevel, previousLevel = previousLevel;
}
