using System.Numerics;

namespace Engine;

/// <summary>A box that makes the walkable ground inside it an area of its own, such as high grass.</summary>
public class NavVolume : Component
{
    public string area = "Grass";
    public Vector3 centre;
    public Vector3 size = Vector3.One;
}
