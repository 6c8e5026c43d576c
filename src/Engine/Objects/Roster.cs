using System.Collections;

namespace Engine;

/// <summary>
/// Lists of the active components by type and the active objects by tag, for fast queries in every frame. Removed ones stay in the lists
/// until the end of the update and are skipped.
/// </summary>
sealed class Roster
{
    static readonly PerGame<Roster> now = new(() => new Roster(), lasting: true);

    /// <summary>The list for all components always exists, and the others are made from it when somebody first asks for their type.</summary>
    readonly Dictionary<Type, List<Component>> byType = new() { [typeof(Component)] = [] };
    readonly Dictionary<Type, List<List<Component>>> listsFor = [];
    readonly Dictionary<string, List<SceneObject>> byTag = [];

    public static Roster Now => now.Value;

    public List<Component> OfType(Type type) => byType.TryGetValue(type, out var list) ? list : Gather(type);

    List<Component> Gather(Type type)
    {
        List<Component> list = [.. byType[typeof(Component)].Where(type.IsInstanceOfType)];
        listsFor.Clear();
        return byType[type] = list;
    }

    public List<SceneObject> OfTag(string tag)
    {
        if (!byTag.TryGetValue(tag, out var list)) byTag[tag] = list = [];
        return list;
    }

    public void Enter(Component component)
    {
        if (component.IsKnown) return;

        component.IsKnown = true;
        var type = component.GetType();
        if (!listsFor.TryGetValue(type, out var lists)) listsFor[type] = lists = ListsFor(type);
        foreach (var list in lists) list.Add(component);
    }

    List<List<Component>> ListsFor(Type type) => [.. byType.Where(entry => entry.Key.IsAssignableFrom(type)).Select(entry => entry.Value)];

    public void Enter(SceneObject thing)
    {
        if (thing.Tag == "") return;
        var list = OfTag(thing.Tag);
        if (!list.Contains(thing)) list.Add(thing);
    }

    public void ForgetThoseThatLeft()
    {
        foreach (var list in byType.Values)
            list.RemoveAll(static component =>
            {
                if (component.IsAlive && component.Object.IsActive) return false;
                component.IsKnown = false;
                return true;
            });
        foreach (var (tag, list) in byTag)
            for (int i = list.Count - 1; i >= 0; i--)
                if (!list[i].IsAlive || !list[i].IsActive || list[i].Tag != tag) list.RemoveAt(i);
    }
}

/// <summary>The active components of a type. Iterating does not allocate, and skips components that are added meanwhile.</summary>
public readonly struct Found<T> : IEnumerable<T> where T : class
{
    readonly List<Component> list;

    internal Found(List<Component> list) => this.list = list;

    public Enumerator GetEnumerator() => new(list);
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator : IEnumerator<T>
    {
        readonly List<Component> list;
        readonly int count;
        int at;

        internal Enumerator(List<Component> list)
        {
            count = list.Count;
            this.list = list;
            at = -1;
        }

        public readonly T Current => (T)(object)list[at];
        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            while (++at < count)
                if (list[at].IsAlive && list[at].Object.IsActive) return true;
            return false;
        }

        public void Reset() => at = -1;
        public readonly void Dispose() { }
    }
}
