using System.Numerics;

namespace Engine;

/// <summary>Something in the way. Agents push past it, or, if it carves, plan their ways around it.</summary>
public sealed class NavObstacle : Component
{
    public bool isCarving;
    public Vector3 centre;

    /// <summary>Without a size it is as large as the collider beside it.</summary>
    public Vector3 size;
}
