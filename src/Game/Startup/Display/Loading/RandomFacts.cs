using System.Collections.Immutable;

namespace PexloGames;

/// <summary>Facts about dinosaurs and hints for the loading screen.</summary>
public static class RandomFacts
{
    /// <summary>What they say stands in content/texts. Their names tell nothing about it.</summary>
    static readonly ImmutableArray<string> randomFacts =
        ["RandomFact_AlphaWolves", "RandomFact_BetaWolves", "RandomFact_OmegaWolves", "RandomFact_HunterWolves", "RandomFact_PersonalityChance"];

    /// <summary>A random fact, as a term to be translated.</summary>
    public static string Any => randomFacts[Chance.Range(0, randomFacts.Length)];
}
