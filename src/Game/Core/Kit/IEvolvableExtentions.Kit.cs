/*
 * Tests for equality, so it is true only exactly at the maximum evolution.
 */
namespace PexloGames;

public static partial class IEvolvableExtentions
{
    public static bool IsMaxLevel(this IEvolvable evolvable) => evolvable.CurrentEvolutionLevel == evolvable.MaxEvolutionLevel;
}
