/*
 * Gives read access to the two tangents of the point.
 */
using System.Numerics;

namespace Engine;

public partial class RiverPoint
{
    public Vector3 InTangent => inTangent;
    public Vector3 OutTangent => outTangent;
}
