namespace PexloGames;

/// <summary>The one way to slow, stop and resume the game's time: whoever cares hears of it.</summary>
public static class TimeScaleUtility
{
    static readonly PerGame<EventHandler<TimeScaleEventArgs>?> timeScaleChanged = new(() => null);

    /// <summary>Whoever has paused the game and not resumed it yet. Destroyed ones do not count.</summary>
    static readonly PerGame<HashSet<object>> pausers = new(() => []);

    /// <summary>On every call, also when the scale stays as it was.</summary>
    public static event EventHandler<TimeScaleEventArgs>? TimeScaleChanged
    {
        add => timeScaleChanged.Value += value;
        remove => timeScaleChanged.Value -= value;
    }

    /// <summary>The game stands still until the same one, and everybody else who has paused it, lets it go on.</summary>
    public static void Pause(object by)
    {
        pausers.Value.Add(by);
        SetTimeScale(0);
    }

    public static void Resume(object by)
    {
        if (!pausers.Value.Remove(by)) return;

        pausers.Value.RemoveWhere(static who => who is Component { IsAlive: false });
        if (pausers.Value.Count == 0) SetTimeScale(1);
    }

    /// <summary>For all, whoever has paused it. What needs the game to stand still for a while calls <see cref="Pause"/>.</summary>
    public static void SetTimeScale(float newTimeScale)
    {
        Time.Scale = newTimeScale;
        timeScaleChanged.Value?.Invoke(null, new TimeScaleEventArgs(newTimeScale));
    }
}
