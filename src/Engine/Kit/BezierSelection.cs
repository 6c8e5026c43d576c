/*
 * Tells apart a point of a curve and its two tangents.
 */
namespace Engine;

public enum BezierSelection { Position, InTangent, OutTangent }
