/*
 * Works out experience, food and evolution from levels and difficulties. Experience between levels
 * comes from XPandLevelCurve, evolution from the tens of the player's level, and the food values
 * are plain products.
 */
using System.Collections.Immutable;

namespace PexloGames;

public static partial class DifficultyCurves
{
    public const float GATHER_COST_PER_DIFFICULTY = 10, FEED_COST_PER_DIFFICULTY = 4;
    public const int MIN_XP_GAINED_PER_FEED = 50;

    const int xpPerFeed = 50, foodPerDefeatedLevel = 10;

    /// <summary>
    /// Has 34 entries: 1 at indexes 0 and 1, 3 at indexes 2 to 20, and 4 at indexes 21 to 33.
    /// </summary>
    public static readonly ImmutableArray<int> BattlesReqForChest = [1, 1, .. Enumerable.Repeat(3, 19), .. Enumerable.Repeat(4, 13)];

    /// <summary>
    /// The second argument of Range is a count, not an end: index 0 holds 0, index 1 holds 5 and
    /// index 30 holds 34.
    /// </summary>
    public static readonly ImmutableArray<int> DifficultyToFinishDailyQuestsPerLevel = [0, .. Enumerable.Range(5, 30)];

    /// <summary>
    /// The curve holds running totals with level 1 at index 0: from level 2 to 4 the result is
    /// entry 3 minus entry 1. The start level must be at least 1 when it is below the finish level.
    /// </summary>
    public static int GetXpToLevelFromXtoY(int startLevel, int finishLevel) =>
        startLevel >= finishLevel ? 0 : XPandLevelCurve[finishLevel - 1] - XPandLevelCurve[startLevel - 1];

    public static int GetNumFeedsToLevelFromXtoY(int startLevel, int finishLevel)
    {
        Debug.LogWarning("Deprecated function, we don't use a fixed XP gain per feed anymore");
        // Whole-number division drops the rest: 120 XP give 2 feeds, not 3.
        return GetXpToLevelFromXtoY(startLevel, finishLevel) / xpPerFeed;
    }

    /// <summary>
    /// Division drops the last digit before the limits apply: level 29 gives 2, level 30 gives 3.
    /// </summary>
    public static int GetEvolutionLevelForPlayerLevel(int playerLevel) => Math.Clamp(playerLevel / 10, MIN_EVO_LEVEL, MAX_EVO_LEVEL);

    public static int GetEvolutionLevelForPlayerLevel() => GetEvolutionLevelForPlayerLevel(OversightModel.Instance.PlayerXpBank.PlayerLevel);

    public static float GetFeedCostForDifficulty(float difficulty) => difficulty * FEED_COST_PER_DIFFICULTY;

    public static int GetAvgFoodPerDinoDefeated(int level) => level * foodPerDefeatedLevel;
}
