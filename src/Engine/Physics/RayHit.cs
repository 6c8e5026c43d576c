using System.Numerics;

namespace Engine;

/// <summary>The point where a ray has hit something.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public SceneObject Object => Collider.Object;

    /// <summary>The terrain that was hit. Null if it was something else.</summary>
    public Terrain? Terrain => Collider as Terrain;
}
