namespace PexloGames;

/// <summary>A date in plain numbers, so that content and saves can hold it.</summary>
[ContentRecord]
public sealed class SerializableDateTime
{
    public int second, minute, hour, day, month, year;

    public static SerializableDateTime CreateSerializableDateTime(DateTime date) => new()
    {
        second = date.Second, minute = date.Minute, hour = date.Hour, day = date.Day, month = date.Month, year = date.Year,
    };

    /// <summary>Converts to a date. Null and numbers that form no date give the earliest date there is.</summary>
    public static DateTime SerializableToDateTime(SerializableDateTime? date)
    {
        if (date is null) return DateTime.MinValue;
        try
        {
            return new(date.year, date.month, date.day, date.hour, date.minute, date.second);
        }
        catch (ArgumentOutOfRangeException)
        {
            return DateTime.MinValue;
        }
    }

    public override string ToString() => $"{day}/{month}/{year} at {hour}:{minute}:{second}";
}
