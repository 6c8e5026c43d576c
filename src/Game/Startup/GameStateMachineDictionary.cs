/*
 * Maps state names to states; GameStateMachine copies the pairs by number.
 */
namespace PexloGames;

public sealed class GameStateMachineDictionary : SerializableDictionary<GameStateName, State>;
