namespace PexloGames;

/// <summary>One dinosaur of a <see cref="SneakQuest"/>.</summary>
[ContentRecord]
public sealed class SneakQuestDinoData
{
    public CharacterData DinoBreed = null!;
    public int EvolutionLevel = 1;
    public int dinoLevel;

    /// <summary>True if a person rides it.</summary>
    public bool MountedDino;
    public bool useSpecificCharacterAppearance;
    public CharacterAppearanceProfile? characterAppearanceProfile;
    public CharacterAppearanceSO? characterAppearanceData;
}
