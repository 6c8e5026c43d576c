/*
 * Derives strength from level and strength index; index 7 gives three times the strength of index
 * 0.
 */
namespace PexloGames;

public static partial class StrengthCalculator
{
    public const int maxStrengthIndex = 7;

    /// <summary>
    /// Index 7 at level 10 gives 10 + 2 * 10 = 30.
    /// </summary>
    public static float CalculateStrength(float strengthIndex, int level) => level + CalculateAdditionalStrengthPerLevelByIndex(strengthIndex) * level;

    public static float CalculateAdditionalStrengthPerLevelByIndex(float strengthIndex) =>
        strengthIndex / maxStrengthIndex * (strongestToWeakestStrengthRatio - 1);

    public static float GetStrengthRatioForStrengthIndex(float strengthIndex) => strengthIndex / maxStrengthIndex + 1;
}
