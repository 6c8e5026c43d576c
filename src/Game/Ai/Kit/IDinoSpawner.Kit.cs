/*
 * Lets callers spawn by strength, which CustomPatrolSection converts to a level.
 */
namespace PexloGames;

public partial interface IDinoSpawner
{
    Dino SpawnDino(CharacterData dinoBreed, int evolutionLevel, float dinoStrength);
}
