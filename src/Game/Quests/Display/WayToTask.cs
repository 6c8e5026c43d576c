namespace PexloGames;

/// <summary>The way from the player to where his task leads him. The arrows and the map show the same one.</summary>
static class WayToTask
{
    const float targetReach = 2;

    /// <summary>
    /// Whoever follows a way is not sent back or aside unless that is so much shorter: of two ways that are about as long, here the one would seem
    /// easier and a few steps further the other, and he would go to and fro for ever.
    /// </summary>
    const float shareToTurn = 0.9f;

    /// <summary>How far ahead two ways are compared, how far apart they are then, and how far beside his way somebody still follows it.</summary>
    const float lookAhead = 8, isAnother = 4, offTheWay = 6;

    static readonly PerGame<Begun> begun = new(() => new());

    sealed class Begun
    {
        public readonly List<Vector3> Corners = [];
        public readonly NavPath Beginning = new();
        public Vector3 Goal;
        public NavFilter Ground;
    }

    /// <summary>The ground on which the player can walk.</summary>
    public static NavFilter? Ground => PlayerSpawner.instance?.playerManager?.navMeshAgent.CreateQueryFilter();

    /// <summary>Finds the shortest path that is wide enough for his mount. Returns false if there is none.</summary>
    /// <param name="goal">The walkable point nearest to the target.</param>
    public static bool Find(Rider rider, SceneObject target, NavPath path, out Vector3 goal)
    {
        goal = Navigation.Sample(target.Position, out var near, targetReach) ? near : target.Position;
        if (Ground is not { } ground) return false;

        float width = rider is { MountedDino: { } ridden, joyPawn.isFlying: false } ? 2 * Footprint.Of(ridden.Object).Radius : 0;
        Lead(rider.joyPawn.PlaceOnGround, goal, path, ground with { Width = width, Road = "Path" });
        return path.Status != PathStatus.Invalid;
    }

    internal static void Lead(Vector3 from, Vector3 goal, NavPath path, NavFilter ground)
    {
        var way = begun.Value;
        Navigation.FindPath(from, goal, path, ground);
        if (path.Status == PathStatus.Complete && ground == way.Ground && Vector3.Distance(goal, way.Goal) < targetReach) StayOn(way, from, path);

        way.Corners.Clear();
        way.Corners.AddRange(path.Corners);
        (way.Goal, way.Ground) = (goal, ground);
    }

    static void StayOn(Begun way, Vector3 from, NavPath path)
    {
        var corners = way.Corners;
        int next = Nearest(corners, 1, from, out var here);
        float aside = Vector3.Distance(here, from);
        if (next == 0 || aside > offTheWay) return;

        corners[next - 1] = here; // he has come so far
        float rest = aside + Length(corners, next - 1);
        if (rest < lookAhead || Length(path.Corners) < shareToTurn * rest) return;

        var ahead = Along(path.Corners, lookAhead);
        Nearest(corners, next, ahead, out var beside);
        if (Vector3.Distance(ahead, beside) < isAnother) return;

        for (int i = next + 1; i < corners.Count; i++)
            if (!Navigation.IsStraight(corners[i - 1], corners[i], way.Ground.Areas)) return; // something has come in between
        if (Navigation.FindPath(from, corners[next], way.Beginning, way.Ground with { Width = 0, Road = "" })) path.Join(way.Beginning, corners, next + 1);
    }

    /// <summary>The end of the part of a way that is nearest to a point, or 0. Looks at the parts from one on.</summary>
    static int Nearest(List<Vector3> corners, int first, Vector3 point, out Vector3 on)
    {
        int nearest = 0;
        on = new(float.PositiveInfinity);
        for (int i = first; i < corners.Count; i++)
        {
            var here = NearestOn(corners[i - 1], corners[i], point);
            if (nearest == 0 || Vector3.DistanceSquared(here, point) < Vector3.DistanceSquared(on, point)) (nearest, on) = (i, here);
        }
        return nearest;
    }

    internal static Vector3 Along(IReadOnlyList<Vector3> corners, float distance)
    {
        for (int i = 1; i < corners.Count; i++)
        {
            float part = Vector3.Distance(corners[i - 1], corners[i]);
            if (part > distance) return Vector3.Lerp(corners[i - 1], corners[i], distance / part);
            distance -= part;
        }
        return corners[^1];
    }

    static float Length(IReadOnlyList<Vector3> corners, int from = 0)
    {
        float length = 0;
        for (int i = from + 1; i < corners.Count; i++) length += Vector3.Distance(corners[i - 1], corners[i]);
        return length;
    }

    static Vector3 NearestOn(Vector3 start, Vector3 end, Vector3 point)
    {
        var way = end - start;
        float length = way.LengthSquared();
        return length > 0 ? start + way * Math.Clamp(Vector3.Dot(point - start, way) / length, 0, 1) : start;
    }
}
