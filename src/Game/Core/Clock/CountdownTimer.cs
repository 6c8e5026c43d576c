namespace PexloGames;

/// <summary>The time left until a date, as numbers and as text.</summary>
public sealed partial class CountdownTimer(DateTime endTime)
{
    const string days = " days ", hours = " hours ", minutes = " minutes ", seconds = " seconds ";

    public DateTime EndTime { get; } = endTime;

    public string GetCountdownString(bool useLongFormat = false) => useLongFormat ? GetCountdownStringLong() : GetCountdownStringShort();
    public string GetCountdownStringLong() => GetCountdownString(EndTime, days, hours, minutes, " seconds");
    public string GetCountdownStringShort() => GetCountdownString(EndTime, Terms.Say("d") + " ", Terms.Say("h") + " ", Terms.Say("m") + " ", Terms.Say("s"));

    /// <summary>The remaining time with each unit on a line of its own.</summary>
    public static string GetCountdownStringWithLineBreaks(DateTime endTime)
    {
        var left = endTime - TimeProvider.Now;
        return GetCountdownString(endTime, Unit("day", left.Days), Unit("hour", left.Hours), Unit("minute", left.Minutes), Unit("second", left.Seconds),
            addLinebreaks: true);

        static string Unit(string one, int number) => " " + Terms.Say(number == 1 ? one : one + "s");
    }

    /// <summary>Seconds are left out while there are whole days. When the time is over, the text says 0 minutes and 0 seconds.</summary>
    public static string GetCountdownString(DateTime endTime, string days = days, string hours = hours, string mins = minutes, string secs = seconds,
        bool addLinebreaks = false)
    {
        var left = endTime - TimeProvider.Now;
        string pause = addLinebreaks ? "\n" : "";
        if (left <= TimeSpan.Zero) return $"0{mins}{pause}0{secs}";
        if (left.Days > 0) return $"{left.Days}{days}{pause}{left.Hours}{hours}{pause}{left.Minutes}{mins}";

        string hoursLeft = left.Hours > 0 ? $"{left.Hours}{hours}{pause}" : "";
        return $"{hoursLeft}{left.Minutes}{mins}{pause}{left.Seconds}{secs}";
    }
}
