namespace PexloGames;

/// <summary>One dinosaur of a <see cref="SneakQuest"/>.</summary>
[ContentRecord]
public sealed partial class SneakQuestDinoData
{
    public CharacterData DinoBreed = null!;
    public int EvolutionLevel = 1;
    public int dinoLevel;
}
