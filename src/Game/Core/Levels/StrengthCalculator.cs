namespace PexloGames;

/// <summary>Turns the strength that areas and quests ask for in a wild dinosaur into a level.</summary>
public static partial class StrengthCalculator
{
    public const float strongestToWeakestStrengthRatio = 3, maxStrength = DifficultyCurves.MAX_DINO_LEVEL * strongestToWeakestStrengthRatio;
    public const int MIN_DINO_STRENGTH = 1, MAX_DINO_STRENGTH = (int)maxStrength;

    public static int ClampDinoLevelToBounds(int dinoLevel)
    {
        if (dinoLevel is >= DifficultyCurves.MIN_DINO_LEVEL and <= DifficultyCurves.MAX_DINO_LEVEL) return dinoLevel;

        Debug.LogWarning($"WARNING: Had to clamp dino level. Dino level was {dinoLevel}");
        return Math.Clamp(dinoLevel, DifficultyCurves.MIN_DINO_LEVEL, DifficultyCurves.MAX_DINO_LEVEL);
    }

    /// <summary>The level depends on the strength alone, not on the species.</summary>
    public static int CalculateLevelFromStrength(float strength, float strengthIndex)
    {
        if (strength is < MIN_DINO_STRENGTH or > MAX_DINO_STRENGTH)
        {
            Debug.LogError($"WARNING: Tried to calculate level for dino with invalid strength value. Strength: {strength}");
            strength = Math.Clamp(strength, MIN_DINO_STRENGTH, MAX_DINO_STRENGTH);
        }
        return ClampDinoLevelToBounds((int)MathF.Ceiling(strength / strongestToWeakestStrengthRatio));
    }
}
