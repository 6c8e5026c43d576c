using System.Numerics;

namespace Engine;

/// <summary>A connection where there is no ground, such as a jump or a flight over a gorge.</summary>
public sealed class NavLink : Component, IBakeStep
{
    public Vector3 start;
    public Vector3 end;
    public string area = "Jump";
    public bool isBothWays = true;

    IEnumerable<NavCrossing> Crossings
    {
        get
        {
            var (from, to, kind) = (Object.PointToWorld(start), Object.PointToWorld(end), Math.Max(0, NavAreas.Index(area)));
            yield return new(from, to, kind);
            if (isBothWays) yield return new(to, from, kind);
        }
    }

    void IBakeStep.PrepareForBake() { }

    void IBakeStep.PostBake()
    {
        if (IsActive) NavWorld.Now.Surfaces.Find(surface => surface.Object.Scene == Object.Scene)?.Map?.AddLinks(Crossings);
    }
}
