namespace PexloGames;

/// <summary>Answers who presses a key that has no button here, and says how he gets one.</summary>
public abstract class KeyAnswer : Component
{
    /// <summary>The names of the actions in the list of keys.</summary>
    public string[] keys = [];
    public string words = "";

    /// <summary>True while these keys do nothing. The answer disappears with it.</summary>
    protected abstract bool IsWithoutButtons { get; }

    /// <summary>Asked for each press.</summary>
    protected virtual bool CanPlay => PlayerScreen.IsWorldInSight;
    protected virtual string Words => words;

    protected override void Tick()
    {
        if (Array.Exists(keys, KeyBindings.WentDown) && IsWithoutButtons && !PlayerScreen.IsTyping && CanPlay) Tell.Player(Words, () => !IsWithoutButtons);
    }
}
