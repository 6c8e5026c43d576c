namespace PexloGames;

public interface IEvolvable
{
    Signal<OnEvolutionChangedData> OnEvolutionChanged { get; }

    int CurrentEvolutionLevel { get; }
    int MaxEvolutionLevel { get; }
    int MinEvolutionLevel { get; }

    /// <summary>Progress to the next evolution in percent.</summary>
    int EvolutionPercent { get; }

    /// <summary>The highest level that a dinosaur can reach in the given evolution.</summary>
    int EvolutionLevelCap(int evoLevel);

    bool Evolve(int numEvolutions);
}

public sealed partial class OnEvolutionChangedData(int newEvolution, int maxEvolution, int minEvolution)
{
    public readonly int NewEvolution = newEvolution;
}

public static partial class IEvolvableExtentions
{
    public static bool CanEvolve(this IEvolvable evolvable) => evolvable.CurrentEvolutionLevel < evolvable.MaxEvolutionLevel;
}
