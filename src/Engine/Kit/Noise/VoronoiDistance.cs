namespace Engine;

/// <summary>Euclidean is the squared distance. Natural is the sum of it and Manhattan.</summary>
public enum VoronoiDistance { Euclidean, Manhattan, Natural }
