namespace PexloGames;

/// <summary>What is said at one point of the story, line by line. There is at least one.</summary>
public sealed class Conversation : DataAsset
{
    public DialogueLine[] dialogueLines = [];

    /// <summary>Heard once, when it begins.</summary>
    public AudioClip? audioClip;

    public IReadOnlyList<DialogueLine> Lines => dialogueLines;
    public AudioClip? AudioClip => audioClip;
}
