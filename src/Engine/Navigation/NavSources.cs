using System.Numerics;

namespace Engine;

/// <summary>The input for a map. The same input always leads to the same map.</summary>
sealed record NavSources(NavGround? Ground, NavSolid[] Solids, NavZone[] Zones)
{
    public bool Equals(NavSources? other) =>
        other is not null && Ground == other.Ground && Solids.AsSpan().SequenceEqual(other.Solids) && Zones.AsSpan().SequenceEqual(other.Zones);

    public override int GetHashCode() => HashCode.Combine(Ground?.Corner, Solids.Length, Solids.Length == 0 ? 0 : Solids[^1].GetHashCode(), Zones.Length);
}

/// <summary>An obstacle that can perhaps be walked on: a simple shape in world space, or the triangles of a mesh.</summary>
readonly record struct NavSolid(Piece Shape, Mesh? Mesh, int Version, Matrix4x4 ToWorld)
{
    public NavSolid(Piece shape) : this(shape, null, 0, default) { }
    public NavSolid(Mesh mesh, in Matrix4x4 toWorld) : this(default, mesh, mesh.Version, toWorld) { }

    public int Parts => Mesh is null ? 1 : Mesh.Triangles.Length / 3;

    public Piece this[int part] => Mesh is null ? Shape : Piece.Triangle(Corner(part * 3), Corner(part * 3 + 1), Corner(part * 3 + 2));

    Vector3 Corner(int i) => Vector3.Transform(Mesh!.Positions[Mesh.Triangles[i]], ToWorld);
}

/// <summary>A box whose ground belongs to another area.</summary>
readonly record struct NavZone(Matrix4x4 FromWorld, Bounds Bounds, int Area)
{
    public bool Contains(Vector3 point) => Vector3.Abs(Vector3.Transform(point, FromWorld)) is { X: <= 0.5f, Y: <= 0.5f, Z: <= 0.5f };
}
