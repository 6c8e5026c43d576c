/*
 * Forwards reads and writes by key to two preference stores. Single values go to the store that
 * the constructor flag selects, while arrays go to the plain store whatever the flag says. Key
 * checks, deletion and saving use the store of single values. No value is cached here.
 */
namespace PexloGames;

/// <summary>The player's preferences as an <see cref="IDataStore"/>. Arrays always lie in the plain store, which is not protected.</summary>
public sealed class PrefsDataStore(bool useProtectedPrefs = true) : IDataStore
{
    /// <summary>
    /// The flag is never reassigned, so the choice holds for the life of the object. A single value
    /// written through an object with one flag setting is looked up in the other store by an object
    /// with the opposite setting.
    /// </summary>
    PreferenceStore Singles => useProtectedPrefs ? Preferences.Protected : Preferences.Plain;
    static PreferenceStore Arrays => Preferences.Plain;

    public bool HasKey(string key) => Singles.Has(key);
    public void DeleteKey(string key) => Singles.Delete(key);
    public bool GetBool(string key, bool defaultValue) => Singles.GetBool(key, defaultValue);
    public void SetBool(string key, bool value) => Singles.SetBool(key, value);
    public bool[] GetBoolArray(string key, bool defaultValue, int defaultSize) => Arrays.GetBools(key, defaultValue, defaultSize);
    public void SetBoolArray(string key, bool[] boolArray) => Arrays.SetBools(key, boolArray);
    public int GetInt(string key, int defaultValue) => Singles.GetInt(key, defaultValue);
    public void SetInt(string key, int value) => Singles.SetInt(key, value);
    public int[] GetIntArray(string key, int defaultValue, int defaultSize) => Arrays.GetInts(key, defaultValue, defaultSize);
    public void SetIntArray(string key, int[] intArray) => Arrays.SetInts(key, intArray);
    public string GetString(string key, string defaultValue) => Singles.GetText(key, defaultValue);
    public void SetString(string key, string value) => Singles.SetText(key, value);
    public string[] GetStringArray(string key, string defaultValue, int defaultSize) => Arrays.GetTexts(key, defaultValue, defaultSize);
    public void SetStringArray(string key, string[] stringArray) => Arrays.SetTexts(key, stringArray);
    public void Save() => Singles.Save();
}
