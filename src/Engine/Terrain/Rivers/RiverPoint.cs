using System.Numerics;

namespace Engine;

/// <summary>A point of a river, relative to the river's object, with the river's properties there.</summary>
[ContentRecord]
public sealed class RiverPoint : ISplinePoint
{
    /// <summary>From the middle to a bank.</summary>
    public float width;
    public float depth;
    public float shoreWidth;
    public Vector3 position;
    public BezierControlPointMode mode;
    public Vector3 inTangent, outTangent;

    public RiverPoint() { }

    public RiverPoint(float width, float depth, float shoreWidth, Vector3 position, BezierControlPointMode mode, Vector3 inTangent, Vector3 outTangent) =>
        (this.width, this.depth, this.shoreWidth, this.position, this.mode, this.inTangent, this.outTangent) = (width, depth, shoreWidth, position, mode,
            inTangent, outTangent);

    public Vector3 Position => position;
    public Vector3 InTangent => inTangent;
    public Vector3 OutTangent => outTangent;
}
