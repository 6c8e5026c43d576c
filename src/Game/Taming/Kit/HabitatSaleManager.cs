namespace PexloGames;

/// <summary>Opens and closes the popup about selling a habitat. The sale itself belongs to whoever listens to its confirm button.</summary>
public sealed class HabitatSaleManager : Component
{
    public PopupWindow saleStablePopUp = null!;
    public Button noButton = null!;

    [ByName] public void ShowStableSalePopUp() => saleStablePopUp.Show();
    [ByName] public void Exit() => saleStablePopUp.Hide();

    protected override void OnStarted() => noButton.Clicks.Set(Exit);
}
