/*
 * Gives the generic dictionary a concrete type, keyed by habitat class.
 */
namespace PexloGames;

public sealed class HabitatPrefabDictionary : SerializableDictionary<HabitatClass, Template>;
