namespace PexloGames;

/// <summary>What belongs to each player, by the player's number: two may have the same name.</summary>
public sealed class OtherPlayersDictionary : SerializableDictionary<int, GameObjectListContainer>;
