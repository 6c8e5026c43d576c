namespace PexloGames;

partial class OversightModel
{
    /// <summary>Brings the popup in front of the other widgets.</summary>
    const float popupDepth = -1000;

    public Template needMoreCurrencyPopup = null!;

    /// <summary>The counters of the player's gold and gems.</summary>
    public UIParent? currencyParent;

    /// <summary>Raised when the player has spent gems in a dialog that was opened here.</summary>
    public Signal<object?, SpendEventArgs> CurrencyBoughtViaPopup { get; } = new();

    /// <summary>Offers to buy what is missing with gems: a single supply, or the rest of a list of resources.</summary>
    /// <param name="isStillPossible">False if nothing would come of it by the time he answers. Then he pays nothing.</param>
    public NeedMoreCurrencyPopup ShowNeedMoreCurrencyDialog(Action? actionToPerform, Action? actionToPerformIfClosed, Supply? supply, int cost, string bodyTerm,
        IReadOnlyList<UIParent>? parentsToShow = null, bool showCurrencyParents = false, SupplyRequirementsDictionary? resources = null, int recipeID = -1,
        Func<bool>? isStillPossible = null)
    {
        var popup = Interface.AddChild(UIFramework.Instance!.uiRoot, needMoreCurrencyPopup).Get<NeedMoreCurrencyPopup>()!;
        popup.Object.LocalPosition += new Vector3(0, 0, popupDepth);
        popup.Initialise(actionToPerform, actionToPerformIfClosed, supply, cost, bodyTerm, resources, recipeID, isStillPossible);
        if (showCurrencyParents)
        {
            if (currencyParent.Alive() is { } counters) popup.AddUIParentToShow(counters);
            else Debug.LogWarning("OversightModel is missing assigned reference for currencyParent");
        }
        foreach (var parent in parentsToShow ?? []) popup.AddUIParentToShow(parent);
        popup.Show();
        Hear(popup.GemsSpentForCurrency, (_, spent) => CurrencyBoughtViaPopup.Raise(this, spent));
        return popup;
    }
}
