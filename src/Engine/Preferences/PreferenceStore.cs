/*
 * Keeps the values in memory together with a set of the keys that still have to be written. Reads
 * check the stored type in Get, while Set and the deletions change memory and mark the key. The
 * book collects the marked keys with TakeChanges, and marks them again with ChangeAgain if the
 * transaction fails. For a call that fails halfway, it takes a copy from Values beforehand and
 * hands it to GoBackTo.
 */
using System.Collections;
using System.Numerics;

namespace Engine;

/// <summary>Values by key; upper and lower case differ. If a value is missing or has another type, the caller's default is returned.</summary>
public sealed partial class PreferenceStore
{
    readonly PreferenceBook book;
    readonly Dictionary<string, object> values;
    readonly HashSet<string> changed = [];

    internal PreferenceStore(PreferenceBook book, Dictionary<string, object> values) => (this.book, this.values) = (book, values);

    public bool Has(string key) => values.ContainsKey(key);

    public string GetText(string key, string otherwise = "") => Get(key, otherwise);
    public int GetInt(string key, int otherwise = 0) => Get(key, otherwise);
    public float GetFloat(string key, float otherwise = 0) => Get(key, otherwise);
    public bool GetBool(string key, bool otherwise = false) => Get(key, otherwise);
    public Vector3 GetVector(string key, Vector3 otherwise = default) => Get(key, otherwise);

    public void SetText(string key, string value) => Set(key, value);
    public void SetInt(string key, int value) => Set(key, value);
    public void SetFloat(string key, float value) => Set(key, value);
    public void SetVector(string key, Vector3 value) => Set(key, value);

    /// <summary>Returns false if the value was refused.</summary>
    public bool SetBool(string key, bool value) => Set(key, value);
    public int[] GetInts(string key, int otherwise = 0, int count = 0) => GetArray(key, otherwise, count);
    public string[] GetTexts(string key, string otherwise = "", int count = 0) => GetArray(key, otherwise, count);
    /// <summary>
    /// Cloned, so that later edits to the caller's array cannot change the stored one without
    /// marking the key.
    /// </summary>
    public void SetInts(string key, int[] value) => Set(key, value.Clone());
    public void SetTexts(string key, string[] value) => Set(key, value.Clone());

    public void Delete(string key)
    {
        if (!book.RefusesWrites && values.Remove(key)) changed.Add(key);
    }

    public void DeleteAll()
    {
        if (book.RefusesWrites) return;

        // Marked before the clearing, which would lose the keys.
        changed.UnionWith(values.Keys);
        values.Clear();
    }

    public void DeleteAllThatBeginWith(string prefix)
    {
        foreach (string key in values.Keys.Where(key => key.StartsWith(prefix, StringComparison.Ordinal)).ToArray()) Delete(key);
    }

    /// <summary>Writes both stores to disk at once.</summary>
    public void Save() => book.SaveNow();

    /// <summary>Adds all changes since the last call to a list. A deleted value is null.</summary>
    internal void TakeChanges(bool isProtected, List<PreferenceChange> into)
    {
        // A key set to 3 and then deleted in one frame gives a single change with null, because
        // only the latest state is looked up.
        foreach (string key in changed) into.Add(new(isProtected, key, values.GetValueOrDefault(key)));
        changed.Clear();
    }

    /// <summary>
    /// Read lazily from the live dictionary, so it has to be used up before a value changes.
    /// </summary>
    internal IEnumerable<PreferenceChange> All(bool isProtected) => values.Select(entry => new PreferenceChange(isProtected, entry.Key, entry.Value));

    internal bool HasChanged => changed.Count > 0;

    /// <summary>All values as they are now.</summary>
    internal IReadOnlyDictionary<string, object> Values => new Dictionary<string, object>(values);

    internal void GoBackTo(IReadOnlyDictionary<string, object> before)
    {
        foreach (string key in values.Keys.Where(key => !before.ContainsKey(key)).ToArray())
        {
            values.Remove(key);
            changed.Add(key);
        }
        foreach (var (key, value) in before)
        {
            // Compares references, which is enough because Set puts in a new object only for a
            // different value. Restored keys are marked too, as the file may already hold the
            // newer value.
            if (values.GetValueOrDefault(key) == value) continue;
            values[key] = value;
            changed.Add(key);
        }
    }

    /// <summary>
    /// Takes only the key, so the next attempt writes the value of that time and not the one that
    /// failed.
    /// </summary>
    internal void ChangeAgain(string key) => changed.Add(key);

    T Get<T>(string key, T otherwise)
    {
        if (!values.TryGetValue(key, out var value)) return otherwise;
        // Nothing is converted: an int read with GetFloat gives the default.
        if (value is T wanted) return wanted;

        Log.Warning($"The preference '{key}' is a {value.GetType().Name}, not a {typeof(T).Name}");
        return otherwise;
    }

    T[] GetArray<T>(string key, T otherwise, int count)
    {
        // A stored array keeps its own length. The count matters only without one: 3 with a
        // default of 7 gives 7, 7, 7.
        if (Get<T[]?>(key, null) is { } stored) return (T[])stored.Clone();

        var result = new T[count];
        Array.Fill(result, otherwise);
        return result;
    }

    bool Set(string key, object value)
    {
        if (book.RefusesWrites) return false;
        // Compares arrays by their elements, so setting 1, 2 over 1, 2 writes nothing and still
        // counts as accepted.
        if (values.TryGetValue(key, out var before) && StructuralComparisons.StructuralEqualityComparer.Equals(before, value)) return true;

        values[key] = value;
        changed.Add(key);
        return true;
    }
}

/// <summary>A value to be written. Null deletes it.</summary>
readonly record struct PreferenceChange(bool IsProtected, string Key, object? Value);
