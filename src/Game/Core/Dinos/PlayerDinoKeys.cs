namespace PexloGames;

/// <summary>The save keys of one dinosaur, built only once because it saves itself with every blow.</summary>
sealed class PlayerDinoKeys(int entityID, string prefix)
{
    public readonly int EntityID = entityID;
    public readonly string CharacterID = prefix + "_characterID";
    public readonly string CurrentHealth = prefix + "_currentHealth";
    public readonly string TotalHealth = prefix + "_CurrentTotalHealth";
    public readonly string EvolutionLevel = prefix + "_CurrentEvoLevel";
    public readonly string XP = prefix + "_XP";
    public readonly string Level = prefix + "_Level";
    /// <summary>Despite its name this key holds the whole experience, not that of the current level.</summary>
    public readonly string CurrentLevelXP = prefix + "_CurrentLevelExp";
    public readonly string IsSaddled = prefix + "IsSaddled";
    public readonly string EvolutionPercent = prefix + "_EvolutionPercent";
}
