/*
 * Describes a store for flags, whole numbers, texts and arrays of them. Readers bring their own
 * default, so a missing key need not be checked first.
 */
namespace PexloGames;

/// <summary>A store of values by key.</summary>
public interface IDataStore
{
    bool HasKey(string key);
    void DeleteKey(string key);
    bool GetBool(string key, bool defaultValue);
    void SetBool(string key, bool value);
    /// <summary>
    /// The one default value stands for each element, and the size says how many there are.
    /// </summary>
    bool[] GetBoolArray(string key, bool defaultValue, int defaultSize);
    void SetBoolArray(string key, bool[] boolArray);
    int GetInt(string key, int defaultValue);
    void SetInt(string key, int value);
    int[] GetIntArray(string key, int defaultValue, int defaultSize);
    void SetIntArray(string key, int[] intArray);
    string GetString(string key, string defaultValue);
    void SetString(string key, string value);
    string[] GetStringArray(string key, string defaultValue, int defaultSize);
    void SetStringArray(string key, string[] stringArray);
    /// <summary>
    /// Separate from the setters, so call it after the last change that must last.
    /// </summary>
    void Save();
}
