namespace PexloGames;

/// <summary>What the game stores besides single values: how far the player has come, arrays that grow, and dates.</summary>
public static class PreferencesUtility
{
    public enum PrefMode { Story, Tutorial, Game }

    const string modeKey = "Mode";

    public static bool HasModeKey() => Preferences.Plain.Has(modeKey);
    public static bool ModeKeyMatches(PrefMode mode) => Preferences.Plain.GetText(modeKey) == mode.ToString();
    public static void SetModeKey(PrefMode mode) => Preferences.Plain.SetText(modeKey, mode.ToString());

    /// <summary>Deletes all that the player has and begins the game anew. Until then the old game cannot write anything back.</summary>
    public static void ClearPreferences()
    {
        Preferences.Plain.DeleteAll();
        Preferences.Protected.DeleteAll();
        Preferences.RefusesWrites = true;
        if (TransDDOL.Instance is { isLoading: false } switcher) switcher.LoadSceneDirect(SceneNames.INIT_SCENE);
        else Scenes.StartOver(SceneNames.INIT_SCENE);
    }

    public static void ClearBoolArray(bool[] boolArray, string key)
    {
        Array.Clear(boolArray);
        Preferences.Plain.SetBools(key, boolArray);
    }

    public static void ClearIntArray(int[] intArray, string key, int value = 0)
    {
        Array.Fill(intArray, value);
        Preferences.Plain.SetInts(key, intArray);
    }

    /// <summary>At least so many; what is stored is never shortened.</summary>
    public static int[] GetIntArray(string key, int defaultValue, int defaultSize)
    {
        int[] stored = Preferences.Plain.GetInts(key, defaultValue, defaultSize);
        return stored.Length < defaultSize ? ResizePrefArray(stored, key, defaultValue, defaultSize) : stored;
    }

    public static string[] GetStringArray(string key, string defaultValue, int defaultSize)
    {
        string[] stored = Preferences.Plain.GetTexts(key, defaultValue, defaultSize);
        return stored.Length < defaultSize ? ResizePrefArray(stored, key, defaultValue, defaultSize) : stored;
    }

    public static int[] ResizePrefArray(int[] oldIntArray, string key, int defaultValue, int newSize)
    {
        int[] grown = Grown(oldIntArray, defaultValue, newSize);
        Preferences.Plain.SetInts(key, grown);
        return grown;
    }

    public static string[] ResizePrefArray(string[] oldStringArray, string key, string defaultValue, int newSize)
    {
        string[] grown = Grown(oldStringArray, defaultValue, newSize);
        Preferences.Plain.SetTexts(key, grown);
        return grown;
    }

    public static void SaveDateTime(string key, DateTime dateTime) => Preferences.Protected.SetText(key, DateText.Write(dateTime));

    /// <summary>Stores the date so far from now, unless there is one already.</summary>
    public static bool SaveDateTime(string key, int length, TimeUnit timeUnit)
    {
        if (Preferences.Protected.Has(key)) return false;

        SaveDateTime(key, GenerateDateTimeFromNow(length, timeUnit));
        return true;
    }

    /// <summary>Null also if the stored text is no date.</summary>
    public static DateTime? GetDateTime(string key) => DateText.Read(Preferences.Protected.GetText(key));
    public static DateTime GetDateTime(string key, DateTime defaultValue) => GetDateTime(key) ?? defaultValue;
    public static void ClearDateTimePref(string key) => Preferences.Protected.Delete(key);

    /// <summary>What is no date counts as now, so that the others keep their places.</summary>
    public static DateTime[] GetDateTimeArray(string key) => [.. Preferences.Plain.GetTexts(key).Select(text => DateText.Read(text) ?? TimeProvider.Now)];
    public static void SetDateTimeArray(string key, IList<DateTime> dateTimes) => Preferences.Plain.SetTexts(key, [.. dateTimes.Select(DateText.Write)]);

    static T[] Grown<T>(T[] old, T defaultValue, int newSize)
    {
        var grown = new T[newSize];
        old.CopyTo(grown, 0);
        Array.Fill(grown, defaultValue, old.Length, newSize - old.Length);
        return grown;
    }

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
        Debug.LogError("no such case for time unit! Fail!");
        return now;
    }
}
