namespace PexloGames;

public sealed class ConversationArgs(Conversation convo) : EventArgs
{
    public Conversation Convo => convo;
}
