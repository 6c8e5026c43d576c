using System.Numerics;

namespace Engine;

/// <summary>A point that a spline passes. Its two handles are places like itself, not offsets from it.</summary>
public interface ISplinePoint
{
    Vector3 Position { get; }
    Vector3 InTangent { get; }
    Vector3 OutTangent { get; }
}

public enum SplineType { Bezier, CatmullRom }

/// <summary>How many handles bend a Bezier spline between two points: none, one or two.</summary>
public enum SplineInterpolation { Linear, Quadratic, Cubic }

/// <summary>How the handles of a point follow each other while somebody drags one.</summary>
public enum BezierControlPointMode { Free, Aligned, Mirrored }

public enum BezierSelection { Position, InTangent, OutTangent }

/// <summary>A line through points. Along it, t runs from 0 at the first to 1 at the last, an equal share from each to the next.</summary>
public abstract class Spline<T> where T : ISplinePoint
{
    public List<T> points = [];

    public IReadOnlyList<T> Points => points;

    /// <summary>The points before and after t, and how far it lies from one to the other.</summary>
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
