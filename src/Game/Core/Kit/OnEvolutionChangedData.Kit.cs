/*
 * Derives the previous evolution as one below the new one, but not below the minimum, where both
 * are equal.
 */
namespace PexloGames;

public partial class OnEvolutionChangedData
{
    public readonly bool ReachedMaxEvolution = newEvolution == maxEvolution;
    public readonly int PreviousEvolution = Math.Clamp(newEvolution - 1, minEvolution, maxEvolution);
}
