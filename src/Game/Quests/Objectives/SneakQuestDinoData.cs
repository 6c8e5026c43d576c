namespace PexloGames;

/// <summary>One dinosaur to sneak past.</summary>
[ContentRecord]
public sealed class SneakQuestDinoData
{
    public CharacterData DinoBreed = null!;
    public int EvolutionLevel = 1;
    public int dinoLevel;

    /// <summary>Somebody rides it.</summary>
    public bool MountedDino;
    public bool useSpecificCharacterAppearance;
    public CharacterAppearanceProfile? characterAppearanceProfile;
    public CharacterAppearanceSO? characterAppearanceData;
}
