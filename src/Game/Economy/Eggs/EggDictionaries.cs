namespace PexloGames;

/// <summary>How likely each kind of dinosaur is to hatch, as a share of 1. Its order decides a roll between equals.</summary>
public sealed class DinoChanceInEggDictionary : SerializableDictionary<CharacterData, float>;

/// <summary>How likely each evolution is, as a share of 1.</summary>
public sealed class EvoLevelToProbabilityDictionary : SerializableDictionary<int, float>;

public sealed class DinoToEvoLevelProbabilitiesDictionary : SerializableDictionary<CharacterData, EvoLevelToProbabilityDictionary>;
