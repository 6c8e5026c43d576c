namespace PexloGames;

/// <summary>Answers who looks from above and presses a key that has a button only in the view from behind.</summary>
public sealed class FromAboveAnswer : Component
{
    /// <summary>The names of the actions in the list of keys.</summary>
    public string[] keys = [];
    public string words = "";

    protected override void Tick()
    {
        if (PlayerScreen.IsShowingView(ViewNames.Main) && PlayerScreen.IsWorldInSight && Array.Exists(keys, KeyBindings.WentDown)
            && !PlayerScreen.IsTyping) Tell.Player(words, static () => !PlayerScreen.IsShowingView(ViewNames.Main));
    }
}
