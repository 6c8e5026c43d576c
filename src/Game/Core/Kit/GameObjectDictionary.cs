namespace PexloGames;

/// <summary>A dictionary with fixed types, because content names a type without type arguments.</summary>
public class GameObjectDictionary : SerializableDictionary<string, Template>;
