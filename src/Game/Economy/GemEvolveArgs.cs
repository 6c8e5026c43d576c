namespace PexloGames;

/// <summary>An evolution that was paid with gems.</summary>
public readonly record struct GemEvolveArgs(PlayerDino dinoToEvolve, int currentEvolutionLevel, int gemCost);
