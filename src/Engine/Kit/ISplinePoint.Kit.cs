/*
 * Demands of every point that it gives both its tangents.
 */
using System.Numerics;

namespace Engine;

public partial interface ISplinePoint
{
    Vector3 InTangent { get; }
    Vector3 OutTangent { get; }
}
