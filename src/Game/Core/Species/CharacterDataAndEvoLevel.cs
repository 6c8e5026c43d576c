namespace PexloGames;

/// <summary>A dinosaur that an offer grants.</summary>
[ContentRecord]
public sealed class CharacterDataAndEvoLevel
{
    public CharacterData charData = null!;
    public int evoLevel = 1;
}
