namespace PexloGames;

/// <summary>A kind of people: what all of them have, and what differs.</summary>
public sealed class CharacterAppearanceProfile : DataAsset
{
    public CharacterAppearanceSO defaultCharacterAppearanceValues = null!;
    public CharacterAppearanceRandomData? maleCharacterAppearanceRandomizerData, femaleCharacterAppearanceRandomizerData;
}
