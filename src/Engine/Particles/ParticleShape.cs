using System.Numerics;

namespace Engine;

public enum ParticleShapeKind { Point, Cone, Sphere, Circle, Box, SkinnedMesh }

/// <summary>The area in which particles start, and their direction.</summary>
[ContentRecord]
public sealed class ParticleShape
{
    public ParticleShapeKind kind = ParticleShapeKind.Cone;

    /// <summary>Half the opening angle of a cone in degrees.</summary>
    public float angle = 25;
    public float radius = 0.5f;

    /// <summary>The height of the cone in which particles start.</summary>
    public float length;
    public Vector3 box = Vector3.One;

    /// <summary>If it is set, particles start on its surface.</summary>
    [FromCode] public SkinnedRenderer? skinnedMesh;

    /// <summary>Chooses a start relative to the object from three random numbers between 0 and 1. Cones, circles and boxes open forward.</summary>
    internal (Vector3 Place, Vector3 Direction) Birth(SceneObject at, float a, float b, float c)
    {
        var (sine, cosine) = MathF.SinCos(a * MathF.Tau);
        switch (kind)
        {
            case ParticleShapeKind.Cone:
                float share = MathF.Sqrt(b);
                var (lean, ahead) = MathF.SinCos(angle * MathF.PI / 180 * share);
                var direction = new Vector3(cosine * lean, sine * lean, ahead);
                return (new Vector3(cosine, sine, 0) * radius * share + direction * length * c, direction);
            case ParticleShapeKind.Sphere:
                float z = b * 2 - 1, ring = MathF.Sqrt(1 - z * z);
                var outward = new Vector3(cosine * ring, sine * ring, z);
                return (outward * radius * MathF.Cbrt(c), outward);
            case ParticleShapeKind.Circle:
                var across = new Vector3(cosine, sine, 0);
                return (across * radius * MathF.Sqrt(b), across);
            case ParticleShapeKind.Box:
                return ((new Vector3(a, b, c) - new Vector3(0.5f)) * box, Vector3.UnitZ);
            case ParticleShapeKind.SkinnedMesh when skinnedMesh.Alive() is { mesh: { Positions.Length: > 0 } mesh } skinned:
                var (place, normal) = skinned.SurfaceAt(Math.Min((int)(a * mesh.Positions.Length), mesh.Positions.Length - 1));
                return (at.PointFromWorld(place), at.PointFromWorld(place + normal) - at.PointFromWorld(place));
            default:
                return (Vector3.Zero, Vector3.UnitZ);
        }
    }
}
