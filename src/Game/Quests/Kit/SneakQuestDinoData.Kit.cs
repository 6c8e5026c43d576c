namespace PexloGames;

public partial class SneakQuestDinoData
{
    /// <summary>True if a person rides it.</summary>
    public bool MountedDino;
    public bool useSpecificCharacterAppearance;
    public CharacterAppearanceProfile? characterAppearanceProfile;
    public CharacterAppearanceSO? characterAppearanceData;
}
