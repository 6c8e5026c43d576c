namespace PexloGames;

/// <summary>Keeps the player's rank and quests, pays rewards, and offers gems for supplies that he lacks.</summary>
[Order(Created = -900)]
public sealed partial class OversightModel : Component
{
    static readonly PerGame<OversightModel?> instance = new(() => null);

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

    /// <summary>Says why the player gets nothing. It is over as soon as he has bought something else.</summary>
    public void ShowInfo(string infoTerm)
    {
        var purse = SupplyContainer.Instance;
        var had = Held();
        Tell.Player(infoTerm, isDone: () => Held() != had);

        (int, int) Held() => (purse.Gold.Amount, purse.Gems.Amount);
    }

    protected override void OnCreated()
    {
        instance.Value = this;
        PlayerXpBank = new PlayerXpBank();
    }
}
