/*
 * Stops and restarts game time under one shared key, this class's type, so repeated pauses count
 * once and a single resume ends them, unless another pauser remains.
 */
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
        TimeScaleUtility.Pause(typeof(GamePauser));
        IsGamePaused = true;
    }

    public static void ResumeGame()
    {
        TimeScaleUtility.Resume(typeof(GamePauser));
        IsGamePaused = false;
    }
}
