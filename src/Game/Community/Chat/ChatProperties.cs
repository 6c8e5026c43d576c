namespace PexloGames;

/// <summary>How lines of the chat look and sound, wherever they show.</summary>
public sealed class ChatProperties : DataAsset
{
    public AudioClip? chatNotificationSound;
    public Colour playerChatTextColour = Colour.White, playerJoinedTextColour = Colour.White;
    public Colour nameColor = new(0, 1, 1);

    public string CreateFormattedMessage(Chat.Message msg) => msg.Type switch
    {
        Chat.MessageType.NORMAL => Written(msg, playerChatTextColour),
        Chat.MessageType.JOINED or Chat.MessageType.KILLED => Written(msg, playerJoinedTextColour),
        _ => msg.Text,
    };

    /// <summary>The names stand out from the rest. Colours that players write themselves are words like all others.</summary>
    string Written(Chat.Message msg, Colour textColour)
    {
        string text = Coloured(Markup.Escape(msg.Text), msg.Player.Name);
        if (msg.Player2 is { } other && other.Name != msg.Player.Name) text = Coloured(text, other.Name);
        return textColour == Colour.White ? text : $"[{HexOf(textColour)}]{text}[-]";
    }

    string Coloured(string text, string name) => name == "" ? text : text.Replace(Markup.Escape(name), $"[{HexOf(nameColor)}]{Markup.Escape(name)}[-]");

    static string HexOf(Colour colour)
    {
        Rgba bytes = colour;
        return $"{bytes.R:X2}{bytes.G:X2}{bytes.B:X2}";
    }
}
