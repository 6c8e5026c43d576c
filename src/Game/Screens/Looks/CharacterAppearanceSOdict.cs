namespace PexloGames;

/// <summary>The looks of people, and how they move, by name.</summary>
public sealed class CharacterAppearanceSOdict : DataAsset
{
    /// <summary>A look or a kind of people.</summary>
    public ScriptableDictionary characterScriptables = [];
    public AnimatorDictionary AnimatorControllers = [];

    public DataAsset this[string name] => characterScriptables[name];
}
