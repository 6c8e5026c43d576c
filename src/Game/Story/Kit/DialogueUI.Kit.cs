namespace PexloGames;

public partial class DialogueUI
{
    /// <summary>True if a complete line continues by itself after a while.</summary>
    public bool autoSkipDialogueLines;

    float internalTimer;

    private partial bool GoesOnByItself(DialogueDisplayer side)
    {
        internalTimer = side.DisplayFinished ? internalTimer + Time.Delta : 0;
        return autoSkipDialogueLines && internalTimer >= side.autoSkipTime;
    }
}
