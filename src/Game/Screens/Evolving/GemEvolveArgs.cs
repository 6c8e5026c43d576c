namespace PexloGames;

/// <summary>A dinosaur evolved because the player paid gems for what was missing.</summary>
public readonly record struct GemEvolveArgs(PlayerDino dinoToEvolve, int currentEvolutionLevel, int gemCost);
