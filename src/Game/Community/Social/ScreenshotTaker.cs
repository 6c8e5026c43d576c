namespace PexloGames;

/// <summary>Takes a screenshot. It waits while <see cref="ToggleHaltScreenshot"/> forbids it.</summary>
public sealed partial class ScreenshotTaker : Component
{
    public AudioClip? shutter;

    bool canTakeScreenshot = true;

    /// <summary>Raised before the screenshot, so that listeners can hide things.</summary>
    public Signal TakingScreenshot { get; } = new();

    /// <summary>Raised with the screenshot. Who wants only one unhears it then.</summary>
    public Signal<Texture> ScreenshotTaken { get; } = new();

    public void TakeScreenshot(Action<Texture> onScreenshotTaken)
    {
        Hear(ScreenshotTaken, onScreenshotTaken);
        Start(Capture());
    }

    IEnumerator<Wait> Capture()
    {
        TakingScreenshot.Raise();
        while (!canTakeScreenshot) yield return Wait.NextFrame;
        yield return Wait.EndOfFrame;

        SoundManager.Instance?.PlayOnce(shutter, 1);
        ScreenshotTaken.Raise(Platform.ReadScreen());
    }
}
