namespace PexloGames;

/// <summary>
/// The time in the zone where the save was begun, wherever the machine is now, so that a trip or summer time does not move the ends of
/// waits. Changing the machine's clock during the game has no effect.
/// </summary>
public sealed class UnbiasedTimeProvider : TimeProvider
{
    const string minutesAheadKey = "MinutesAheadOfUtc";

    protected override DateTime NowImpl()
    {
        var saves = Preferences.Protected;
        int here = (int)Platform.ZoneOffset.TotalMinutes;
        if (!saves.Has(minutesAheadKey)) saves.SetInt(minutesAheadKey, here);
        return Platform.UtcNow.AddMinutes(saves.GetInt(minutesAheadKey, here));
    }
}
