/*
 * Lets other code read a character's sprite name and default conversation.
 */
namespace PexloGames;

public partial class Character
{
    public string SpriteName => spriteName;
    public Conversation? DefaultConversation => defaultConversation;
}
