namespace PexloGames;

/// <summary>How much of what: ingredients, prices, what is missing.</summary>
public sealed class SupplyRequirementsDictionary : SerializableDictionary<Supply, int>;
