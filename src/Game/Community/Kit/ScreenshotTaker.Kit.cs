namespace PexloGames;

public partial class ScreenshotTaker
{
    /// <summary>False delays screenshots, and true allows them again.</summary>
    [ByName] public void ToggleHaltScreenshot(bool toggle) => canTakeScreenshot = toggle;
}
