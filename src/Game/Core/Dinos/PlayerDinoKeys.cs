namespace PexloGames;

/// <summary>The keys of a saved dinosaur, kept because it saves itself with every blow.</summary>
sealed class PlayerDinoKeys(int entityID, string prefix)
{
    public readonly int EntityID = entityID;
    public readonly string CharacterID = prefix + "_characterID";
    public readonly string CurrentHealth = prefix + "_currentHealth";
    public readonly string TotalHealth = prefix + "_CurrentTotalHealth";
    public readonly string EvolutionLevel = prefix + "_CurrentEvoLevel";
    public readonly string XP = prefix + "_XP";
    public readonly string Level = prefix + "_Level";
    /// <summary>All experience there is, in spite of its name.</summary>
    public readonly string CurrentLevelXP = prefix + "_CurrentLevelExp";
    public readonly string IsSaddled = prefix + "IsSaddled";
    public readonly string EvolutionPercent = prefix + "_EvolutionPercent";
}
