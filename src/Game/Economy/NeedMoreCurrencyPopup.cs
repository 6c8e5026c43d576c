namespace PexloGames;

/// <summary>Offers to pay with gems for what the player lacks.</summary>
[Unfinished("nothing can be paid")]
public sealed class NeedMoreCurrencyPopup : PopupWindow
{
    public event EventHandler<SpendEventArgs>? GemsSpentForCurrency { add { } remove { } }

    public void Initialise(Action? actionToPerform, Action? actionToPerformIfClosed, Supply? supply, int cost, string bodyTerm, SupplyRequirementsDictionary? resources, int recipeID) { }
}
