using System.Collections;

namespace PexloGames;

/// <summary>A list that parts of a scene share: things add themselves when they appear and remove themselves when they go.</summary>
public abstract class RuntimeSet<T> : DataAsset, IList
{
    [FromCode] public List<T> items = [];

    IList List => items;

    public object? this[int index]
    {
        get => List[index];
        set => List[index] = value;
    }

    public int Count => items.Count;
    public bool IsReadOnly => List.IsReadOnly;
    public bool IsFixedSize => List.IsFixedSize;
    public object SyncRoot => List.SyncRoot;
    public bool IsSynchronized => List.IsSynchronized;

    /// <summary>Returns the index of the new entry.</summary>
    public int Add(object? value) => List.Add(value);
    public bool Contains(object? value) => List.Contains(value);
    public void Clear() => List.Clear();
    public int IndexOf(object? value) => List.IndexOf(value);
    public void Insert(int index, object? value) => List.Insert(index, value);
    public void Remove(object? value) => List.Remove(value);
    public void RemoveAt(int index) => List.RemoveAt(index);
    public void CopyTo(Array array, int index) => List.CopyTo(array, index);
    public IEnumerator GetEnumerator() => List.GetEnumerator();
}
