namespace PexloGames;

// Tables under the names by which the game knows them.

public class GameObjectDictionary : SerializableDictionary<string, Template>;

public class ScriptableDictionary : SerializableDictionary<string, DataAsset>;

public class AnimatorDictionary : SerializableDictionary<string, AnimatorController>;

public class AssetNameToTexture : SerializableDictionary<string, Texture>;
