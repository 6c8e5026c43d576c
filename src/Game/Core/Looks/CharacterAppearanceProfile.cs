namespace PexloGames;

/// <summary>A type of people: what they have in common, and what is chosen at random.</summary>
public sealed class CharacterAppearanceProfile : DataAsset
{
    public CharacterAppearanceSO defaultCharacterAppearanceValues = null!;
    public CharacterAppearanceRandomData? maleCharacterAppearanceRandomizerData, femaleCharacterAppearanceRandomizerData;
}
