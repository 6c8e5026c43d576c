namespace PexloGames;

/// <summary>The chance of each kind of dinosaur to hatch, from 0 to 1.</summary>
public sealed class DinoChanceInEggDictionary : SerializableDictionary<CharacterData, float>;

/// <summary>The chance of each evolution, from 0 to 1.</summary>
public sealed class EvoLevelToProbabilityDictionary : SerializableDictionary<int, float>;

public sealed class DinoToEvoLevelProbabilitiesDictionary : SerializableDictionary<CharacterData, EvoLevelToProbabilityDictionary>;
