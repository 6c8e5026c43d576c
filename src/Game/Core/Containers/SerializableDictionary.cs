namespace PexloGames;

/// <summary>
/// A table that scenes and data assets can hold. It keeps the order in which it was written, which some rules of the game follow.
/// </summary>
public class SerializableDictionary<TKey, TValue> : OrderedDictionary<TKey, TValue> where TKey : notnull
{
    public SerializableDictionary() { }

    public SerializableDictionary(IEqualityComparer<TKey> equalityComparer) : base(equalityComparer) { }

    public SerializableDictionary(IDictionary<TKey, TValue> dict) : base(dict.Count) => CopyFrom(dict);

    public void CopyFrom(IDictionary<TKey, TValue> dict)
    {
        Clear();
        foreach (var (key, value) in dict) this[key] = value;
    }
}
