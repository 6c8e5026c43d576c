/*
 * Writes a number on its object's label, at once or by a routine that counts towards it.
 * UpdateDisplay decides which: an inactive object gets the final number directly, otherwise a new
 * count replaces the running one. The last number written is kept, so that a change of language
 * can write it again.
 */
namespace PexloGames;

/// <summary>A label that counts up or down to its new number. Larger changes take longer.</summary>
public sealed partial class NumberDisplayLabel : Component
{
    public float minLerpTime = 0.5f;
    public float maxLerpTime = 5;

    Label? numberLabel;
    int fromValue, toValue;
    int? written;

    public Signal StartedLerping { get; } = new();
    public Signal StoppedLerping { get; } = new();

    public bool isLerping { get; private set; }

    /// <summary>
    /// Finds or adds the label at first use, so numbers can be written before OnCreated has run.
    /// </summary>
    Label Shown => numberLabel.Alive() ?? (numberLabel = Object.Get<Label>() ?? Object.Add<Label>());

    /// <summary>Writes a number that stays as it is, and writes it anew when the language changes.</summary>
    public static void Show(Label label, int number) => (label.Object.Get<NumberDisplayLabel>() ?? label.Object.Add<NumberDisplayLabel>()).Initialize(number);

    public void Initialize(int startingValue) => UpdateDisplay(0, startingValue, instantly: true);

    public void UpdateDisplay(int from, int to, bool instantly)
    {
        if (Object.IsActive)
        {
            (fromValue, toValue) = (from, to);
            if (!instantly)
            {
                // Two counts at once would write their numbers over each other.
                StopAll();
                Start(Count(SecondsFor(from, to)));
                return;
            }
        }
        Write(to);
    }

    protected override void OnCreated()
    {
        Hear(Languages.Changed, WriteAgain);
        WriteAgain(); // the language may have changed before it showed for the first time
    }

    protected override void OnDisabled()
    {
        if (!isLerping) return;

        // Stopping the routine skips its last lines, so the final number, the signal and the flag
        // are dealt with here.
        StopAll();
        UpdateDisplay(fromValue, toValue, instantly: true);
        StoppedLerping.Raise();
        isLerping = false;
    }

    /// <summary>
    /// The time follows the relative change: from 100 to 150 takes 2.5 seconds with the default
    /// limits, while 100 to 105 would take 0.25 and is raised to 0.5. From 0 there is no relative
    /// change, so the longest time applies. The cast comes before the subtraction, so that distant
    /// numbers do not overflow.
    /// </summary>
    float SecondsFor(int from, int to) =>
        from == 0 ? maxLerpTime : Math.Clamp(maxLerpTime * MathF.Abs(((float)to - from) / from), minLerpTime, maxLerpTime);

    IEnumerator<Wait> Count(float seconds)
    {
        int shown = fromValue;
        double elapsed = 0;
        isLerping = true;
        StartedLerping.Raise();
        while (shown != toValue)
        {
            elapsed += Delta;
            // The share is capped at 1, where the result is exactly toValue, and that ends the
            // loop. A double holds every int exactly; a float would not, and large numbers might
            // never match.
            shown = (int)double.Lerp(fromValue, toValue, Math.Min(elapsed / seconds, 1));
            if (shown != written) Write(shown);
            yield return Wait.NextFrame;
        }
        isLerping = false;
        StoppedLerping.Raise();
    }

    void Write(int number)
    {
        written = number;
        Shown.text = Terms.Number(number);
    }

    void WriteAgain()
    {
        if (written is { } number) Write(number);
    }
}
