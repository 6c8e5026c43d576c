/*
 * Holds the three numbers that DinoBlueprint.Deserialize reads from a message, in the order in
 * which it reads them.
 */
namespace PexloGames;

public readonly record struct BlueprintData(int Level, int ID, int EvolutionLevel);
