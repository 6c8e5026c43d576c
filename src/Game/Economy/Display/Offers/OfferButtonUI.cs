namespace PexloGames;

/// <summary>The button that opens a group of offers, with the time that is left.</summary>
public sealed class OfferButtonUI : Component
{
    public Label timeLabel = null!;
    public Button button = null!;

    public Action? OnPressed { get; set; }

    public void SetTimeRemainingLabel(string text) => timeLabel.text = text;

    protected override void OnCreated() => button.Clicks.Add(() => OnPressed?.Invoke());
}
