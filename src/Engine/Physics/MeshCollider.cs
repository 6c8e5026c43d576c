/*
 * Tests rays and shapes against the triangles of a mesh, or against a hull of its corners if it is
 * convex. The triangles stay in mesh space in a search tree, while the hull points are in world
 * space. Settle prepares both, along with the inverse transform, and the queries rely on these
 * stored values, so it has to run after a movement or a change of the mesh.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A collider with the triangles of a mesh. If it is convex, its inside is solid.</summary>
public sealed class MeshCollider : Collider
{
    /// <summary>Shared by all games of the process, because so are most meshes.</summary>
    static readonly ConditionalWeakTable<Mesh, Known> known = [];

    /// <summary>The search tree for one version of a mesh.</summary>
    sealed record Known(int Version, TriangleTree Triangles);

    public Mesh? mesh;
    public bool isConvex;

    readonly List<int> near = [];
    TriangleTree triangles = new([], []);
    Matrix4x4 fromWorld;
    Vector3[] hull = [];

    public override Bounds Bounds => triangles.Bounds.Through(Object.ToWorld);

    internal override bool IsConvex => isConvex;

    /// <summary>
    /// Convexity, identity and version of the mesh take the place of a size, so that
    /// LookForNewShape can notice a swapped or edited mesh.
    /// </summary>
    private protected override (Vector4, Vector3) Measure => (new(isConvex ? 1 : 0, RuntimeHelpers.GetHashCode(mesh), mesh?.Version ?? 0, 0), default);

    internal override void Settle()
    {
        base.Settle();
        Matrix4x4.Invert(Object.ToWorld, out fromWorld);
        triangles = TrianglesOf(mesh);
        if (!isConvex) return;

        if (hull.Length != triangles.Corners.Length) hull = new Vector3[triangles.Corners.Length];
        for (int i = 0; i < hull.Length; i++) hull[i] = Object.PointToWorld(triangles.Corners[i]);
    }

    internal override void AddSolids(List<NavSolid> to)
    {
        if (mesh is not null) to.Add(new(mesh, Object.ToWorld));
    }

    static TriangleTree TrianglesOf(Mesh? mesh)
    {
        if (mesh is null) return new TriangleTree([], []);
        // A tree of an older version is not used; AddOrUpdate below replaces it for all colliders
        // that settle later.
        if (known.TryGetValue(mesh, out var kept) && kept.Version == mesh.Version) return kept.Triangles;

        var triangles = new TriangleTree(mesh.Positions, mesh.Triangles);
        known.AddOrUpdate(mesh, new(mesh.Version, triangles));
        return triangles;
    }

    internal override void AddPieces(List<Piece> to, in Bounds box, Vector3 seenFrom)
    {
        if (triangles.Corners.Length == 0) return;
        if (isConvex)
        {
            to.Add(Piece.Hull(hull, seenFrom));
            return;
        }
        near.Clear();
        // The tree is in mesh space, so the box is taken there, and the triangles found are
        // brought back to the world.
        triangles.Find(box.Through(fromWorld), near);
        var toWorld = Object.ToWorld;
        foreach (int i in near)
        {
            var (a, b, c) = triangles[i];
            to.Add(Piece.Triangle(Vector3.Transform(a, toWorld) - seenFrom, Vector3.Transform(b, toWorld) - seenFrom,
                Vector3.Transform(c, toWorld) - seenFrom));
        }
    }

    internal override bool Meets(Vector3 from, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        (distance, normal) = (length, default);
        if (isConvex) return hull.Length > 0 && Piece.Hull(hull, from).Meets(Vector3.Zero, direction, out distance, out normal) && distance <= length;

        // The direction is not normalised, so distances along the transformed ray are those in the world.
        var (localFrom, localDirection) = (Vector3.Transform(from, fromWorld), Vector3.TransformNormal(direction, fromWorld));
        if (!triangles.Meets(localFrom, localDirection, ref distance, out normal)) return false;

        // Normals need the transposed inverse to stay perpendicular under uneven scale. With scale
        // (2, 1, 1), the normal (0.71, 0.71, 0) becomes (0.35, 0.71, 0), and normalised (0.45,
        // 0.89, 0).
        normal = Vector3.TransformNormal(normal, Matrix4x4.Transpose(fromWorld)).Normalised();
        return true;
    }
}
