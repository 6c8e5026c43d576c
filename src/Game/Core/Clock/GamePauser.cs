namespace PexloGames;

public static class GamePauser
{
    static readonly PerGame<bool> isGamePaused = new(() => false);

    /// <summary>A note only: setting it pauses nothing.</summary>
    public static bool IsGamePaused
    {
        get => isGamePaused.Value;
        set => isGamePaused.Value = value;
    }

    public static void PauseGame()
    {
        TimeScaleUtility.SetTimeScale(0);
        IsGamePaused = true;
    }

    public static void ResumeGame()
    {
        TimeScaleUtility.SetTimeScale(1);
        IsGamePaused = false;
    }
}
