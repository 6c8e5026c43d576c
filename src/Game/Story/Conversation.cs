namespace PexloGames;

/// <summary>A conversation: at least one line, shown one after the other.</summary>
public sealed class Conversation : DataAsset
{
    public DialogueLine[] dialogueLines = [];

    /// <summary>Played once when the conversation begins.</summary>
    public AudioClip? audioClip;

    public IReadOnlyList<DialogueLine> Lines => dialogueLines;
    public AudioClip? AudioClip => audioClip;
}
