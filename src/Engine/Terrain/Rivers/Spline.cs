using System.Numerics;

namespace Engine;

/// <summary>A point of a spline. Its handles are absolute positions, not offsets.</summary>
public partial interface ISplinePoint
{
    Vector3 Position { get; }
}

public enum SplineType { Bezier, CatmullRom }

/// <summary>The number of handles between two points of a Bezier spline: none, one or two.</summary>
public enum SplineInterpolation { Linear, Quadratic, Cubic }

/// <summary>How the second handle of a point follows the first one when it is dragged.</summary>
public enum BezierControlPointMode { Free, Aligned, Mirrored }

/// <summary>A curve through points. t runs from 0 at the first to 1 at the last, with an equal share for each section.</summary>
public abstract class Spline<T> where T : ISplinePoint
{
    public List<T> points = [];

    public IReadOnlyList<T> Points => points;

    /// <summary>Finds the points before and after t, and the share of the way between them.</summary>
    public void GetClosestPoints(float t, out T pointA, out T pointB, out float newT)
    {
        (int first, newT) = StretchAt(t);
        (pointA, pointB) = (PointAt(first), PointAt(first + 1));
    }

    protected (int First, float Share) StretchAt(float t)
    {
        float along = (points.Count - 1) * t;
        int first = (int)MathF.Floor(along);
        return (first, along - first);
    }

    protected T PointAt(int index) => points.ElementAtClamped(index);
}
