/*
 * Shows the two amounts of an exchange and passes clicks on as ExchangeButtonPressed. It exchanges
 * nothing itself: SupplyExchangeUIHandler writes the labels and acts on the signal.
 */
namespace PexloGames;

/// <summary>A button for one exchange, which shows both amounts.</summary>
public sealed class SupplyExchangeUI : Component
{
    public Label recievedSupplyLabel = null!, givenSupplyLabel = null!;
    public Button exchangeButton = null!;

    public Signal ExchangeButtonPressed { get; } = new();

    public void SetGivenSupplyLabel(int amount) => givenSupplyLabel.text = Terms.Number(amount);
    public void SetRecievedSupplyLabel(int amount) => recievedSupplyLabel.text = Terms.Number(amount);

    protected override void OnCreated() => exchangeButton.Clicks.Add(() => ExchangeButtonPressed.Raise());
}
