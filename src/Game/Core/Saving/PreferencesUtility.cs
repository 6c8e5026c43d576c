namespace PexloGames;

/// <summary>Helpers for saved data beyond single values: the player's progress, arrays that grow, and dates.</summary>
public static partial class PreferencesUtility
{
    public enum PrefMode { Story, Tutorial, Game }

    const string modeKey = "Mode";

    public static bool HasModeKey() => Preferences.Plain.Has(modeKey);
    public static bool ModeKeyMatches(PrefMode mode) => Preferences.Plain.GetText(modeKey) == mode.ToString();
    public static void SetModeKey(PrefMode mode) => Preferences.Plain.SetText(modeKey, mode.ToString());

    /// <summary>Deletes everything saved and restarts the game.</summary>
    public static void ClearPreferences()
    {
        Preferences.Plain.DeleteAll();
        Preferences.Protected.DeleteAll();
        StartFromSaves();
    }

    /// <summary>Restarts the game. Until then nothing can be saved, or the old game would write its state back.</summary>
    public static void StartFromSaves()
    {
        if (Preferences.RefusesWrites) return; // it is on its way

        Preferences.RefusesWrites = true;
        if (TransDDOL.Instance is { isLoading: false } switcher) switcher.LoadSceneDirect(SceneNames.INIT_SCENE);
        else Scenes.StartOver(SceneNames.INIT_SCENE);
    }

    public static void ClearIntArray(int[] intArray, string key, int value = 0)
    {
        Array.Fill(intArray, value);
        Preferences.Plain.SetInts(key, intArray);
    }

    /// <summary>Reads an array of at least this size. A longer one that is saved is not cut.</summary>
    public static int[] GetIntArray(string key, int defaultValue, int defaultSize)
    {
        int[] stored = Preferences.Plain.GetInts(key, defaultValue, defaultSize);
        return stored.Length < defaultSize ? ResizePrefArray(stored, key, defaultValue, defaultSize) : stored;
    }

    public static int[] ResizePrefArray(int[] oldIntArray, string key, int defaultValue, int newSize)
    {
        int[] grown = Grown(oldIntArray, defaultValue, newSize);
        Preferences.Plain.SetInts(key, grown);
        return grown;
    }

    public static void SaveDateTime(string key, DateTime dateTime) => Preferences.Protected.SetText(key, DateText.Write(dateTime));

    /// <summary>The saved date, or null if there is none or the text is no date.</summary>
    public static DateTime? GetDateTime(string key) => DateText.Read(Preferences.Protected.GetText(key));
    public static void ClearDateTimePref(string key) => Preferences.Protected.Delete(key);

    /// <summary>A text that is no date is read as now, so that the other entries keep their index.</summary>
    public static DateTime[] GetDateTimeArray(string key) => [.. Preferences.Plain.GetTexts(key).Select(text => DateText.Read(text) ?? TimeProvider.Now)];
    public static void SetDateTimeArray(string key, IList<DateTime> dateTimes) => Preferences.Plain.SetTexts(key, [.. dateTimes.Select(DateText.Write)]);

    static T[] Grown<T>(T[] old, T defaultValue, int newSize)
    {
        var grown = new T[newSize];
        old.CopyTo(grown, 0);
        Array.Fill(grown, defaultValue, old.Length, newSize - old.Length);
        return grown;
    }
}
