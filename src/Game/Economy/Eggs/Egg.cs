using System.Globalization;

namespace PexloGames;

/// <summary>A type of egg: its price, its look and the dinosaurs that can hatch from it.</summary>
public sealed partial class Egg : DataAsset
{
    public const string NumEggsHatched = "NumEggsHatched";

    /// <summary>The player's first eggs, of whatever type, never give the same dinosaur twice.</summary>
    const int eggsWithoutRepeats = 5;

    /// <summary>How often <see cref="Hatch"/> looks for a dinosaur that is new to the player before it accepts a repeat.</summary>
    const int mostRolls = 1000;

    public string displayName = "";
    public int gemCost;
    public Template shopPanelPrefab = null!;

    /// <summary>The shell in pieces, for hatching.</summary>
    public Template shellPrefab = null!;
    public Material eggMaterial = null!;

    public DinoChanceInEggDictionary dinoChances = new();
    public DinoToEvoLevelProbabilitiesDictionary dinoToEvoLevelProbabilities = new();

    DinoChanceInEggDictionary dinoChancesCumulativeAscending = new();
    Dictionary<Species, DinoSpeciesHatchData> dinoSpeciesHatchChances = [];

    /// <summary>Chooses the dinosaur at random and saves that the player has had it.</summary>
    /// <param name="hasHome">Leaves out whoever would have none. Somebody must have one.</param>
    public CharacterData Hatch(out int evoLevel, Predicate<CharacterData>? hasHome = null)
    {
        if (dinoChancesCumulativeAscending.Count == 0)
            dinoChancesCumulativeAscending = CalculateCumulativeProbabilities<DinoChanceInEggDictionary, CharacterData>(dinoChances);

        string pair = Roll(out var dino, out evoLevel);
        for (int rolls = 1; RepeatsNothing && Preferences.Protected.Has(pair) && rolls < mostRolls; rolls++)
            pair = Roll(out dino, out evoLevel);

        Preferences.Protected.SetInt(NumEggsHatched, Preferences.Protected.GetInt(NumEggsHatched) + 1);
        Preferences.Protected.SetBool(pair, true);
        return dino;

        string Roll(out CharacterData dino, out int evolution)
        {
            string pair = GetDinoSpeciesAndEvo(out dino, out evolution);
            for (int rolls = 1; hasHome?.Invoke(dino) == false && rolls < mostRolls; rolls++) pair = GetDinoSpeciesAndEvo(out dino, out evolution);
            return pair;
        }
    }

    /// <summary>
    /// What may hatch now, with its chances, which add up to 1. Whoever has no home is left out, and so is what one of the player's first eggs would
    /// repeat.
    /// </summary>
    public IReadOnlyDictionary<(CharacterData Dino, int Evolution), float> ChancesNow(Predicate<CharacterData>? hasHome = null)
    {
        var chances = dinoChances.Keys.Where(dino => hasHome?.Invoke(dino) != false)
            .SelectMany(dino => GetPossibleEvolutionsForDino(dino).Select(evolution => (Dino: dino, Evolution: evolution)))
            .ToDictionary(static one => one, one => GetCombinedProbabilityOfDinoHatch(one.Dino, one.Evolution))
            .Where(static one => one.Value > 0).ToDictionary();
        var unseen = RepeatsNothing ? chances.Where(static one => !Preferences.Protected.Has(KeyOf(one.Key.Dino, one.Key.Evolution))).ToDictionary() : [];
        if (unseen.Count > 0) chances = unseen;
        float sum = chances.Values.Sum();
        return chances.ToDictionary(static one => one.Key, one => one.Value / sum);
    }

    /// <summary>The chance that a dinosaur of this kind and evolution hatches, as long as nothing is left out.</summary>
    public float GetCombinedProbabilityOfDinoHatch(CharacterData species, int evoLevel)
    {
        if (!dinoChances.TryGetValue(species, out float chance)) return 0;
        if (EvolutionsOf(species) is { } evolutions) return chance * evolutions.GetValueOrDefault(evoLevel);

        Debug.LogError("Dino existed in per-species hatch probability dict but not the species-to-evo level dict");
        return 0;
    }

    /// <summary>The chances added up for each species, in the order of the egg's list.</summary>
    public IReadOnlyDictionary<Species, DinoSpeciesHatchData> GetDinoSpeciesHatchData()
    {
        if (dinoSpeciesHatchChances.Count > 0) return dinoSpeciesHatchChances;

        foreach (var (dino, chance) in dinoChances)
        {
            if (dinoSpeciesHatchChances.TryGetValue(dino.species, out var known)) known.AddChance(dino, chance);
            else dinoSpeciesHatchChances.Add(dino.species, new(this, dino.species, dino, chance));
        }
        return dinoSpeciesHatchChances;
    }

    public List<int> GetPossibleEvolutionsForDino(CharacterData dino) =>
        [.. EvolutionsOf(dino)?.Where(entry => entry.Value > 0).Select(entry => entry.Key) ?? []];

    protected override void OnLoaded()
    {
        dinoChancesCumulativeAscending = new();
        dinoSpeciesHatchChances = [];
    }

    /// <summary>Chooses kind and evolution at random, and returns the save key for having had this pair.</summary>
    string GetDinoSpeciesAndEvo(out CharacterData dinoToHatch, out int evoLevelChoice)
    {
        dinoToHatch = MakeChoiceFromCumulativeProbabilitiesDict(Chance.Value, dinoChancesCumulativeAscending);
        evoLevelChoice = EvolutionsOf(dinoToHatch) is { Count: > 0 } evolutions
            ? MakeChoiceFromCumulativeProbabilitiesDict(Chance.Value, CalculateCumulativeProbabilities<EvoLevelToProbabilityDictionary, int>(evolutions))
            : DifficultyCurves.MIN_EVO_LEVEL;
        return KeyOf(dinoToHatch, evoLevelChoice);
    }

    EvoLevelToProbabilityDictionary? EvolutionsOf(CharacterData dino) => ForAll ?? dinoToEvoLevelProbabilities.GetValueOrDefault(dino);

    partial EvoLevelToProbabilityDictionary? ForAll { get; }

    static bool RepeatsNothing => Preferences.Protected.GetInt(NumEggsHatched) < eggsWithoutRepeats;

    static string KeyOf(CharacterData dino, int evolution) => dino.AssetName + evolution.ToString(CultureInfo.InvariantCulture);

    /// <summary>Adds to each chance all chances before it, from the smallest on. The sum need not be 1.</summary>
    internal static TTable CalculateCumulativeProbabilities<TTable, TKey>(TTable originalDict) where TTable : SerializableDictionary<TKey, float>,
        new() where TKey : notnull
    {
        var cumulative = new TTable();
        float sum = 0;
        foreach (var (key, chance) in originalDict.OrderBy(entry => entry.Value)) cumulative.Add(key, sum += chance);
        return cumulative;
    }

    internal static TKey MakeChoiceFromCumulativeProbabilitiesDict<TKey>(float normalizedRoll, SerializableDictionary<TKey, float> orderedProbabilitesDict)
        where TKey : notnull
    {
        foreach (var (key, cumulative) in orderedProbabilitesDict)
            if (normalizedRoll <= cumulative) return key;

        Debug.LogError("Something went wrong, could not make a valid choice. Returning a random choice");
        return orderedProbabilitesDict.GetAt(Chance.Range(0, orderedProbabilitesDict.Count)).Key;
    }
}
