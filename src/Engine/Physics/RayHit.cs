using System.Numerics;

namespace Engine;

/// <summary>Where a ray met something.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public SceneObject Object => Collider.Object;

    /// <summary>The ground that was hit, if it was ground.</summary>
    public Terrain? Terrain => Collider as Terrain;
}
