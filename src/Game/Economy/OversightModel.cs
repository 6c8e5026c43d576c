namespace PexloGames;

/// <summary>Pays the player, keeps his rank, and offers gems for what he lacks.</summary>
[Order(Created = -900)]
public sealed class OversightModel : Component
{
    /// <summary>In front of the other widgets.</summary>
    const float popupDepth = -1000;

    static readonly PerGame<OversightModel?> instance = new(() => null);

    public Template needMoreCurrencyPopup = null!;
    /// <summary>The counters of what the player has.</summary>
    public UIParent? currencyParent;

    /// <summary>Gems were spent in a dialog that this opened.</summary>
    public event EventHandler<SpendEventArgs>? CurrencyBoughtViaPopup;

    public static OversightModel Instance => instance.Value.Alive()!;

    public PlayerXpBank PlayerXpBank { get; private set; } = null!;
    public ProgressQuestController StoryQuestController => field = field.Alive() ?? Object.Get<ProgressQuestController>()!;

    /// <summary>Whether the story has come to that group of quests.</summary>
    public bool PlayerIsBeyondQuest(int rank, int index) =>
        PlayerXpBank.PlayerLevel > rank || PlayerXpBank.PlayerLevel == rank && StoryQuestController.CurrentLevelQuestIndex >= index;

    public void GiveReward(int goldToAdd, int gemsToAdd, int globalXpToAdd)
    {
        SupplyContainer.Instance.Gold.AddSupply(goldToAdd, true);
        SupplyContainer.Instance.Gems.AddSupply(gemsToAdd, true);
        if (globalXpToAdd > 0) PlayerXpBank.AddPlayerXP(globalXpToAdd);
    }

    /// <summary>The gold and gems that every new rank pays.</summary>
    public static SupplyAndQuantity[] RewardsFor(int rank) =>
    [
        new() { supply = SupplyContainer.Instance.Gold, quantity = DifficultyCurves.PlayerLevelGoldRewards[rank - 1] },
        new() { supply = SupplyContainer.Instance.Gems, quantity = DifficultyCurves.PlayerLevelGemRewards[rank - 1] },
    ];

    public void GrantLevelUpRewards(int newPlayerLevel)
    {
        foreach (var reward in RewardsFor(newPlayerLevel)) reward.supply.AddSupply(reward.quantity, true);
    }

    /// <summary>Asks whether the player wants to pay with gems for what he lacks: a supply, or several things.</summary>
    public NeedMoreCurrencyPopup ShowNeedMoreCurrencyDialog(Action? actionToPerform, Action? actionToPerformIfClosed, Supply? supply, int cost, string bodyTerm,
        IReadOnlyList<UIParent>? parentsToShow = null, bool showCurrencyParents = false, SupplyRequirementsDictionary? resources = null, int recipeID = -1)
    {
        var popup = Interface.AddChild(UIFramework.Instance!.uiRoot, needMoreCurrencyPopup).Get<NeedMoreCurrencyPopup>()!;
        popup.Object.LocalPosition += new Vector3(0, 0, popupDepth);
        popup.Initialise(actionToPerform, actionToPerformIfClosed, supply, cost, bodyTerm, resources, recipeID);
        if (showCurrencyParents)
        {
            if (currencyParent.Alive() is { } counters) popup.AddUIParentToShow(counters);
            else Debug.LogWarning("OversightModel is missing assigned reference for currencyParent");
        }
        foreach (var parent in parentsToShow ?? []) popup.AddUIParentToShow(parent);
        popup.Show();
        popup.GemsSpentForCurrency += (_, spent) => CurrencyBoughtViaPopup?.Invoke(this, spent);
        return popup;
    }

    public void ShowInfo(string infoTerm) => UIFramework.Instance?.ShowInfo(infoTerm);

    protected override void OnCreated()
    {
        instance.Value = this;
        PlayerXpBank = new PlayerXpBank();
    }
}
