using System.Numerics;

namespace Engine;

/// <summary>The crossing that an agent is about to make.</summary>
public readonly record struct LinkData(Vector3 Start, Vector3 End);

/// <summary>A way where there is no ground: a jump, a flight over a gorge.</summary>
public sealed class NavLink : Component
{
    public Vector3 start;
    public Vector3 end;
    public string area = "Jump";
    public bool isBothWays = true;

    internal IEnumerable<NavCrossing> Crossings
    {
        get
        {
            var (from, to, kind) = (Object.PointToWorld(start), Object.PointToWorld(end), Math.Max(0, NavAreas.Index(area)));
            yield return new(from, to, kind);
            if (isBothWays) yield return new(to, from, kind);
        }
    }
}
