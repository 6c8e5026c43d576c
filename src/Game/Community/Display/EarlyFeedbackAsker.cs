/*
 * Leads the player through at most two steps. ShowFeedbackDialogue puts the question; a yes leads
 * after a second to the panel for the rating, a no to a second dialog with the address for
 * feedback. Nothing here calls ShowFeedbackDialogue, so the moment is up to subclasses or other
 * callers. The answer is saved under FEEDBACK_KEY and read again in OnStarted, so an override of
 * that method has to call the base.
 */
namespace PexloGames;

/// <summary>Asks once whether the player enjoys the game. If he does, he is asked for a rating, otherwise for feedback.</summary>
public partial class EarlyFeedbackAsker : Component
{
    public const string FEEDBACK_KEY = "FeedbackGiven", DATE_STARTED_PLAYING = "DateStartedPlaying";

    const string pictureInPlaceOfWords = "Sheet/Picture";
    const float secondsToRating = 1;

    public Template rateUsPanelPrefab = null!;

    /// <summary>Destroyed together with the panel.</summary>
    public SceneObject? currentParticles;

    /// <summary>Raised when the question opens, when the panel for the rating opens, and when all of it is closed, for whatever reason.</summary>
    public Signal<object?, EventArgs> FeedbackStarted { get; } = new();
    public Signal<object?, EventArgs> RateUsShown { get; } = new();
    public Signal<object?, EventArgs> FeedbackFinished { get; } = new();

    /// <summary>True if the player has answered at any time.</summary>
    protected bool feedbackGiven { get; private set; }
    protected DateTime dateStartedPlaying { get; private set; }

    /// <summary>
    /// Both sides are dates without a time, so the question is possible from the day after the
    /// first start: a player who began on the 5th can be asked on the 6th, however late he began.
    /// </summary>
    public virtual bool CanDisplayFeedbackDialog() => !feedbackGiven && dateStartedPlaying < TimeProvider.Now.Date;

    public void ShowFeedbackDialogue()
    {
        // Without a dialog FeedbackStarted is not raised, so listeners don't wait for the end of a
        // question that never opened.
        if (Ask("Having Fun?", "", "Yes!", "No.") is not { } dialog) return;

        dialog.AddAcceptCallback(() => OnEnjoyingGameButtonSelected(dialog));
        dialog.AddDeclineCallback(() => AskWhatIsWrong(dialog));
        FeedbackStarted.Raise(this, EventArgs.Empty);
    }

    protected override void OnStarted()
    {
        feedbackGiven = Preferences.Plain.GetBool(FEEDBACK_KEY);
        // On the first start there is no saved date, so today's is both saved and kept in the
        // property.
        if (PreferencesUtility.GetDateTime(DATE_STARTED_PLAYING) is { } date) dateStartedPlaying = date;
        else PreferencesUtility.SaveDateTime(DATE_STARTED_PLAYING, dateStartedPlaying = TimeProvider.Now.Date);
    }

    protected virtual void OnEnjoyingGameButtonSelected(SystemDialogPopup popup)
    {
        RememberAnswer();
        SoundManager.Instance?.PlayForwardButton();
        // Hiding the popup would otherwise raise FeedbackFinished through Closed, although the
        // panel for the rating is still to come.
        Unhear(popup.Closed, Finish);
        popup.Hide();
        After(Wait.Seconds(secondsToRating), ShowRateUsPanel);
    }

    void AskWhatIsWrong(SystemDialogPopup popup)
    {
        // The conversation goes on in a second dialog, which gets its own subscription to Closed
        // from Ask.
        Unhear(popup.Closed, Finish);
        popup.Hide();
        SoundManager.Instance?.PlayForwardButton();
        // Saved before the request is shown, so the answer counts however the second dialog ends.
        RememberAnswer();
        string address = $"[FFFF00FF]{MakersPages.SupportAddress}[-]";
        // The address is put in after the lookup, so the term stays the same whatever the address
        // is.
        string request = Terms.Say("Please submit your feedback to us at {ADDRESS} and let us know how we can improve.")
            .Replace("{ADDRESS}", address, StringComparison.Ordinal);
        if (Ask("We're sorry to hear that.", request, "Ok", "") is not { } dialog) return;

        dialog.AddAcceptCallback(() => Close(dialog));
    }

    /// <summary>
    /// Builds both dialogs. Returns null if the framework is missing or no popup could be spawned,
    /// and callers have to stop then.
    /// </summary>
    SystemDialogPopup? Ask(string header, string body, string accept, string decline)
    {
        if (UIFramework.Instance is not { } framework || framework.SpawnDialogPopup(framework.feedbackSystemAlertPopup) is not { } dialog) return null;

        dialog.SetHeaderTerm(header);
        dialog.SetBodyTerm(body);
        // The picture takes the place of an empty body: the first question shows it, the request
        // for feedback hides it.
        dialog.Object.Find(pictureInPlaceOfWords)?.ActiveSelf = body == "";
        dialog.SetAcceptButtonTerm(accept);
        dialog.SetDeclineButtonTerm(decline);
        dialog.CloseButton?.Clicks.Set(() => Close(dialog));
        // The accept, decline and close buttons all end in Hide, so listening to Closed catches
        // each way out unless a handler unsubscribes first.
        Hear(dialog.Closed, Finish);
        return dialog;
    }

    static void Close(SystemDialogPopup dialog)
    {
        dialog.Hide();
        SoundManager.Instance?.PlayBackButton();
    }

    void Finish() => FeedbackFinished.Raise(this, EventArgs.Empty);

    void ShowRateUsPanel()
    {
        if (UIFramework.Instance is not { } framework) return;

        SoundManager.Instance?.PlayRankUp();
        var panel = Interface.AddChild(framework.uiRoot, rateUsPanelPrefab).Get<RateUsPanel>()!;
        // Subscribed before Show, so that no closing of the panel is missed.
        Hear(panel.RateUsHidden, OnRateUsHidden);
        panel.Show();
        RateUsShown.Raise(this, EventArgs.Empty);
    }

    /// <summary>
    /// Runs whether the player went to the store or just closed the panel, so closing it also
    /// counts as an answer.
    /// </summary>
    void OnRateUsHidden()
    {
        SoundManager.Instance?.PlayBackButton();
        Objects.Destroy(currentParticles.Alive());
        currentParticles = null;
        RememberAnswer();
        Finish();
    }

    void RememberAnswer() => feedbackGiven = Preferences.Plain.SetBool(FEEDBACK_KEY, true);
}
