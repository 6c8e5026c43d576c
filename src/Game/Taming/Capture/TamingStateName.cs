/*
 * Names the steps of taming; the state machine uses their numbers as state indexes.
 */
namespace PexloGames;

public enum TamingStateName { Chase, Capture, Success, Fail }

public sealed class TamingStateMachineDictionary : SerializableDictionary<TamingStateName, State>;
