namespace PexloGames;

/// <summary>A button that can be pressed once, until it shows again.</summary>
public sealed class OneClickAndReset : Component
{
    /// <summary>It stays off, also when it shows again.</summary>
    public bool ButtonIsDisabled { get; set; }

    [ByName] public void DisableAfterClick() => Toggle(false);

    protected override void OnEnabled()
    {
        if (!ButtonIsDisabled) Toggle(true);
    }

    void Toggle(bool on)
    {
        Object.Get<Button>()?.Enabled = on;
    }
}
