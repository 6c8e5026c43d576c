namespace PexloGames;

public static class GamePauser
{
    static readonly PerGame<bool> isGamePaused = new(() => false);

    /// <summary>Only a flag that others can read: setting it does not stop the game's time.</summary>
    public static bool IsGamePaused
    {
        get => isGamePaused.Value;
        set => isGamePaused.Value = value;
    }

    public static void PauseGame()
    {
        TimeScaleUtility.Pause(typeof(GamePauser));
        IsGamePaused = true;
    }

    public static void ResumeGame()
    {
        TimeScaleUtility.Resume(typeof(GamePauser));
        IsGamePaused = false;
    }
}
