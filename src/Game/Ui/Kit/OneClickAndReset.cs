namespace PexloGames;

/// <summary>A button that works only once after it has appeared.</summary>
public sealed class OneClickAndReset : Component
{
    /// <summary>True if the button stays disabled when it appears again.</summary>
    public bool ButtonIsDisabled { get; set; }

    [ByName] public void DisableAfterClick() => Toggle(false);

    protected override void OnEnabled() => Toggle(!ButtonIsDisabled);

    void Toggle(bool on) => Object.Get<Button>()?.Enabled = on;
}
