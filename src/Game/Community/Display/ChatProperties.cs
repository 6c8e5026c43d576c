using System.Text.RegularExpressions;

namespace PexloGames;

/// <summary>The colours and sounds of the chat.</summary>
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

    /// <summary>Highlights the names. Markup in the players' own text is escaped.</summary>
    string Written(Chat.Message msg, Colour textColour)
    {
        string text = Coloured(Markup.Escape(msg.Text), msg.Names);
        return textColour == Colour.White ? text : $"[{HexOf(textColour)}]{text}[-]";
    }

    /// <summary>Replaces all names in one pass, because a name could look like the markup around another one.</summary>
    string Coloured(string text, string[] names)
    {
        string[] patterns = [.. names.Where(name => name != "").OrderByDescending(name => name.Length).Select(name => Regex.Escape(Markup.Escape(name)))];
        return patterns.Length == 0 ? text : Regex.Replace(text, string.Join('|', patterns), name => $"[{HexOf(nameColor)}]{name}[-]");
    }

    static string HexOf(Colour colour)
    {
        Rgba bytes = colour;
        return $"{bytes.R:X2}{bytes.G:X2}{bytes.B:X2}";
    }
}
