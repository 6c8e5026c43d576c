namespace PexloGames;

/// <summary>The one way to slow, stop and resume the game's time: whoever cares hears of it.</summary>
public static class TimeScaleUtility
{
    static readonly PerGame<EventHandler<TimeScaleEventArgs>?> timeScaleChanged = new(() => null);

    /// <summary>On every call, also when the scale stays as it was.</summary>
    public static event EventHandler<TimeScaleEventArgs>? TimeScaleChanged
    {
        add => timeScaleChanged.Value += value;
        remove => timeScaleChanged.Value -= value;
    }

    public static void SetTimeScale(float newTimeScale)
    {
        Time.Scale = newTimeScale;
        timeScaleChanged.Value?.Invoke(null, new TimeScaleEventArgs(newTimeScale));
    }
}
