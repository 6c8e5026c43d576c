using System.Collections;

namespace Rooms;

/// <summary>
/// Named values of a room or a player. Changes are visible here at once and to others soon; the last change wins. Values are bool, byte,
/// int, double, text, byte[], int[], Vector3 or Quaternion; enum values are converted to numbers.
/// </summary>
public sealed class Properties : IReadOnlyDictionary<string, object?>
{
    readonly Dictionary<string, object?> values = [];

    /// <summary>The number of changes to each value that the service has not confirmed yet.</summary>
    readonly Dictionary<string, int> unconfirmed = [];
    readonly Func<IReadOnlyDictionary<string, object?>, bool>? write;

    /// <param name="write">Passes changes on, and tells whether they hold.</param>
    internal Properties(IReadOnlyDictionary<string, object?> values, Func<IReadOnlyDictionary<string, object?>, bool>? write = null)
    {
        foreach (var (key, value) in values) Put(key, value);
        this.write = write;
    }

    /// <summary>Returns the other value if there is none of this type, because other players may have written anything.</summary>
    public T Get<T>(string key, T otherwise) => values.TryGetValue(key, out object? value) && value is T fitting ? fitting : otherwise;

    /// <param name="forward">For services that pass changes on to other systems. This one knows none.</param>
    public void Set(string key, object? value, bool forward = false) => Set(new Dictionary<string, object?> { [key] = value }, forward);

    /// <summary>Null removes a value.</summary>
    public void Set(IReadOnlyDictionary<string, object?> changes, bool forward = false)
    {
        changes = Rooms.Values.Plain(changes);
        if (write?.Invoke(changes) != true) return;

        foreach (var (key, value) in changes) Put(key, value);
    }

    /// <summary>Notes that these changes were sent to the service.</summary>
    internal void ExpectConfirmation(IReadOnlyDictionary<string, object?> changes)
    {
        foreach (string key in changes.Keys) unconfirmed[key] = unconfirmed.GetValueOrDefault(key) + 1;
    }

    internal void ForgetUnconfirmed() => unconfirmed.Clear();

    /// <summary>
    /// Applies values from the service. Values that were changed here since then are kept, because the service will receive that change
    /// too.
    /// </summary>
    /// <param name="isConfirmation">It answers a write made here.</param>
    /// <returns>What has been taken over.</returns>
    internal Dictionary<string, object?> Take(Dictionary<string, object?> current, bool isConfirmation)
    {
        var taken = new Dictionary<string, object?>(current.Count);
        foreach (var (key, value) in current)
        {
            int open = unconfirmed.GetValueOrDefault(key);
            if (isConfirmation && open > 0) unconfirmed[key] = --open;
            if (open > 0) continue;

            unconfirmed.Remove(key);
            Put(key, value);
            taken[key] = value;
        }
        return taken;
    }

    void Put(string key, object? value)
    {
        if (value is null) values.Remove(key);
        else values[key] = value;
    }

    public object? this[string key] => values[key];
    public int Count => values.Count;
    public IEnumerable<string> Keys => values.Keys;
    public IEnumerable<object?> Values => values.Values;
    public bool ContainsKey(string key) => values.ContainsKey(key);
    public bool TryGetValue(string key, out object? value) => values.TryGetValue(key, out value);
    public IEnumerator<KeyValuePair<string, object?>> GetEnumerator() => values.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
