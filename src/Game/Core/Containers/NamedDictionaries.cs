/*
 * Fixes the ordered table to string keys, with data assets, animator controllers or textures as
 * values.
 */
namespace PexloGames;

public class ScriptableDictionary : SerializableDictionary<string, DataAsset>;

public class AnimatorDictionary : SerializableDictionary<string, AnimatorController>;

public class AssetNameToTexture : SerializableDictionary<string, Texture>;
