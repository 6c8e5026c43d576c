namespace PexloGames;

/// <summary>
/// Ends the current conversation. The button comes a moment later than the speaker, because where it lies the player may still be
/// reaching for the cross of a page that has just closed.
/// </summary>
public sealed class DialogueSkip : Component
{
    const float secondsToCome = 2, secondsToFadeIn = 0.25f;

    /// <summary>The key has no place on the screen, so it counts earlier, but not if it was still meant for what was there before.</summary>
    readonly Deliberate skip = new(pause: 0.5, atMost: 0.6);

    [ByName]
    public void SkipDialogue()
    {
        if (KeyBindings.WentDown("Leave") ? !skip.Takes() : skip.Age < secondsToCome) return;

        UIFramework.Instance?.MoveOut(Object);
        DialogueManager.Instance?.StopConversationInstant();
    }

    protected override void OnStarted() => Object.Get<Button>()!.Clicks.Set(SkipDialogue);

    protected override void OnEnabled()
    {
        skip.Begin();
        Tick();
    }

    protected override void Tick() => Object.Get<Widget>()!.alpha = Numbers.Share(secondsToCome - secondsToFadeIn, secondsToCome, (float)skip.Age);
}
