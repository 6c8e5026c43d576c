namespace PexloGames;

/// <summary>Gives the rewards of a new rank at once, and shows the popup for it after the talk that it brings, or as soon as the player can look.</summary>
public sealed partial class RankUpManager : Component
{
    /// <summary>The first rank of which the player was not told yet, or 0. He may close the game before.</summary>
    const string untoldKey = "RankToCelebrate";
    const int firstRewardedRank = 2;
    const float secondsToLeave = 2;

    /// <summary>For so long the player sees what he has done. The time begins anew after a fight, a talk or a page. A film has shown it already.</summary>
    const float secondsToEnjoyTheDeed = 2.5f;

    const float secondsAfterTalk = 1, secondsAfterFilm = 1;

    /// <summary>In front of the other widgets.</summary>
    static readonly Vector3 popupPlace = new(0, 0, -999);

    static readonly PerGame<RankUpManager?> instance = new(() => null);

    public RankUpRewardsList rankUpRewardsList = null!;
    public Template rankUpPopupPrefab = null!;

    readonly Queue<RankUpData> toCelebrate = [];

    /// <summary>The rank whose popup the player sees.</summary>
    RankUpData? celebrated;

    double filmEnded = double.NegativeInfinity;

    /// <summary>True if the player has looked into his bag since, and knows what he has.</summary>
    bool hasSeenAll;

    public Signal<RankUpPopup> OnRankUpPopupSpawned { get; } = new();

    public static RankUpManager? Instance => instance.Value.Alive();

    /// <summary>True if the player has a new rank that he was not told of yet.</summary>
    public static bool HasNews => Instance is { toCelebrate.Count: > 0 };

    /// <summary>Raised when there is more or less that the player has got with new ranks, but was not handed yet.</summary>
    public Signal HandedOver { get; } = new();

    /// <summary>The rank that the player knows of.</summary>
    public int KnownRank => ToHandOver.Select(static rank => rank.newLevel - 1).FirstOrDefault(OversightModel.Instance.PlayerXpBank.PlayerLevel);

    IEnumerable<RankUpData> ToHandOver => hasSeenAll ? [] : celebrated is null ? toCelebrate : toCelebrate.Prepend(celebrated);

    /// <summary>So much of what the player has comes from ranks whose popup will hand it to him. The counters beside the world wait for that.</summary>
    public int KeptBack(Supply supply) =>
        ToHandOver.Sum(rank => rank.rankUpRewards.supplyAndQuantity.Where(reward => reward.supply == supply).Sum(static reward => reward.quantity));

    /// <summary>Whoever can spend something is to know what he has.</summary>
    public void ShowAll()
    {
        if (!ToHandOver.Any()) return;

        hasSeenAll = true;
        HandedOver.Raise();
    }

    protected override void OnCreated()
    {
        instance.Value = this;
        Hear(OversightModel.Instance.PlayerXpBank.PlayerLevelChanged, OnPlayerLevelChanged);
    }

    /// <summary>Tells him what he has missed. The rewards were given long ago.</summary>
    protected override void OnStarted()
    {
        Hear(PlayerScreen.Instance?.OnViewChanged, NoteFilm);
        int untold = Preferences.Plain.GetInt(untoldKey);
        if (untold < firstRewardedRank || toCelebrate.Count > 0) return;

        for (int rank = untold; rank <= OversightModel.Instance.PlayerXpBank.PlayerLevel; rank++)
            if (rankUpRewardsList.RankUpRewardsByRank.ElementAtOrDefault(rank - firstRewardedRank) is { } rewards)
                toCelebrate.Enqueue(new(rank, AllThatComesWith(rank, rewards)));
        if (toCelebrate.Count == 0) return;

        HandedOver.Raise();
        CelebrateWhenFree();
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
        if (toCelebrate.Count == 0 && celebrated is null) hasSeenAll = PlayerScreen.IsPageOpen;
        foreach (var reward in rewards.supplyAndQuantity) reward.supply.AddSupply(reward.quantity, true);
        if (toCelebrate.Count == 0) CelebrateWhenFree();
        if (Preferences.Plain.GetInt(untoldKey) == 0) Preferences.Plain.SetInt(untoldKey, rank.ID);
        toCelebrate.Enqueue(new RankUpData(rank.ID, AllThatComesWith(rank.ID, rewards)));
        HandedOver.Raise();
    }

    /// <summary>The rewards from the list plus the gold and gems of every rank, added up for each supply.</summary>
    static RankUpRewards AllThatComesWith(int rank, RankUpRewards listed)
    {
        SupplyAndQuantity[] all = [.. OversightModel.RewardsFor(rank), .. listed.supplyAndQuantity];
        var sums = all.GroupBy(static reward => reward.supply,
            static (supply, rewards) => new SupplyAndQuantity { supply = supply, quantity = rewards.Sum(static reward => reward.quantity) });
        return new() { supplyAndQuantity = [.. sums] };
    }

    void CelebrateWhenFree()
    {
        double done = Time.SinceStart;
        this.SayInTurn(Importance.Deed, static () => DialogueManager.Instance is { IsScreenFree: true }, CelebrateAfterTalk,
            quietFor: () => filmEnded > done ? secondsAfterFilm : secondsToEnjoyTheDeed);
    }

    void NoteFilm(ViewNames? before, ViewNames? now)
    {
        if (before == ViewNames.Cutscene) filmEnded = Time.SinceStart;
    }

    void CelebrateAfterTalk()
    {
        bool isTalkAhead = DialogueManager.Instance is { HasConversationsInQueue: true } || QuestDialogueHandler.IsAboutToSpeak;
        this.SayInTurn(Importance.Rank, static () => DialogueManager.Instance is { IsScreenFree: true } && !QuestDialogueHandler.IsAboutToSpeak, Celebrate,
            quietFor: () => isTalkAhead ? secondsAfterTalk : 0);
    }

    /// <summary>Somebody beside the way may still be speaking. His few words would not come again.</summary>
    void Celebrate()
    {
        if (Wayfarer.IsAnybodySpeaking) CelebrateWhenFree();
        else CelebrateNext();
    }

    /// <summary>Puts a rank back in front of the others, because a journey or a defeat closed its popup.</summary>
    void CelebrateAgain(RankUpData unseen)
    {
        RankUpData[] later = [.. toCelebrate];
        toCelebrate.Clear();
        foreach (var rank in later.Prepend(unseen)) toCelebrate.Enqueue(rank);
        CelebrateWhenFree();
    }

    /// <summary>Shows the popup for one rank. The next one follows when it closes.</summary>
    void CelebrateNext()
    {
        if (!toCelebrate.TryDequeue(out var next) || MainSceneUIManager.Instance is not { } ui) return;

        var popup = Interface.AddChild(ui.uIRoot, rankUpPopupPrefab).Get<RankUpPopup>()!;
        popup.Object.LocalPosition = popupPlace;
        celebrated = next;
        popup.DisplayRankUp(next);
        Hear(popup.Closed, () =>
        {
            celebrated = null;
            Objects.Destroy(popup.Object, secondsToLeave);
            if (StoryPlay.GoesOn && !SceneLoader.loadingScene && GameManager.Instance is not { IsPlayerBeaten: true })
            {
                Preferences.Plain.SetInt(untoldKey, toCelebrate.Count > 0 ? next.newLevel + 1 : 0);
                HandedOver.Raise();
                CelebrateNext();
            }
            else CelebrateAgain(next);
        });
        OnRankUpPopupSpawned.Raise(popup);
    }
}
