namespace PexloGames;

/// <summary>Takes a screenshot. It waits while <see cref="ToggleHaltScreenshot"/> forbids it.</summary>
public sealed partial class ScreenshotTaker : Component
{
    public AudioClip? shutter;

    bool canTakeScreenshot = true;

    /// <summary>Raised before the screenshot, so that listeners can hide things.</summary>
    public event Action? TakingScreenshot;

    /// <summary>Called with the screenshot. Listeners have to remove themselves.</summary>
    public Action<Texture>? ScreenshotTaken { get; set; }

    public void TakeScreenshot(Action<Texture> onScreenshotTaken)
    {
        ScreenshotTaken += onScreenshotTaken;
        Start(Capture());
    }

    IEnumerator<Wait> Capture()
    {
        TakingScreenshot?.Invoke();
        while (!canTakeScreenshot) yield return Wait.NextFrame;
        yield return Wait.EndOfFrame;

        SoundManager.Instance?.PlayOnce(shutter, 1);
        ScreenshotTaken?.Invoke(Platform.ReadScreen());
    }
}
