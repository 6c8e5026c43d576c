/*
 * Follows one job at a time: SetTimeDelay fills the labels, then Tick refreshes countdown and
 * slider each frame while the job is alive. A job ends by running out or by a paid skip, and both
 * go through Finish, which raises TimeDelayFinished and has the job destroyed. A destroyed job
 * reads as null, so the ticking stops by itself.
 */
namespace PexloGames;

/// <summary>Shows the remaining time of a job and a button that finishes it for gems.</summary>
public sealed partial class TimeDelayUI : Component
{
    const string skipSource = "TimeDelaySkipped";

    public Label? countdownLabel;
    public Slider? timerSlider;
    public Label? skipCostLabel;
    public DynamicLocalizedUILabel? descriptionLabel;

    TimeSpan? written;

    /// <summary>Raised in every frame after the job has ended, until the job is set to null.</summary>
    public Signal TimeDelayFinished { get; } = new();
    public Signal<object?, SpendEventArgs> TimeDelaySkipped { get; } = new();

    public TimeDelay? timeDelayRef { get => field.Alive(); private set; }

    /// <summary>Shows the given job, or nothing for null.</summary>
    public void SetTimeDelay(TimeDelay? timeDelay)
    {
        timeDelayRef = timeDelay;
        // Forgets the last countdown, or a new job with the same seconds left would not be
        // written.
        written = null;
        string term = timeDelay.Alive()?.DescriptionTerm ?? "";
        if (term == "") descriptionLabel.Alive()?.SetText("");
        else SetDescriptionTerm(term);
        skipCostLabel.Alive()?.text = timeDelayRef is { } delay ? Terms.Number(delay.SkipCost) : "";
        if (timeDelayRef is null) Write("");
        else UpdateCountdown();
    }

    public void SetDescriptionTerm(string descriptionTerm) => descriptionLabel.Alive()?.SetTextFromTerm(descriptionTerm);

    [ByName]
    public void SkipTimeDelay()
    {
        if (timeDelayRef is not { } delay) return;
        if (!delay.SkipTimeDelay())
        {
            // A skip can fail for other reasons, so the message depends on the gems.
            if (SupplyContainer.Instance.Gems.Amount < delay.SkipCost) OversightModel.Instance.ShowInfo("Not enough gems!");
            return;
        }
        TimeDelaySkipped.Raise(this, new SpendEventArgs(skipSource, delay.SkipCost));
        Finish();
        // Must come after Finish, which still needs the job to destroy it.
        SetTimeDelay(null);
        SoundManager.Instance?.PlaySpendGems();
    }

    protected override void Tick()
    {
        if (timeDelayRef is not null) UpdateCountdown();
    }

    void UpdateCountdown()
    {
        // Kept in a local because a listener of TimeDelayFinished may clear the job before the
        // slider is set.
        var delay = timeDelayRef!;
        if (TimeProvider.TimeHasPassed(delay.CompletionTime))
        {
            Write("");
            Finish();
        }
        else WriteCountdown(delay.Left);
        timerSlider.Alive()?.Value = delay.ShareDone;
    }

    void WriteCountdown(TimeSpan remaining)
    {
        // Whole seconds change once a second, so the text is not rebuilt in every frame.
        var shown = TimeSpan.FromSeconds(Math.Truncate(remaining.TotalSeconds));
        if (shown == written) return;

        written = shown;
        // Days count as hours: 93784.9 seconds become 26 h, 3 m and 4 s.
        int hours = (int)shown.TotalHours;
        Write($"{(hours < 1 ? "" : Terms.Measure(hours, "h") + " ")} {Terms.Measure(shown.Minutes, "m")} {Terms.Measure(shown.Seconds, "s")}");
    }

    void Write(string text) => countdownLabel.Alive()?.text = text;

    void Finish()
    {
        TimeDelayFinished.Raise();
        timeDelayRef?.DestroyAfterDelay();
    }
}
