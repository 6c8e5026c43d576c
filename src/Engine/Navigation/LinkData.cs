using System.Numerics;

namespace Engine;

/// <summary>The link that an agent is about to cross.</summary>
public readonly record struct LinkData(Vector3 Start, Vector3 End);
