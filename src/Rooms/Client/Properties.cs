using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Rooms;

/// <summary>
/// Named values of a room or a player. What is written here can be read here at once, and soon everywhere; the last writer wins.
/// Values are bool, byte, int, double, text, byte[], int[], Vector3 or Quaternion.
/// </summary>
public sealed class Properties : IReadOnlyDictionary<string, object>
{
    readonly Dictionary<string, object> values = [];
    readonly Action<IReadOnlyDictionary<string, object?>>? write;

    internal Properties(IReadOnlyDictionary<string, object?> values, Action<IReadOnlyDictionary<string, object?>>? write = null)
    {
        Take(values);
        this.write = write;
    }

    /// <summary>The value, or the other one when there is none of exactly this type: others may have written anything.</summary>
    public T Get<T>(string key, T otherwise) => values.TryGetValue(key, out object? value) && value is T fitting ? fitting : otherwise;

    /// <param name="forward">Accepted for the sake of services that pass changes on to other systems. This one has none.</param>
    public void Set(string key, object? value, bool forward = false) => Set(new Dictionary<string, object?> { [key] = value }, forward);

    /// <summary>Null takes a value away.</summary>
    public void Set(IReadOnlyDictionary<string, object?> changes, bool forward = false) => write?.Invoke(changes);

    internal void Take(IReadOnlyDictionary<string, object?> changes)
    {
        foreach (var (key, value) in changes)
            if (value is null) values.Remove(key);
            else values[key] = value;
    }

    public object this[string key] => values[key];
    public int Count => values.Count;
    public IEnumerable<string> Keys => values.Keys;
    public IEnumerable<object> Values => values.Values;
    public bool ContainsKey(string key) => values.ContainsKey(key);
    public bool TryGetValue(string key, [MaybeNullWhen(false)] out object value) => values.TryGetValue(key, out value);
    public IEnumerator<KeyValuePair<string, object>> GetEnumerator() => values.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
