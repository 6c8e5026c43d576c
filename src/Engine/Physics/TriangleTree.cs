/*
 * Sorts the triangles of a mesh into nested boxes, so that a search can skip whole groups whose
 * box it misses. The constructor builds everything: Divide fills one branch and calls itself for
 * both halves, and Part decides which triangle goes where. Afterwards Find collects candidates for
 * a box and Meets follows a ray, both starting at branch 0. Triangle numbers are those of the
 * tree's own order, as the indexer expects them, not those of the array passed in.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A search tree for the triangles of a mesh.</summary>
sealed class TriangleTree
{
    const int fewEnough = 4;

    /// <summary>A node of the tree. Its two halves are neighbours; a leaf contains a range of triangles.</summary>
    record struct Branch(Bounds Bounds, int First, int Count);

    readonly int[] corners; // three for each triangle
    /// <summary>
    /// With Count 0, First is the index of the first half, and the second half follows it.
    /// Otherwise First is the first triangle of a leaf.
    /// </summary>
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

        var boxes = new Bounds[count];
        var order = new int[count];
        for (int i = 0; i < count; i++)
        {
            var (a, b, c) = (positions[triangles[i * 3]], positions[triangles[i * 3 + 1]], positions[triangles[i * 3 + 2]]);
            boxes[i] = new(Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
            order[i] = i;
        }
        branches.Add(default);
        Divide(0, 0, count);

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        void Divide(int branch, int first, int length)
        {
            var span = order.AsSpan(first, length);
            var bounds = boxes[span[0]];
            foreach (int i in span) bounds = bounds.With(boxes[i]);
            if (length <= fewEnough)
            {
                // The order holds the old triangle numbers. Copying their corners leaf by leaf
                // makes each leaf a gapless range: if old triangle 7 comes to place 9, corners 21
                // to 23 go to 27 to 29.
                for (int i = 0; i < length; i++) triangles.AsSpan(span[i] * 3, 3).CopyTo(corners.AsSpan((first + i) * 3));
                branches[branch] = new(bounds, first, length);
                return;
            }

            // Both halves get their places before either is divided, because the searches expect
            // the second at First + 1. Deeper calls add their branches behind them.
            int nearer = Part(span, bounds), halves = branches.Count;
            branches[branch] = new(bounds, halves, 0);
            branches.Add(default);
            branches.Add(default);
            Divide(halves, first, nearer);
            Divide(halves + 1, first + nearer, length - nearer);
        }

        // Splits the triangles at the centre of the box. If all are on one side, they are split in half.
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        int Part(Span<int> span, in Bounds bounds)
        {
            var (size, centre) = (bounds.Size, bounds.Centre);
            // Cuts across the longest side. Swapping keeps all triangles found on the lower side
            // in front: centres 1, 9, 2, 8, 3 around 5 become 1, 2, 3, 8, 9, and nearer is 3.
            // Neither part is ever empty, or Divide would not end.
            int axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2, nearer = 0;
            for (int i = 0; i < span.Length; i++)
                if (boxes[span[i]].Centre[axis] < centre[axis])
                {
                    (span[nearer], span[i]) = (span[i], span[nearer]);
                    nearer++;
                }
            return nearer == 0 || nearer == span.Length ? span.Length / 2 : nearer;
        }
    }

    public void Find(in Bounds near, List<int> into)
    {
        if (branches.Count > 0) Find(0, near, into);
    }

    void Find(int at, in Bounds near, List<int> into)
    {
        var (bounds, first, count) = branches[at];
        if (!bounds.Meets(near)) return;

        // Adds the whole leaf without testing its triangles one by one, so some may lie outside
        // the box. In an inner branch the count is 0 and the loop does nothing.
        for (int i = 0; i < count; i++) into.Add(first + i);
        if (count > 0) return;
        Find(first, near, into);
        Find(first + 1, near, into);
    }

    /// <summary>Finds the nearest front face within the distance, which is then reduced to it.</summary>
    public bool Meets(Vector3 from, Vector3 direction, ref float distance, out Vector3 normal)
    {
        normal = default;
        return branches.Count > 0 && Meets(0, from, direction, ref distance, ref normal);
    }

    bool Meets(int at, Vector3 from, Vector3 direction, ref float distance, ref Vector3 normal)
    {
        var (bounds, first, count) = branches[at];
        if (!bounds.Meets(from, direction, distance, out _, out _)) return false;
        // The single | is needed: the second half must be searched even after a hit in the first,
        // as it may hold a nearer one. The reduced distance lets it skip boxes farther away.
        if (count == 0) return Meets(first, from, direction, ref distance, ref normal) | Meets(first + 1, from, direction, ref distance, ref normal);

        bool meets = false;
        for (int i = first; i < first + count; i++)
        {
            var (a, b, c) = this[i];
            // A hit exactly at the distance still counts. On a miss, distance and normal keep
            // their values.
            if (!Piece.Triangle(a, b, c).Meets(from, direction, out float here, out var up) || here > distance) continue;
            distance = here;
            normal = up;
            meets = true;
        }
        return meets;
    }
}
