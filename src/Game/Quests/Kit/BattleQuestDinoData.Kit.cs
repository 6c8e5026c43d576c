namespace PexloGames;

public partial class BattleQuestDinoData
{
    /// <summary>True if the rider has this look instead of a random one.</summary>
    public bool useSpecificCharacterAppearance;
    public CharacterAppearanceSO? characterAppearanceData;

    public partial CharacterAppearanceSO? OnlyLook => useSpecificCharacterAppearance ? characterAppearanceData : null;
}
