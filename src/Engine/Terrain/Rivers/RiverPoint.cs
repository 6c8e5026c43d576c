using System.Numerics;

namespace Engine;

/// <summary>A point of a river, relative to the river's object, with the river's properties there.</summary>
[ContentRecord]
public sealed partial class RiverPoint : ISplinePoint
{
    /// <summary>From the middle to a bank.</summary>
    public float width;
    public float depth;
    public float shoreWidth;
    public Vector3 position;
    public BezierControlPointMode mode;
    public Vector3 inTangent, outTangent;

    public RiverPoint() { }

    public RiverPoint(float width, float depth, float shoreWidth, Vector3 position, BezierControlPointMode mode, Vector3 inTangent, Vector3 outTangent)
    {
        this.width = width;
        this.depth = depth;
        this.shoreWidth = shoreWidth;
        this.position = position;
        this.mode = mode;
        this.inTangent = inTangent;
        this.outTangent = outTangent;
    }

    public Vector3 Position => position;
}
