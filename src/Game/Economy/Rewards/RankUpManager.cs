namespace PexloGames;

/// <summary>Rewards a new rank at once, and celebrates it after the next conversation.</summary>
public sealed class RankUpManager : Component
{
    const int firstRewardedRank = 2;
    const float secondsAfterTalk = 1, secondsToLeave = 2;

    /// <summary>In front of the other widgets.</summary>
    static readonly Vector3 popupPlace = new(0, 0, -999);

    public RankUpRewardsList rankUpRewardsList = null!;
    public Template rankUpPopupPrefab = null!;

    readonly Queue<RankUpData> toCelebrate = [];

    public event Action<RankUpPopup>? OnRankUpPopupSpawned;

    public void DestroyPopup(PopupWindow popup) => Objects.Destroy(popup.Object);

    protected override void OnCreated() => OversightModel.Instance.PlayerXpBank.PlayerLevelChanged += OnPlayerLevelChanged;

    protected override void OnDestroyed()
    {
        OversightModel.Instance?.PlayerXpBank.PlayerLevelChanged -= OnPlayerLevelChanged;
        DialogueManager.Instance?.OnConversationFinished -= OnConversationFinished;
    }

    void OnPlayerLevelChanged(object? sender, IntIdEventArgs rank)
    {
        int index = rank.ID - firstRewardedRank;
        if (index < 0 || index >= rankUpRewardsList.RankUpRewardsByRank.Count) return;

        if (rankUpRewardsList.RankUpRewardsByRank[index] is not { } rewards)
        {
            Debug.LogError($"NO REWARDS FOR LVL + {index}");
            return;
        }
        foreach (var reward in rewards.supplyAndQuantity) reward.supply.AddSupply(reward.quantity, true);
        if (toCelebrate.Count == 0) DialogueManager.Instance?.OnConversationFinished += OnConversationFinished;
        toCelebrate.Enqueue(new RankUpData(rank.ID, AllThatComesWith(rank.ID, rewards)));
    }

    /// <summary>The list's rewards and those of the story: each supply once.</summary>
    static RankUpRewards AllThatComesWith(int rank, RankUpRewards listed)
    {
        SupplyAndQuantity[] all = [.. OversightModel.RewardsFor(rank), .. listed.supplyAndQuantity];
        var sums = all.GroupBy(static reward => reward.supply, static (supply, rewards) => new SupplyAndQuantity { supply = supply, quantity = rewards.Sum(static reward => reward.quantity) });
        return new() { supplyAndQuantity = [.. sums] };
    }

    void OnConversationFinished(object? sender, ConversationArgs talk)
    {
        DialogueManager.Instance?.OnConversationFinished -= OnConversationFinished;
        Start(CelebrateWhenFree());
    }

    /// <summary>Whoever has chosen a recipe meanwhile makes it first, whoever travels arrives, and who still has something to say says it.</summary>
    IEnumerator<Wait> CelebrateWhenFree()
    {
        yield return Wait.Seconds(secondsAfterTalk);
        yield return Wait.Until(static () => StoryPlay.GoesOn && MainSceneUIManager.IsPlayerFree);
        CelebrateNext();
    }

    /// <summary>A match has closed it. It comes back when the player does.</summary>
    void CelebrateAgain(RankUpData unseen)
    {
        RankUpData[] later = [.. toCelebrate];
        toCelebrate.Clear();
        foreach (var rank in later.Prepend(unseen)) toCelebrate.Enqueue(rank);
        Start(CelebrateWhenFree());
    }

    /// <summary>Several ranks come one after the other.</summary>
    void CelebrateNext()
    {
        if (!toCelebrate.TryDequeue(out var next) || MainSceneUIManager.Instance is not { } ui) return;

        var popup = Interface.AddChild(ui.uIRoot, rankUpPopupPrefab).Get<RankUpPopup>()!;
        popup.Object.LocalPosition = popupPlace;
        popup.DisplayRankUp(next);
        popup.Closed += () =>
        {
            Objects.Destroy(popup.Object, secondsToLeave);
            if (StoryPlay.GoesOn) CelebrateNext();
            else CelebrateAgain(next);
        };
        OnRankUpPopupSpawned?.Invoke(popup);
    }
}
