namespace PexloGames;

/// <summary>
/// Chooses the pack that is offered beside the play screen. In each run the starter pack comes first, and opens once by itself when the
/// player stands still and nothing else needs him.
/// </summary>
public sealed partial class OfferStartController : Component
{
    const string hasLoggedInBeforeKey = "HasLoggedInBefore";
    const int rank = 3, groupForButton = 0, groupForPopup = 2, groupForPopupInFirstRun = 6;
    const float secondsOfQuiet = 2;

    /// <summary>Whoever has just fought, and perhaps lost, would take an offer for the answer to that.</summary>
    const double secondsAfterFight = 75;

    public PackOffer starterOffer = null!;
    public List<PackOffer> otherOffers = [];
    public PackOfferController packOfferController = null!;
    public ShopUI shopPopup = null!;

    /// <summary>The parent of the button.</summary>
    public SceneObject offerButtonTransform = null!;

    /// <summary>The starter pack is for newcomers: after this rank others are offered instead.</summary>
    public int lastRankOfStarter = 10;

    /// <summary>True if the first pack of each run also opens by itself.</summary>
    public bool usePopup = true;

    /// <summary>Outlasts the main scene, which begins anew whenever the player changes his room.</summary>
    static readonly PerGame<bool> hasOpened = new(() => false);

    /// <summary>When the player was last seen fighting or beaten. He may come home from a match, and the main scene begins anew.</summary>
    static readonly PerGame<double> foughtLast = new(() => double.NegativeInfinity);

    readonly Dictionary<Offer, Button> offerButtonByOffer = [];

    bool hasShownEntryOffer, hasLoggedInBefore, hasArrived;

    /// <summary>All packs; the starter pack is the last.</summary>
    public IReadOnlyList<PackOffer> allOffers { get; private set; } = [];

    /// <summary>The pack whose button shows, or showed last.</summary>
    public PackOffer? currentlyDisplayedOffer { get => field.Alive(); private set; }

    static ProgressQuestModel? Story => OversightModel.Instance?.StoryQuestController.QuestsModel;
    bool CanShowPopup =>
        OversightModel.Instance is { } model && (hasLoggedInBefore && model.PlayerIsBeyondQuest(rank, groupForPopup)
        || model.PlayerIsBeyondQuest(rank, groupForPopupInFirstRun));

    /// <summary>
    /// Nobody talks, fights, teaches or plays a film, and the player has not just fought, nor stands before what he has come for, nor has a task
    /// ahead that needs his attention.
    /// </summary>
    static bool CanLook => PlayerScreen.IsPlayerFree && DialogueManager.Instance is { IsScreenFree: true } && Game.LocalRider is { joyPawn.IsSteered: false }
        && TutorialManager.Instance is not { tutorialIsRunning: true } && OversightModel.Instance.StoryQuestController.drawNavPath.Alive() is not { IsAlmostThere: true }
        && Story?.PresentQuest is not { NeedsAttention: true } && Time.SinceStart - foughtLast.Value > secondsAfterFight;

    bool IsNewcomer => OversightModel.Instance.PlayerXpBank.PlayerLevel <= lastRankOfStarter;
    bool CanShowButton => OversightModel.Instance?.PlayerIsBeyondQuest(rank, groupForButton) == true;

    protected override void OnCreated()
    {
        hasLoggedInBefore = Preferences.Plain.GetBool(hasLoggedInBeforeKey);
        hasShownEntryOffer = hasOpened.Value;
        allOffers = [.. otherOffers, starterOffer];
    }

    protected override void OnStarted()
    {
        foreach (var offer in otherOffers) offer.TryActivateOffer();
        Hear(EnvironmentSceneChanger.NewSceneLoaded, OnNewScene);
        Hear(Story?.OnQuestCompleted, OnQuestCompleted);
    }

    protected override void Tick()
    {
        if (Game.LocalRider is { IsFighting: true } || GameManager.Instance is { IsPlayerBeaten: true }) foughtLast.Value = Time.SinceStart;
    }

    protected override void OnPaused(bool isPaused) => Preferences.Plain.SetBool(hasLoggedInBeforeKey, true);
    protected override void OnQuitting() => Preferences.Plain.SetBool(hasLoggedInBeforeKey, true);

    /// <summary>After a quest its talk follows, and the first offer waits for the end of that.</summary>
    void OnQuestCompleted(object? sender, EventArgs args)
    {
        if (CanShowPopup && !hasShownEntryOffer) WaitForEndOfConversation();
        if (CanShowButton && currentlyDisplayedOffer is null) ShowRandomPackOfferButton();
    }

    void WaitForEndOfConversation() => Hear(DialogueManager.Instance?.OnConversationFinished, OnConversationFinished);

    void OnConversationFinished(object? sender, ConversationArgs args)
    {
        Unhear(DialogueManager.Instance!.OnConversationFinished, OnConversationFinished);
        Unhear(EnvironmentSceneChanger.NewSceneLoaded, OnNewScene);
        if (!hasShownEntryOffer) PresentEntryOffer();
    }

    void OnNewScene(SceneReference scene)
    {
        bool isNewToTheGame = !hasLoggedInBefore && !hasArrived;
        hasArrived = true;
        if (isNewToTheGame) return; // on his first journey a new player has enough to look at

        if (scene == EnvironmentSceneChanger.instance?.BaseScene)
        {
            ForgetButton();
            if (!hasShownEntryOffer && CanShowPopup && NetworkRoomInfo.IsStoryRoom) // no popup in a match, which goes on behind it
            {
                if (DialogueManager.Instance is { IsRunning: true }) WaitForEndOfConversation();
                else PresentEntryOffer();
                return;
            }
        }
        else if (NetworkRoomInfo.IsStoryRoom) return;

        if (CanShowButton) ShowRandomPackOfferButton();
    }

    void PresentEntryOffer()
    {
        ForgetButton();
        hasShownEntryOffer = true;
        currentlyDisplayedOffer = IsNewcomer && (starterOffer.Active || starterOffer.TryActivateOffer()) ? starterOffer : AnyActiveOffer();
        if (currentlyDisplayedOffer is not { } offer) return;

        this.SayInTurn(Importance.Offer, () => offer.IsAffordable && CanLook, () => Open(offer), () => usePopup && offer.Active && !HasDinosOf(offer),
            quietFor: static () => secondsOfQuiet);
        if (CanShowButton) SetupPackOfferButton(offer);
    }

    /// <summary>Who has its dinosaurs already has seen the pack, and finds it in the shop.</summary>
    static bool HasDinosOf(PackOffer offer) =>
        offer.Dinos is { Count: > 0 } dinos && dinos.All(static one => HabitatManager.Instance.GetAllInhabitants().Any(own => own.characterData == one.charData));

    void Open(PackOffer offer)
    {
        hasOpened.Value = true;
        packOfferController.ShowOffer(offer);
    }

    PackOffer? AnyActiveOffer()
    {
        PackOffer[] active = [.. otherOffers.Where(offer => offer.Active)];
        return active.Length == 0 ? null : active[Chance.Range(0, active.Length)];
    }

    void ShowRandomPackOfferButton()
    {
        ForgetButton();
        SetupPackOfferButton(AnyActiveOffer());
    }

    void SetupPackOfferButton(PackOffer? pack)
    {
        currentlyDisplayedOffer = pack;
        if (pack is null || offerButtonByOffer.ContainsKey(pack)) return;

        var button = packOfferController.SpawnPackButton(offerButtonTransform, pack);
        button.Clicks.Add(() => shopPopup.ShowPackPage(pack));
        Hear(pack.OnOfferExpired, ReplaceButton);
        Hear(pack.OnPurchaseSuccessful, ReplaceButton);
        offerButtonByOffer[pack] = button;
    }

    /// <summary>After a pack was bought or has expired, the button of another active pack takes its place.</summary>
    void ReplaceButton(Offer offer)
    {
        DestroyButton(offer);
        if (CanShowButton) SetupPackOfferButton(allOffers.FirstOrDefault(other => other.Active && !offerButtonByOffer.ContainsKey(other)));
    }

    void ForgetButton()
    {
        if (currentlyDisplayedOffer is { } offer) DestroyButton(offer);
        currentlyDisplayedOffer = null;
    }

    void DestroyButton(Offer offer)
    {
        if (!offerButtonByOffer.Remove(offer, out var button)) return;

        Unhear(offer.OnOfferExpired, ReplaceButton);
        Unhear(offer.OnPurchaseSuccessful, ReplaceButton);
        var whole = button.Object;
        while (whole.Parent != offerButtonTransform) whole = whole.Parent!;
        Objects.Destroy(whole);
    }
}
