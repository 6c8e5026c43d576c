/*
 * Leads a group from Inactive through Active to Finished. Initialize loads the saved state and
 * continues a running countdown; StartOfferGroup begins a new one. Both ways lead to WaitUntil,
 * which saves the end, starts the timer and puts the offers on sale. While the popup shows, its
 * arrows move currentOfferIndex through offersToDisplay. The group ends through EndOfferGroup,
 * either when the time runs out or shortly after the last purchase, and OnOfferComplete then lets
 * OfferController start another group.
 */
namespace PexloGames;

/// <summary>
/// Offers that run together for some days and share a button and a popup. Its state and its end are saved. A group that has ended
/// starts again only after a reset.
/// </summary>
public sealed partial class OfferGroup : Component
{
    /// <summary>
    /// Saved as a number, so the order must stay: Inactive is 0, Active 1, Finished 2.
    /// </summary>
    public enum OfferGroupState { Inactive, Active, Finished }

    const string OFFER_GROUP_STATE_SUFFIX = "OfferState", OFFER_GROUP_ENDDATE_SUFFIX = "EndDate";
    const float secondsToEnd = 1;

    /// <summary>Names the group. Its save keys and its terms contain this.</summary>
    public string UNIQUE_OFFER_GROUP_PREFIX = "";
    public int offerLengthInDays = 3;
    public List<Offer> offers = [];
    public OfferGroupPopup offerGroupPopup = null!;
    public OfferButtonUIParent offerButtonUIParent = null!;
    public Template OfferUIButtonPrefab = null!;

    /// <summary>Decoration in front of the offer and behind it.</summary>
    public Template? fgDetailsPrefab, bgDetailsPrefab;
    public OfferGroupDisplayAsset? offerGroupDisplay;
    public bool IsSpecialEventOffer;
    public float updateRemainingTimeLabelTime = 1;

    OfferButtonUI? offerButtonUI;
    SceneObject? fgDetails, bgDetails;
    OfferGroupState offerGroupState;
    TimeDelay? countdownTimer;
    string nameTerm = "", descriptionTerm = "";
    float currentTime;
    /// <summary>
    /// A place in offersToDisplay, not in offers. It returns to 0 when the popup closes.
    /// </summary>
    int currentOfferIndex;
    bool initialized, showing;

    public Signal OnOfferComplete { get; } = new();

    /// <summary>The offers that the player has not bought yet.</summary>
    public List<Offer> offersToDisplay { get; } = [];

    string StateKey => UNIQUE_OFFER_GROUP_PREFIX + OFFER_GROUP_STATE_SUFFIX;
    string EndKey => UNIQUE_OFFER_GROUP_PREFIX + OFFER_GROUP_ENDDATE_SUFFIX;

    public void Initialize()
    {
        if (initialized) return;

        // Set before the work, because LoadCountdown below calls Initialize again.
        initialized = true;
        (nameTerm, descriptionTerm) = ("Offer_Group_Name_" + UNIQUE_OFFER_GROUP_PREFIX, "Offer_Group_Desc_" + UNIQUE_OFFER_GROUP_PREFIX);
        // Must be filled before the countdown continues, as WaitUntil activates the offers in this
        // list.
        offersToDisplay.AddRange(offers.Where(offer => !offer.HasBeenPurchased));
        foreach (var offer in offersToDisplay) Hear(offer.OnPurchaseSuccessful, RemoveOffer);
        offerGroupState = (OfferGroupState)Preferences.Protected.GetInt(StateKey);
        bool isSoldOut = offers.Count > 0 && offersToDisplay.Count == 0; // the game may have closed between the last purchase and the end of the group
        // A sold out group does not reach LoadCountdown, so no timer starts for it. Only the field
        // changes here; the saved state stays as it is.
        if (offerGroupState == OfferGroupState.Active && (isSoldOut || !LoadCountdown())) offerGroupState = OfferGroupState.Finished;
    }

    public OfferGroupState GetOfferGroupState()
    {
        Initialize();
        return offerGroupState;
    }

    /// <summary>Continues a countdown from an earlier run. Returns false if none was running or it is over.</summary>
    public bool LoadCountdown()
    {
        Initialize();
        // The state must be Active, and an end must be stored that has not passed.
        if (offerGroupState != OfferGroupState.Active || PreferencesUtility.GetDateTime(EndKey) is not { } stored || TimeProvider.TimeHasPassed(stored))
            return false;

        WaitUntil(TimeProvider.EndOf(stored, TimeSpan.FromDays(offerLengthInDays)));
        return true;
    }

    public void StartOfferGroup()
    {
        // Reading the state also initialises the group, so WaitUntil finds its offers.
        switch (GetOfferGroupState())
        {
            case OfferGroupState.Active: Debug.LogError("This offer group is already active! Please call ResetOffer if you wish to reset it"); return;
            case OfferGroupState.Finished: Debug.LogError("This offer group has been finished. If you want to reuse, you need to call the ResetOffer method"); return;
        }
        SetState(OfferGroupState.Active);
        WaitUntil(TimeProvider.Now.AddDays(offerLengthInDays));
    }

    /// <summary>Adds the button that opens the popup, unless it is there already.</summary>
    public void SetupOfferButton(bool showAtTop)
    {
        Initialize();
        if (offerButtonUI.Alive() is not null) return;

        // The button receives the timer, so a new group has to be started before this call.
        offerButtonUI = offerButtonUIParent.SpawnOfferButton(OfferUIButtonPrefab, countdownTimer, showAtTop);
        offerButtonUI.Alive()?.OnPressed = ShowOfferGroup;
        WriteTimeLeft();
    }

    public void ShowOfferGroup()
    {
        if (GetOfferGroupState() == OfferGroupState.Finished)
        {
            Debug.LogError("The offer you are trying to show has finished. If you wish to show it again, you must reset it.");
            return;
        }
        // A second call would add the handlers again.
        if (showing) return;

        Hear(offerGroupPopup.OnLeftButtonPressed, GoPreviousOffer);
        Hear(offerGroupPopup.OnRightButtonPressed, GoNextOffer);
        Hear(offerGroupPopup.OnCloseButtonPressed, HideOfferGroup);
        Hear(offerGroupPopup.Closed, Leave);
        // Must be true before Prepare, because RefreshOfferAtCurrentIndex does nothing while the
        // group is not showing.
        showing = true;
        Prepare();
        offerGroupPopup.Show();
    }

    public void HideOfferGroup()
    {
        // Only closes the popup. The cleaning up is done by Leave, which hears Closed.
        if (showing) offerGroupPopup.Hide();
    }

    /// <summary>Also if a journey or a film has closed the popup.</summary>
    void Leave()
    {
        Unhear(offerGroupPopup.OnLeftButtonPressed, GoPreviousOffer);
        Unhear(offerGroupPopup.OnRightButtonPressed, GoNextOffer);
        Unhear(offerGroupPopup.OnCloseButtonPressed, HideOfferGroup);
        currentOfferIndex = 0;
        showing = false;
        Toggle(fgDetails, false);
        Toggle(bgDetails, false);
    }

    public void EndOfferGroup()
    {
        // Comes before OnOfferComplete: OfferController fills the free place during that signal
        // and passes over finished groups. Otherwise it could pick this one again.
        SetState(OfferGroupState.Finished);
        foreach (var offer in offers) offer.Withdraw();
        OnOfferComplete.Raise();
        if (offerButtonUI.Alive() is { } button) offerButtonUIParent.RemoveButton(button);
        // After a sell-out the timer is still running and would end the group a second time.
        StopCountdown();
        HideOfferGroup();
        Objects.Destroy(fgDetails);
        Objects.Destroy(bgDetails);
    }

    /// <summary>Removes an offer that was bought. The player goes on looking at the one that he sees. After the last one the group ends.</summary>
    public void RemoveOffer(Offer offer)
    {
        Unhear(offer.OnPurchaseSuccessful, RemoveOffer);
        // The last offer stays in the list, and the group ends one real second later.
        if (offersToDisplay.Count < 2)
        {
            After(Wait.RealSeconds(secondsToEnd), EndOfferGroup);
            return;
        }
        // Remembered before the removal, which shifts the places behind the removed offer.
        var seen = offersToDisplay[currentOfferIndex];
        offersToDisplay.Remove(offer);
        // With A, B and C and C in view at 2, buying A moves the index to 1, still C. Buying C
        // itself gives the smaller of 2 and 1, so B appears.
        currentOfferIndex = seen == offer ? Math.Min(currentOfferIndex, offersToDisplay.Count - 1) : offersToDisplay.IndexOf(seen);
        RefreshOfferAtCurrentIndex();
    }

    public void GoNextOffer() => GoTo(currentOfferIndex + 1);
    public void GoPreviousOffer() => GoTo(currentOfferIndex - 1);

    public void RefreshOfferAtCurrentIndex()
    {
        if (!showing) return;

        RefreshTheOfferNavigationButtons();
        // Passes null if the list is empty.
        offerGroupPopup.ShowOffer(offersToDisplay.ElementAtOrDefault(currentOfferIndex));
        offerGroupPopup.ListOffers(offersToDisplay, currentOfferIndex, GoTo);
    }

    protected override void OnCreated() => Initialize();

    protected override void Tick()
    {
        // Time adds up only while the group is active, and the label is written once per interval
        // instead of at every tick.
        if (offerGroupState != OfferGroupState.Active || (currentTime += Delta) < updateRemainingTimeLabelTime) return;

        currentTime = 0;
        WriteTimeLeft();
    }

    void GoTo(int index)
    {
        // An index outside the list is ignored, so the view does not wrap around at either end.
        if (index < 0 || index >= offersToDisplay.Count) return;

        currentOfferIndex = index;
        RefreshOfferAtCurrentIndex();
    }

    void Prepare()
    {
        RefreshOfferAtCurrentIndex();
        offerGroupPopup.SetHeadingLabel(nameTerm);
        offerGroupPopup.SetDescriptionLabel(descriptionTerm);
        if (offerGroupDisplay is { } look) offerGroupPopup.SetOfferGroupDisplay(look);
        // Spawned at the first showing and kept; Leave hides the details and the next showing uses
        // them again.
        if (bgDetails.Alive() is null && bgDetailsPrefab is { } behind) bgDetails = offerGroupPopup.SpawnBackgroundDetails(behind);
        if (fgDetails.Alive() is null && fgDetailsPrefab is { } before) fgDetails = offerGroupPopup.SpawnForegroundDetails(before);
        Toggle(bgDetails, true);
        Toggle(fgDetails, true);
        WriteTimeLeft();
    }

    /// <summary>Each arrow shows only if there is an offer on its side.</summary>
    void RefreshTheOfferNavigationButtons()
    {
        offerGroupPopup.ToggleButton(OfferGroupPopup.NextButton.Left, currentOfferIndex > 0);
        offerGroupPopup.ToggleButton(OfferGroupPopup.NextButton.Right, currentOfferIndex < offersToDisplay.Count - 1);
    }

    void SetState(OfferGroupState state)
    {
        // The field and the saved value change together, so the state outlasts a restart.
        offerGroupState = state;
        Preferences.Protected.SetInt(StateKey, (int)state);
    }

    void WaitUntil(DateTime end)
    {
        PreferencesUtility.SaveDateTime(EndKey, end);
        // The timer calls RunOut at the end.
        countdownTimer = TimeDelaySpawner.Instance.SpawnTimeDelay("", end, 0, RunOut);
        // Offers that are sold out, expired or already active refuse and stay as they are.
        foreach (var offer in offersToDisplay) offer.TryActivateOffer();
    }

    /// <summary>Whoever is looking at the offers reads why they go.</summary>
    void RunOut()
    {
        // Comes before the end of the group, which closes the popup.
        if (showing) Tell.Player("This offer is over");
        EndOfferGroup();
    }

    void StopCountdown()
    {
        countdownTimer.Alive()?.StopTimer();
        // Without a timer WriteTimeLeft leaves the labels alone.
        countdownTimer = null;
    }

    void WriteTimeLeft()
    {
        // The same text goes to the button and, while it shows, to the popup.
        if (countdownTimer.Alive()?.GetCountdownStringShort().TrimEnd() is not { } left) return;

        offerButtonUI.Alive()?.SetTimeRemainingLabel(left);
        if (showing) offerGroupPopup.SetTimeRemainingLabel(left);
    }

    /// <summary>
    /// Accepts details that were not spawned or are already destroyed.
    /// </summary>
    static void Toggle(SceneObject? part, bool on) => part.Alive()?.ActiveSelf = on;
}
