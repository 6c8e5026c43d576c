namespace PexloGames;

/// <summary>Creates dinosaurs at its place.</summary>
public partial interface IDinoSpawner
{
    Dino SpawnDino(CharacterData dinoBreed, int evolutionLevel, int dinoLevel);
}
