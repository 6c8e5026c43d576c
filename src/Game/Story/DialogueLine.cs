namespace PexloGames;

/// <summary>What somebody says before the player taps.</summary>
public sealed class DialogueLine : DataAsset
{
    public Character speaker = null!;

    /// <summary>A term, or the words themselves.</summary>
    public string text = "";

    /// <summary>How many seconds it stays where nobody has to tap. 0 is for a long line.</summary>
    public float autoSkipTime = 1;

    public Character Speaker => speaker;
    public string Text => text;
    public float AutoSkipTime => autoSkipTime;

    public void SetLine(Character speaker, string line) => (this.speaker, text) = (speaker, line);
}
