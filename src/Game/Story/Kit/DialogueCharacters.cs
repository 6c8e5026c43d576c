/*
 * Keeps the speakers in a dictionary that starts empty, so a lookup gives null until it is filled.
 */
namespace PexloGames;

/// <summary>The speakers of all conversations by name.</summary>
public sealed class DialogueCharacters : DataAsset
{
    public DialogueCharacterDictionary characterDictionary = [];

    public Character? GetCharacter(string name) => characterDictionary.GetValueOrDefault(name);
}

public sealed class DialogueCharacterDictionary : SerializableDictionary<string, Character>;
