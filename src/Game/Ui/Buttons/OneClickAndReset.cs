namespace PexloGames;

/// <summary>A button that can be pressed once, until it shows again.</summary>
[Unfinished("it can be pressed again and again")]
public sealed class OneClickAndReset : Component
{
    /// <summary>It stays off, also when it shows again.</summary>
    public bool ButtonIsDisabled { get; set; }

    [ByName] public void DisableAfterClick() { }
}
