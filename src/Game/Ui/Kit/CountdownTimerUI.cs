namespace PexloGames;

/// <summary>A label that shows how much time is left until a date.</summary>
public sealed class CountdownTimerUI : Component
{
    public DynamicLocalizedUILabel? timerDisplay;

    /// <summary>The term of the sentence. Its translation contains DAYS, HOURS, MINUTES and SECONDS, which are replaced by the numbers.</summary>
    public string preTextTerm = "";

    CountdownTimer? countdownTimer;
    (int, int, int, int)? shown;

    public void SetCountdownTimer(CountdownTimer? ct) => (countdownTimer, shown) = (ct, null);

    protected override void Tick()
    {
        if (countdownTimer is not { } timer || timerDisplay.Alive() is not { } label) return;

        var left = (timer.GetRemainingDays(), timer.GetRemainingHours(), timer.GetRemainingMinutes(), timer.GetRemainingSeconds());
        if (left == shown) return;

        shown = left;
        label.SetTextFromTerm([Number("DAYS", left.Item1), Number("HOURS", left.Item2), Number("MINUTES", left.Item3), Number("SECONDS", left.Item4)],
            preTextTerm);
    }

    static TermParameter Number(string name, int value) => new() { name = name, value = value.ToString() };
}
