using System.Numerics;

namespace Engine;

/// <summary>A box whose ground belongs to another area, such as high grass.</summary>
public class NavVolume : Component
{
    public string area = "Grass";
    public Vector3 centre;
    public Vector3 size = Vector3.One;

    internal NavZone Zone
    {
        get
        {
            var toWorld = Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(centre) * Object.ToWorld;
            Matrix4x4.Invert(toWorld, out var fromWorld);
            return new(fromWorld, Bounds.Around(Vector3.Zero, Vector3.One).Through(toWorld), Math.Max(0, NavAreas.Index(area)));
        }
    }
}
