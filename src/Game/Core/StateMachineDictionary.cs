/*
 * Closes the generic dictionary over int keys and State values.
 */
namespace PexloGames;

public class StateMachineDictionary : SerializableDictionary<int, State>;
