namespace PexloGames;

/// <summary>Creates dinosaurs at its place.</summary>
public interface IDinoSpawner
{
    Dino SpawnDino(CharacterData dinoBreed, int evolutionLevel, int dinoLevel);
    Dino SpawnDino(CharacterData dinoBreed, int evolutionLevel, float dinoStrength);
}
