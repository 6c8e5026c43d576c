using System.Numerics;

namespace Engine;

/// <summary>The triangles of a mesh, halved again and again, so that those near a place are found quickly.</summary>
sealed class TriangleTree
{
    const int fewEnough = 4;

    /// <summary>The two halves stand behind one another; a branch that is not divided names its triangles.</summary>
    record struct Branch(Bounds Bounds, int First, int Count);

    readonly int[] corners; // three a triangle
    readonly List<Branch> branches = [];

    public Vector3[] Corners { get; }
    public Bounds Bounds => branches.Count == 0 ? default : branches[0].Bounds;

    public (Vector3 A, Vector3 B, Vector3 C) this[int i] => (Corners[corners[i * 3]], Corners[corners[i * 3 + 1]], Corners[corners[i * 3 + 2]]);

    public TriangleTree(Vector3[] positions, int[] triangles)
    {
        Corners = positions;
        corners = new int[triangles.Length];
        int count = triangles.Length / 3;
        if (count == 0) return;

        var middles = new Vector3[count];
        for (int i = 0; i < count; i++)
            middles[i] = (positions[triangles[i * 3]] + positions[triangles[i * 3 + 1]] + positions[triangles[i * 3 + 2]]) / 3;
        var order = Enumerable.Range(0, count).ToArray();
        branches.Add(default);
        Divide(0, 0, count);

        void Divide(int branch, int first, int length)
        {
            var span = order.AsSpan(first, length);
            var bounds = OfTriangle(span[0]);
            foreach (int i in span) bounds = bounds.With(OfTriangle(i));
            if (length <= fewEnough)
            {
                for (int i = 0; i < length; i++) triangles.AsSpan(span[i] * 3, 3).CopyTo(corners.AsSpan((first + i) * 3));
                branches[branch] = new(bounds, first, length);
                return;
            }

            var size = bounds.Size;
            int axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
            span.Sort((a, b) => middles[a][axis].CompareTo(middles[b][axis]));
            int halves = branches.Count;
            branches[branch] = new(bounds, halves, 0);
            branches.Add(default);
            branches.Add(default);
            Divide(halves, first, length / 2);
            Divide(halves + 1, first + length / 2, length - length / 2);
        }

        Bounds OfTriangle(int i) => Bounds.Of([positions[triangles[i * 3]], positions[triangles[i * 3 + 1]], positions[triangles[i * 3 + 2]]]);
    }

    public void Find(in Bounds near, List<int> into)
    {
        if (branches.Count > 0) Find(0, near, into);
    }

    void Find(int at, in Bounds near, List<int> into)
    {
        var (bounds, first, count) = branches[at];
        if (!bounds.Meets(near)) return;

        for (int i = 0; i < count; i++) into.Add(first + i);
        if (count > 0) return;
        Find(first, near, into);
        Find(first + 1, near, into);
    }

    /// <summary>The nearest front side within the distance, which then is the distance to it.</summary>
    public bool Meets(Vector3 from, Vector3 direction, ref float distance, out Vector3 normal)
    {
        normal = default;
        return branches.Count > 0 && Meets(0, from, direction, ref distance, ref normal);
    }

    bool Meets(int at, Vector3 from, Vector3 direction, ref float distance, ref Vector3 normal)
    {
        var (bounds, first, count) = branches[at];
        if (!bounds.Meets(from, direction, distance, out _, out _)) return false;
        if (count == 0) return Meets(first, from, direction, ref distance, ref normal) | Meets(first + 1, from, direction, ref distance, ref normal);

        bool meets = false;
        for (int i = first; i < first + count; i++)
        {
            var (a, b, c) = this[i];
            if (!Piece.Triangle(a, b, c).Meets(from, direction, out float here, out var up) || here > distance) continue;
            (distance, normal, meets) = (here, up, true);
        }
        return meets;
    }
}
