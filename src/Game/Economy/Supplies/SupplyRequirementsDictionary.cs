namespace PexloGames;

/// <summary>An amount for each supply, such as ingredients or a price.</summary>
public sealed class SupplyRequirementsDictionary : SerializableDictionary<Supply, int>;
