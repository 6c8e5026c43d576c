namespace PexloGames;

/// <summary>Takes a picture of the finished screen, as soon as nothing is on it that should not be in the picture.</summary>
public sealed class ScreenshotTaker : Component
{
    public AudioClip? shutter;

    bool canTakeScreenshot = true;

    /// <summary>A moment to hide what does not belong in it.</summary>
    public event Action? TakingScreenshot;

    /// <summary>Whoever asked for one stops listening when he has it.</summary>
    public Action<Texture>? ScreenshotTaken { get; set; }

    public void TakeScreenshot(Action<Texture> onScreenshotTaken)
    {
        ScreenshotTaken += onScreenshotTaken;
        Start(Capture());
    }

    /// <summary>False holds pictures back, true lets them be taken.</summary>
    [ByName] public void ToggleHaltScreenshot(bool toggle) => canTakeScreenshot = toggle;

    IEnumerator<Wait> Capture()
    {
        TakingScreenshot?.Invoke();
        while (!canTakeScreenshot) yield return Wait.NextFrame;
        yield return Wait.EndOfFrame;

        SoundManager.Instance?.PlayOnce(shutter, 1);
        ScreenshotTaken?.Invoke(Platform.ReadScreen());
    }
}
