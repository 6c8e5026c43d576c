namespace PexloGames;

/// <summary>Looks and animators of people by name.</summary>
public sealed class CharacterAppearanceSOdict : DataAsset
{
    /// <summary>The values are single looks or types of people.</summary>
    public ScriptableDictionary characterScriptables = [];
    public AnimatorDictionary AnimatorControllers = [];

    public DataAsset this[string name] => characterScriptables[name];
}
