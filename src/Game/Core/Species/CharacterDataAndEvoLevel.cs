namespace PexloGames;

/// <summary>A dinosaur in an offer: its kind and evolution.</summary>
[ContentRecord]
public sealed class CharacterDataAndEvoLevel
{
    public CharacterData charData = null!;
    public int evoLevel = 1;
}
