/*
 * Counts clicks on a button and raises its signal when the required number is reached in time. The
 * first click starts the timer and Tick clears the count when it runs out.
 */
namespace PexloGames;

/// <summary>Raises an event when its button is clicked several times quickly.</summary>
public sealed class MultipleButtonPressDetector : Component
{
    public Button uiButton = null!;
    public int numClicksToDetect = 3;
    public float clickNumResetTime = 0.5f;

    int numClicks;
    bool timerRunning;
    float currentTime;

    public Signal MultipleClicksDetected { get; } = new();

    public void IncrementNumClicks()
    {
        numClicks++;
        timerRunning = true;
        // Equality makes further clicks before the reset raise nothing.
        if (numClicks == numClicksToDetect) MultipleClicksDetected.Raise();
    }

    protected override void OnCreated() => uiButton.Clicks.Add(IncrementNumClicks);

    protected override void Tick()
    {
        if (!timerRunning) return;

        currentTime += Time.Delta;
        if (currentTime > clickNumResetTime) (timerRunning, numClicks, currentTime) = (false, 0, 0);
    }
}
