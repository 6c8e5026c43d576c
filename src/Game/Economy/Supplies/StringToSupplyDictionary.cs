/*
 * Gives the string-to-Supply dictionary a non-generic type of its own.
 */
namespace PexloGames;

[SceneKit]
public sealed class StringToSupplyDictionary : SerializableDictionary<string, Supply>;
