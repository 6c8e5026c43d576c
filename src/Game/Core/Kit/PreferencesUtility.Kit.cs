/*
 * Saves and reads arrays and dates by key. Arrays go through Preferences.Plain, while the check
 * for a saved date asks Preferences.Protected. Reading a text array may also write, because one
 * that is too short is grown and saved.
 */
namespace PexloGames;

public static partial class PreferencesUtility
{
    public static void ClearBoolArray(bool[] boolArray, string key)
    {
        // Clears the caller's own array, so its flags are false in memory as well as in the save.
        Array.Clear(boolArray);
        Preferences.Plain.SetBools(key, boolArray);
    }

    public static string[] GetStringArray(string key, string defaultValue, int defaultSize)
    {
        string[] stored = Preferences.Plain.GetTexts(key, defaultValue, defaultSize);
        // With 3 texts stored and a default size of 5, the array grows to 5 and is saved; a longer
        // one is returned whole, not cut.
        return stored.Length < defaultSize ? ResizePrefArray(stored, key, defaultValue, defaultSize) : stored;
    }

    public static string[] ResizePrefArray(string[] oldStringArray, string key, string defaultValue, int newSize)
    {
        string[] grown = Grown(oldStringArray, defaultValue, newSize);
        Preferences.Plain.SetTexts(key, grown);
        return grown;
    }

    /// <summary>Saves the date that lies this far from now, unless a date is saved already.</summary>
    public static bool SaveDateTime(string key, int length, TimeUnit timeUnit)
    {
        // Keeps a running period from starting again: a second call returns false and leaves the
        // first date as it is.
        if (Preferences.Protected.Has(key)) return false;

        SaveDateTime(key, GenerateDateTimeFromNow(length, timeUnit));
        return true;
    }

    public static DateTime GetDateTime(string key, DateTime defaultValue) => GetDateTime(key) ?? defaultValue;

    /// <summary>
    /// Counts from TimeProvider.Now, the same clock that CountdownTimer reads, so that saved dates
    /// and countdowns agree.
    /// </summary>
    static DateTime GenerateDateTimeFromNow(int length, TimeUnit timeUnit)
    {
        var now = TimeProvider.Now;
        switch (timeUnit)
        {
            case TimeUnit.seconds: return now.AddSeconds(length);
            case TimeUnit.minutes: return now.AddMinutes(length);
            case TimeUnit.hours: return now.AddHours(length);
            case TimeUnit.days: return now.AddDays(length);
        }
        // An unknown unit adds nothing: the error is logged and the result is the present moment.
        Debug.LogError("no such case for time unit! Fail!");
        return now;
    }
}
