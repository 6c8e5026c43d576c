using System.Numerics;

namespace Engine;

/// <summary>The link that an agent is about to cross.</summary>
public readonly record struct LinkData(Vector3 Start, Vector3 End);

/// <summary>A connection where there is no ground, such as a jump or a flight over a gorge.</summary>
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
