namespace PexloGames;

// Dictionaries with fixed types, because content names a type without type arguments.

[SceneKit]
public class GameObjectDictionary : SerializableDictionary<string, Template>;

public class ScriptableDictionary : SerializableDictionary<string, DataAsset>;

public class AnimatorDictionary : SerializableDictionary<string, AnimatorController>;

public class AssetNameToTexture : SerializableDictionary<string, Texture>;
