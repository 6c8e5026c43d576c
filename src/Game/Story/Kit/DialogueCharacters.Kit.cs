/*
 * Looks up a speaker by name; an unknown name gives null.
 */
namespace PexloGames;

public partial class DialogueCharacters
{
    public Character? GetCharacter(string name) => characterDictionary.GetValueOrDefault(name);
}
