/*
 * Gives the serializable dictionary from text to Supply a type of its own.
 */
namespace PexloGames;

public sealed class StringToSupplyDictionary : SerializableDictionary<string, Supply>;
