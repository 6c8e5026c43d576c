namespace Engine;

/// <summary>
/// Works out where one can walk in its scene: on the ground, on solid things that stay where they are, and on static meshes without a collider.
/// </summary>
[Unfinished("works nothing out")]
public sealed class NavSurface : Component
{
    public LayerMask layers = LayerMask.Of("Default", "Terrain", "floor", "Obstacle", "Tree");
}
