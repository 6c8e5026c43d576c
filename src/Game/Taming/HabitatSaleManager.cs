namespace PexloGames;

/// <summary>Opens and closes a popup about the sale of a habitat. The selling is up to whoever listens to its yes.</summary>
public sealed class HabitatSaleManager : Component
{
    public PopupWindow saleStablePopUp = null!;
    public Button noButton = null!;

    [ByName] public void ShowStableSalePopUp() => saleStablePopUp.Show();
    [ByName] public void Exit() => saleStablePopUp.Hide();

    protected override void OnStarted() => noButton.Clicks.Set(Exit);
}
