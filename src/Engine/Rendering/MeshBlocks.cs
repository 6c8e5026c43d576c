using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The triangles of a wide mesh, sorted by where they lie. Fences, lakes and rivers cross a whole area, and most of them is out of sight.
/// </summary>
public sealed class MeshBlocks
{
    const float leastWidth = 30;
    const int leastTriangles = 500, blocksAcross = 16;

    readonly record struct Block(Bounds Bounds, int First, int Count);

    readonly List<Block> blocks = [];
    readonly List<int> triangles = [];
    readonly List<(int First, int Count)> seen = [];

    /// <summary>Three indices for each triangle.</summary>
    public ReadOnlySpan<int> Triangles => CollectionsMarshal.AsSpan(triangles);

    MeshBlocks(Mesh mesh)
    {
        foreach (var block in Enumerable.Range(0, mesh.Triangles.Length / 3).GroupBy(triangle => BlockOf(mesh, triangle)).OrderBy(static block => block.Key))
        {
            int first = triangles.Count;
            foreach (int triangle in block) triangles.AddRange(mesh.Triangles.AsSpan(triangle * 3, 3));
            var bounds = Bounds.Of([.. triangles.Skip(first).Select(corner => mesh.Positions[corner])]);
            blocks.Add(new(new(bounds.Min - Vector3.One, bounds.Max + Vector3.One), first, triangles.Count - first)); // it may sway or have an outline
        }
    }

    /// <summary>Null if the mesh is drawn as a whole.</summary>
    public static MeshBlocks? Of(Mesh mesh) => IsFor(mesh) ? new(mesh) : null;

    /// <summary>False for a mesh that is small, has a skeleton or several materials.</summary>
    public static bool IsFor(Mesh mesh) =>
        mesh.Triangles.Length / 3 >= leastTriangles && MathF.Max(mesh.Bounds.Size.X, mesh.Bounds.Size.Z) >= leastWidth
            && mesh.Weights.Length == 0 && mesh.Parts.Length <= 1;

    /// <summary>The ranges of indices that may be in sight, valid until the next call. The frustum is that of the mesh's own space.</summary>
    public ReadOnlySpan<(int First, int Count)> SeenBy(in Frustum frustum)
    {
        seen.Clear();
        foreach (var (bounds, first, count) in blocks)
        {
            if (!frustum.Sees(bounds)) continue;

            if (seen.Count > 0 && seen[^1].First + seen[^1].Count == first) seen[^1] = (seen[^1].First, seen[^1].Count + count);
            else seen.Add((first, count));
        }
        return CollectionsMarshal.AsSpan(seen);
    }

    static int BlockOf(Mesh mesh, int triangle)
    {
        var place = (mesh.Positions[mesh.Triangles[triangle * 3]] - mesh.Bounds.Min) / Vector3.Max(mesh.Bounds.Size, Vector3.One) * (blocksAcross - 0.01f);
        return (int)place.Z * blocksAcross + (int)place.X;
    }
}
