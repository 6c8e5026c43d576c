/*
 * Reveals a label's text by passing it a growing letter count. ResetToBeginning starts at zero,
 * Arrange spends the real time of each frame on letters and pauses, and Finish shows everything
 * and runs the Finished handlers. Show passes the state on to the label after each step.
 */
namespace Engine;

/// <summary>Writes the text of the label beside it letter by letter, even while the game is paused.</summary>
public class Typewriter : Component, IArranges
{
    public float charactersPerSecond = 20;

    /// <summary>The seconds in which a letter fades in.</summary>
    public float fadeInTime;
    public float delayOnPeriod;
    public float delayOnNewLine;

    /// <summary>
    /// The fraction of written is the progress towards the next letter; waits is the rest of a
    /// pause in seconds.
    /// </summary>
    float written, waits;

    public Handlers Finished { get; } = new();
    public bool IsWriting { get; private set; }
    public int LettersWritten => (int)written;

    public void ResetToBeginning()
    {
        written = 0;
        waits = 0;
        IsWriting = true;
        Show();
    }

    /// <summary>Shows the whole text at once.</summary>
    public void Finish()
    {
        if (!IsWriting) return;

        IsWriting = false;
        Show();
        Finished.Run();
    }

    protected internal override void OnEnabled() => ResetToBeginning();

    void IArranges.Arrange()
    {
        if (!IsWriting || Object.Get<Label>() is not { } label) return;

        // The laid-out text has no markup and includes the breaks of wrapped lines, so those cause
        // the new line delay too.
        string text = label.Layout.Written;
        float left = Time.RealDelta;
        while (left > 0 && written < text.Length)
        {
            if (waits > 0)
            {
                float waited = MathF.Min(waits, left);
                (waits, left) = (waits - waited, left - waited);
                continue;
            }
            int next = (int)written + 1;
            // At 20 letters per second, 0.12 seconds write two letters and 0.4 of a third.
            float needed = (next - written) / charactersPerSecond;
            if (needed > left)
            {
                written += left * charactersPerSecond;
                break;
            }
            (written, left) = (next, left - needed);
            waits = text[next - 1] switch { '.' or '!' or '?' => delayOnPeriod, '\n' => delayOnNewLine, _ => 0 };
        }
        // The count runs on past the end so that the last letters can fade in: 10 letters with 0.5
        // seconds at 20 per second finish at 20.
        if (written >= text.Length + fadeInTime * charactersPerSecond) Finish();
        else if (written >= text.Length) written += Time.RealDelta * charactersPerSecond;
        Show();
    }

    void Show()
    {
        if (Object.Get<Label>() is not { } label) return;
        label.Appeared = IsWriting ? written : null;
        label.FadingLetters = fadeInTime * charactersPerSecond;
    }
}
