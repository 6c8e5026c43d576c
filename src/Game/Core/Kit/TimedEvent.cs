namespace PexloGames;

/// <summary>An event of limited length whose end is saved, so that it also runs out while the game is closed.</summary>
public sealed class TimedEvent
{
    const string EXPIRY_KEY_PREFIX = "ExpiryFor";

    readonly string uniqueKeySuffix;

    public CountdownTimer ExpiryTimer { get; private set; }
    public bool EventIsOver => TimeProvider.TimeHasPassed(ExpiryTimer.EndTime);

    string Key => EXPIRY_KEY_PREFIX + uniqueKeySuffix;

    /// <summary>Continues the event if its end was saved; otherwise the event begins now.</summary>
    public TimedEvent(string uniqueKey, TimeSpan timeForEvent)
    {
        ArgumentException.ThrowIfNullOrEmpty(uniqueKey);
        uniqueKeySuffix = uniqueKey;
        ExpiryTimer = LoadOrBegin(timeForEvent);
    }

    public static TimedEvent LoadTimedEvent(string uniqueKey, TimeSpan timeForEvent, out bool hadStoredTime)
    {
        hadStoredTime = PreferencesUtility.GetDateTime(EXPIRY_KEY_PREFIX + uniqueKey) is not null;
        return new(uniqueKey, timeForEvent);
    }

    public void StartAgain(TimeSpan timeForEvent)
    {
        ClearSavedExpiryTime();
        ExpiryTimer = LoadOrBegin(timeForEvent);
    }

    public void ClearSavedExpiryTime() => Preferences.Protected.Delete(Key);

    CountdownTimer LoadOrBegin(TimeSpan length)
    {
        if (PreferencesUtility.GetDateTime(Key) is { } stored) return new(stored);

        var end = TimeProvider.Now + length;
        PreferencesUtility.SaveDateTime(Key, end);
        return new(end);
    }
}
