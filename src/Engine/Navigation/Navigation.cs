using System.Numerics;

namespace Engine;

/// <summary>Who asks for a way: a kind of agent, and the areas it may cross.</summary>
public readonly record struct NavFilter(int AgentType, int Areas = Navigation.AllAreas);

/// <summary>Where one can walk, and how to get there.</summary>
[Unfinished("knows no ways")]
public static class Navigation
{
    public const int AllAreas = -1;

    /// <summary>The number of an area, as used in masks (<c>1 &lt;&lt; number</c>), or -1.</summary>
    public static int AreaNamed(string name) => -1;

    /// <summary>The nearest point that can be walked on. Without one the point is infinite.</summary>
    public static bool Sample(Vector3 point, out Vector3 nearest, float maxDistance, NavFilter filter)
    {
        nearest = new(float.PositiveInfinity);
        return false;
    }

    public static bool Sample(Vector3 point, out Vector3 nearest, float maxDistance, int areas = AllAreas) =>
        Sample(point, out nearest, maxDistance, new NavFilter(0, areas));

    /// <summary>True if the way leads all there. Otherwise the path may still lead as near as one can get.</summary>
    public static bool FindPath(Vector3 from, Vector3 to, NavPath path, NavFilter filter)
    {
        path.Clear();
        return false;
    }

    public static bool FindPath(Vector3 from, Vector3 to, NavPath path, int areas = AllAreas) => FindPath(from, to, path, new NavFilter(0, areas));

    /// <summary>As FindPath, without the way itself: cheap enough to ask hundreds of times in a frame.</summary>
    public static bool CanReach(Vector3 from, Vector3 to, NavFilter filter) => false;
}
