using System.Numerics;

namespace Engine;

/// <summary>Compares numbers with a tolerance. A difference equal to the threshold still counts as equal.</summary>
public static class FastApprox
{
    public static bool FastApproximately(float a, float b, float threshold) => MathF.Abs(a - b) <= threshold;

    public static bool FastVectorApproximately(Vector3 a, Vector3 b, float threshold) =>
        FastApproximately(a.X, b.X, threshold) && FastApproximately(a.Y, b.Y, threshold) && FastApproximately(a.Z, b.Z, threshold);

    public static bool FastQuaternionApproximately(Quaternion a, Quaternion b, float threshold) =>
        FastApproximately(a.X, b.X, threshold) && FastApproximately(a.Y, b.Y, threshold)
        && FastApproximately(a.Z, b.Z, threshold) && FastApproximately(a.W, b.W, threshold);
}
