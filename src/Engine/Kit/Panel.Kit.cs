using System.Numerics;

namespace Engine;

public partial class Panel
{
    /// <summary>The visible area in the world: lower left, upper left, upper right, lower right.</summary>
    public Vector3[] WorldCorners => [.. Widget.CornersOf(Shown).Select(Object.PointToWorld)];
}
