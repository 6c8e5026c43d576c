using System.Numerics;

namespace Engine;

/// <summary>The middle line of a river. It follows the handles of its points, or is a smooth curve if they have none.</summary>
[ContentRecord]
public sealed partial class RiverSpline : Spline<RiverPoint>
{
    public SplineType splineType = SplineType.Bezier;
    public SplineInterpolation interpolation = SplineInterpolation.Quadratic;

    public Vector3 GetPoint(float t)
    {
        var (i, f) = StretchAt(t);
        var (from, leaving, arriving, to) = Handles(i);
        float g = 1 - f;
        return Form switch
        {
            SplineInterpolation.Linear => from + (to - from) * f,
            SplineInterpolation.Quadratic => g * g * from + 2 * f * g * leaving + f * f * to,
            SplineInterpolation.Cubic => g * g * g * from + 3 * f * g * g * leaving + 3 * f * f * g * arriving + f * f * f * to,
            _ => throw UnknownForm(),
        };
    }

    /// <summary>The direction of flow, with length 1.</summary>
    public Vector3 GetTangent(float t)
    {
        var (i, f) = StretchAt(t);
        var (from, leaving, arriving, to) = Handles(i);
        float g = 1 - f;
        return (Form switch
        {
            SplineInterpolation.Linear => Straight(Math.Clamp(i, 0, points.Count - 2)),
            SplineInterpolation.Quadratic => 2 * g * (leaving - from) + 2 * f * (to - leaving),
            SplineInterpolation.Cubic => 3 * g * g * (leaving - from) + 6 * f * g * (arriving - leaving) + 3 * f * f * (to - arriving),
            _ => throw UnknownForm(),
        }).Normalised();
    }

    /// <summary>The direction across the river. It is shorter where the river is steep.</summary>
    public Vector3 GetBinormal(float t, Vector3 up) => Vector3.Cross(up, GetTangent(t));

    /// <summary>The length of the line up to each of these equal steps of t.</summary>
    public float[] CalcLengthTableInto(int segments)
    {
        var lengths = new float[segments];
        var before = points[0].position;
        for (int i = 1; i < segments; i++)
        {
            var here = GetPoint(i / (segments - 1f));
            lengths[i] = lengths[i - 1] + Vector3.Distance(before, here);
            before = here;
        }
        return lengths;
    }

    /// <summary>Lines without handles are cubic, with handles calculated from the neighbouring points.</summary>
    SplineInterpolation Form => splineType == SplineType.CatmullRom ? SplineInterpolation.Cubic : interpolation;

    (Vector3 From, Vector3 Leaving, Vector3 Arriving, Vector3 To) Handles(int i)
    {
        var (from, to) = (PointAt(i), PointAt(i + 1));
        return splineType == SplineType.CatmullRom
            ? (from.position, from.position + (to.position - PointAt(i - 1).position) / 6, to.position - (PointAt(i + 2).position - from.position) / 6,
                to.position)
            : (from.position, from.outTangent, to.inTangent, to.position);
    }

    Vector3 Straight(int i) => points[i + 1].position - points[i].position;

    NotImplementedException UnknownForm() => new($"There is no spline with the interpolation {interpolation}");
}
