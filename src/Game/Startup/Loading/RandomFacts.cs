using System.Collections.Immutable;

namespace PexloGames;

/// <summary>What players read while they wait.</summary>
public static class RandomFacts
{
    static readonly ImmutableArray<string> randomFacts =
        ["RandomFact_AlphaWolves", "RandomFact_BetaWolves", "RandomFact_OmegaWolves", "RandomFact_HunterWolves", "RandomFact_PersonalityChance"];

    /// <summary>One of them, as a term to be translated.</summary>
    public static string Any => randomFacts[Chance.Range(0, randomFacts.Length)];
}
