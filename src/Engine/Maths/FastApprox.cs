/*
 * Compares numbers, vectors and quaternions against an absolute threshold; a NaN component is
 * never close.
 */
using System.Numerics;

namespace Engine;

/// <summary>Close enough, component by component. The threshold itself still counts as close.</summary>
public static class FastApprox
{
    public static bool FastApproximately(float a, float b, float threshold) => MathF.Abs(a - b) <= threshold;

    /// <summary>
    /// Each axis is tested alone: with threshold 1, (1, 1, 1) is close to zero although its
    /// distance is about 1.73.
    /// </summary>
    public static bool FastVectorApproximately(Vector3 a, Vector3 b, float threshold) =>
        FastApproximately(a.X, b.X, threshold) && FastApproximately(a.Y, b.Y, threshold) && FastApproximately(a.Z, b.Z, threshold);

    /// <summary>
    /// Compares components, not rotations, so q and -q differ here.
    /// </summary>
    public static bool FastQuaternionApproximately(Quaternion a, Quaternion b, float threshold) =>
        FastApproximately(a.X, b.X, threshold) && FastApproximately(a.Y, b.Y, threshold)
        && FastApproximately(a.Z, b.Z, threshold) && FastApproximately(a.W, b.W, threshold);
}
