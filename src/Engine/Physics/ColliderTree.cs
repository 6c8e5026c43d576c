using System.Numerics;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>All colliders of a game, sorted by position. Moved ones are sorted again before the next query.</summary>
sealed class ColliderTree
{
    const float slack = 0.5f; // smaller movements need no update of the tree

    static readonly PerGame<ColliderTree> now = new(() => new ColliderTree(), lasting: true);

    sealed class Leaf(Collider collider) : IDynamicTreeProxy
    {
        public readonly Collider Collider = collider;
        public Bounds Room;

        public int SetIndex { get; set; } = -1;
        public int NodePtr { get; set; }
        public JVector Velocity => JVector.Zero;
        public JBoundingBox WorldBoundingBox => new(Room.Min, Room.Max);
    }

    readonly DynamicTree tree = new(static (_, _) => false);
    readonly Dictionary<Collider, Leaf> leaves = [];
    readonly List<Collider> outdated = [], fresh = [];
    readonly List<IDynamicTreeProxy> hits = [];

    public static ColliderTree Now => now.Value;

    /// <summary>The colliders that were added, moved or changed since contacts were last checked.</summary>
    public List<Collider> Changed { get; } = [];

    public IEnumerable<Collider> All => leaves.Keys;

    public void Add(Collider collider)
    {
        collider.Settle();
        var leaf = new Leaf(collider) { Room = Roomy(collider.Bounds) };
        leaves.Add(collider, leaf);
        tree.AddProxy(leaf, active: false);
        Changed.Add(collider);
        fresh.Add(collider);
    }

    public void Remove(Collider collider)
    {
        if (leaves.Remove(collider, out var leaf)) tree.RemoveProxy(leaf);
    }

    public void Outdate(Collider collider) => outdated.Add(collider);

    /// <summary>Checks the sizes of colliders. Once per step is enough, except for new ones, which are still being set up.</summary>
    public void LookForNewShapes()
    {
        foreach (var collider in leaves.Keys) collider.LookForNewShape();
        fresh.Clear();
    }

    public void Refresh()
    {
        foreach (var collider in fresh) collider.LookForNewShape();
        for (int i = 0; i < outdated.Count; i++)
        {
            var collider = outdated[i];
            collider.Settle();
            if (!leaves.TryGetValue(collider, out var leaf)) continue;

            Changed.Add(collider);
            var bounds = collider.Bounds;
            if (leaf.Room.Contains(bounds.Min) && leaf.Room.Contains(bounds.Max)) continue;

            leaf.Room = Roomy(bounds);
            tree.Update(leaf);
        }
        outdated.Clear();
    }

    /// <summary>Finds colliders whose area overlaps the box. The caller has to check the colliders themselves.</summary>
    public void Find(in Bounds box, List<Collider> into)
    {
        Refresh();
        hits.Clear();
        into.Clear();
        tree.Query(hits, new JBoundingBox(box.Min, box.Max));
        Take(into);
    }

    public void Find(Vector3 from, Vector3 direction, List<Collider> into)
    {
        Refresh();
        hits.Clear();
        into.Clear();
        tree.Query(hits, (JVector)from, (JVector)direction);
        Take(into);
    }

    void Take(List<Collider> into)
    {
        foreach (var hit in hits)
            if (((Leaf)hit).Collider.IsAlive) into.Add(((Leaf)hit).Collider);
    }

    static Bounds Roomy(Bounds bounds) => new(bounds.Min - new Vector3(slack), bounds.Max + new Vector3(slack));
}
