namespace PexloGames;

/// <summary>Ends the current conversation.</summary>
public sealed class DialogueSkip : Component
{
    [ByName]
    public void SkipDialogue()
    {
        UIFramework.Instance?.MoveOut(Object);
        DialogueManager.Instance?.StopConversationInstant();
    }

    protected override void OnStarted() => Object.Get<Button>()!.Clicks.Set(SkipDialogue);
}
