using System.Globalization;

namespace PexloGames;

/// <summary>A button for one exchange, which shows both amounts.</summary>
public sealed class SupplyExchangeUI : Component
{
    public Label recievedSupplyLabel = null!, givenSupplyLabel = null!;
    public Button exchangeButton = null!;

    public Signal ExchangeButtonPressed { get; } = new();

    public void SetGivenSupplyLabel(int amount) => givenSupplyLabel.text = amount.ToString(CultureInfo.InvariantCulture);
    public void SetRecievedSupplyLabel(int amount) => recievedSupplyLabel.text = amount.ToString(CultureInfo.InvariantCulture);

    protected override void OnCreated() => exchangeButton.Clicks.Add(() => ExchangeButtonPressed.Raise());
}
