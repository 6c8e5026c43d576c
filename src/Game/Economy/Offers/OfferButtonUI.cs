namespace PexloGames;

/// <summary>Leads to a group of offers, and shows how long there will be one.</summary>
public sealed class OfferButtonUI : Component
{
    public Label timeLabel = null!;
    public Button button = null!;

    public Action? OnPressed { get; set; }

    public void SetTimeRemainingLabel(string text) => timeLabel.text = text;

    protected override void OnCreated() => button.Clicks.Add(() => OnPressed?.Invoke());
}
