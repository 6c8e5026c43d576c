namespace PexloGames;

/// <summary>Keeps the player's rank and quests, pays rewards, and offers gems for supplies that he lacks.</summary>
[Order(Created = -900)]
public sealed class OversightModel : Component
{
    /// <summary>Brings the popup in front of the other widgets.</summary>
    const float popupDepth = -1000;

    static readonly PerGame<OversightModel?> instance = new(() => null);

    public Template needMoreCurrencyPopup = null!;
    /// <summary>The counters of the player's gold and gems.</summary>
    public UIParent? currencyParent;

    /// <summary>Raised when the player has spent gems in a dialog that was opened here.</summary>
    public event EventHandler<SpendEventArgs>? CurrencyBoughtViaPopup;

    public static OversightModel Instance => instance.Value.Alive()!;

    public PlayerXpBank PlayerXpBank { get; private set; } = null!;
    public ProgressQuestController StoryQuestController => field = field.Alive() ?? Object.Get<ProgressQuestController>()!;

    /// <summary>True if the story has reached this group of quests at this rank, or is further.</summary>
    public bool PlayerIsBeyondQuest(int rank, int index) =>
        PlayerXpBank.PlayerLevel > rank || PlayerXpBank.PlayerLevel == rank && StoryQuestController.CurrentLevelQuestIndex >= index;

    public void GiveReward(int goldToAdd, int gemsToAdd, int globalXpToAdd)
    {
        SupplyContainer.Instance.Gold.AddSupply(goldToAdd, true);
        SupplyContainer.Instance.Gems.AddSupply(gemsToAdd, true);
        if (globalXpToAdd > 0) PlayerXpBank.AddPlayerXP(globalXpToAdd);
    }

    /// <summary>The gold and gems that come with every new rank.</summary>
    public static SupplyAndQuantity[] RewardsFor(int rank) =>
    [
        new() { supply = SupplyContainer.Instance.Gold, quantity = DifficultyCurves.PlayerLevelGoldRewards[rank - 1] },
        new() { supply = SupplyContainer.Instance.Gems, quantity = DifficultyCurves.PlayerLevelGemRewards[rank - 1] },
    ];

    public void GrantLevelUpRewards(int newPlayerLevel)
    {
        foreach (var reward in RewardsFor(newPlayerLevel)) reward.supply.AddSupply(reward.quantity, true);
    }

    /// <summary>Offers to buy what is missing with gems: a single supply, or the rest of a list of resources.</summary>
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

    /// <summary>Says why the player gets nothing. It is over as soon as he has bought something else.</summary>
    public void ShowInfo(string infoTerm)
    {
        var purse = SupplyContainer.Instance;
        var had = Held();
        UIFramework.Instance?.ShowInfo(infoTerm, isDone: () => Held() != had);

        (int, int) Held() => (purse.Gold.Amount, purse.Gems.Amount);
    }

    protected override void OnCreated()
    {
        instance.Value = this;
        PlayerXpBank = new PlayerXpBank();
    }
}
