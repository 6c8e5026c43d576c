using System.Numerics;

namespace Engine;

public partial class RiverSpline
{
    /// <summary>The direction away from the surface, as close to up as possible.</summary>
    public Vector3 GetNormal(float t, Vector3 up) => Vector3.Cross(GetTangent(t), GetBinormal(t, up).Normalised()).Normalised();

    /// <summary>The normal for a line in the x-y plane.</summary>
    public Vector3 GetNormal2D(float t)
    {
        var tangent = GetTangent(t);
        return new(-tangent.Y, tangent.X, 0);
    }
}
