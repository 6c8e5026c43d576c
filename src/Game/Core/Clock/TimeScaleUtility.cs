namespace PexloGames;

/// <summary>Pauses, slows and resumes the game's time, and tells listeners when it changes.</summary>
public static class TimeScaleUtility
{
    static readonly PerGame<Signal<object?, TimeScaleEventArgs>> timeScaleChanged = new(() => new());

    /// <summary>Everybody who has paused the game and not resumed it yet. Destroyed objects do not count.</summary>
    static readonly PerGame<HashSet<object>> pausers = new(() => []);

    /// <summary>Those who show something that needs time, whoever has paused the game.</summary>
    static readonly PerGame<HashSet<object>> shows = new(() => []);

    /// <summary>Raised on every call, even if the scale stays the same.</summary>
    public static Signal<object?, TimeScaleEventArgs> TimeScaleChanged => timeScaleChanged.Value;

    /// <summary>Stops the game's time until this caller, and everybody else who paused it, has called <see cref="Resume"/>.</summary>
    public static void Pause(object by)
    {
        pausers.Value.Add(by);
        if (!IsShowOn) SetTimeScale(0);
    }

    public static void Resume(object by)
    {
        if (pausers.Value.Remove(by)) ForgetGone();
    }

    /// <summary>Lets time go on if all who paused it are gone, as after a change of rooms.</summary>
    public static void ResumeForGone()
    {
        if (pausers.Value.Count > 0) ForgetGone();
    }

    /// <summary>Lets time go on for a film, or a show on a page, also if a lesson holds the world still.</summary>
    public static void RunFor(object show)
    {
        shows.Value.Add(show);
        if (Time.Scale == 0) SetTimeScale(1);
    }

    /// <summary>Stops time again after the show, if somebody still keeps the game paused.</summary>
    public static void PauseAgain(object after)
    {
        if (!shows.Value.Remove(after)) return;

        ResumeForGone();
        if (pausers.Value.Count > 0 && !IsShowOn) SetTimeScale(0);
    }

    static bool IsShowOn
    {
        get
        {
            shows.Value.RemoveWhere(static who => who is Component { IsAlive: false });
            return shows.Value.Count > 0;
        }
    }

    static void ForgetGone()
    {
        pausers.Value.RemoveWhere(static who => who is Component { IsAlive: false });
        if (pausers.Value.Count == 0) SetTimeScale(1);
    }

    /// <summary>Sets the speed of time whatever the reasons for a pause. To stop the game for a while, call <see cref="Pause"/>.</summary>
    public static void SetTimeScale(float newTimeScale)
    {
        Time.Scale = newTimeScale;
        timeScaleChanged.Value.Raise(null, new TimeScaleEventArgs(newTimeScale));
    }
}
