namespace PexloGames;

/// <summary>Puts dinosaurs where it stands.</summary>
public interface IDinoSpawner
{
    Dino SpawnDino(CharacterData dinoBreed, int evolutionLevel, int dinoLevel);
    Dino SpawnDino(CharacterData dinoBreed, int evolutionLevel, float dinoStrength);
}
