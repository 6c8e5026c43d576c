namespace PexloGames;

/// <summary>One line of a conversation.</summary>
public sealed partial class DialogueLine : DataAsset
{
    public Character speaker = null!;

    /// <summary>A term to translate, or the text itself.</summary>
    public string text = "";

    /// <summary>Seconds until the next line if the player need not click. 0 means a long line.</summary>
    public float autoSkipTime = 1;

    /// <summary>The face that goes with the words. If none is written, whoever exclaims is glad.</summary>
    public Mood mood;

    /// <summary>True if this line tells what is to be done, and not the last one of the talk.</summary>
    public bool reminds;

    public Character Speaker => speaker;
    public string Text => text;
    public float AutoSkipTime => autoSkipTime;
    public bool IsExclaimed => text.Contains('!');
    public Mood Mood => mood == Mood.Own && IsExclaimed ? Mood.Glad : mood;
}
