namespace PexloGames;

/// <summary>The speakers of all conversations by name.</summary>
public sealed partial class DialogueCharacters : DataAsset
{
    public DialogueCharacterDictionary characterDictionary = [];
}

public sealed class DialogueCharacterDictionary : SerializableDictionary<string, Character>;
