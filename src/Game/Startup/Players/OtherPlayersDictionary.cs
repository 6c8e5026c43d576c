namespace PexloGames;

/// <summary>The objects of each other player. The key is his number, because two players may have the same name.</summary>
public sealed class OtherPlayersDictionary : SerializableDictionary<int, GameObjectListContainer>;
