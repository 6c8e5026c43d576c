/*
 * Shrinks a triangle net to a wanted count by repeatedly merging the two ends of an edge. The
 * constructor sums a Quadric for each point and offers edges to a queue ordered by cost. Run takes
 * the cheapest, drops outdated offers, tests whether the merge would harm the net and lets Do
 * carry it out, which offers the edges around the kept point anew. Rest finally collects what is
 * left. Until then the arrays keep their size: dead entries are only marked.
 */
namespace Modeller;

/// <summary>Reduces the triangles of a half model by merging edges where the error is smallest. Points on the mirror plane stay on it.</summary>
sealed class Simplifier
{
    readonly record struct Merge(int Kept, int Removed, int KeptVersion, int RemovedVersion, Vector3 Place);

    readonly Vector3[] points;
    readonly int[] triangles;
    readonly bool[] deadTriangle, deadPoint, onMirror;
    readonly Quadric[] quadrics;
    /// <summary>
    /// Holds living triangles only, and only for points that still live; the list of a removed
    /// point is left stale.
    /// </summary>
    readonly List<int>[] trianglesOf;
    readonly int[] version;
    readonly PriorityQueue<Merge, double> cheapest = new();
    int alive;

    /// <summary>A weight above 1 keeps more triangles in a place, as a face needs them.</summary>
    public static Net Reduce(Net net, int triangles, Func<Vector3, float> weight)
    {
        var simplifier = new Simplifier(net, weight);
        simplifier.Run(triangles);
        return simplifier.Rest();
    }

    Simplifier(Net net, Func<Vector3, float> weight)
    {
        points = [.. net.Points];
        triangles = [.. net.Triangles];
        alive = net.Count;
        deadTriangle = new bool[alive];
        deadPoint = new bool[points.Length];
        // The comparison is exact, so seam points must arrive with x precisely 0.
        onMirror = [.. points.Select(p => p.X == 0)];
        quadrics = new Quadric[points.Length];
        trianglesOf = [.. points.Select(_ => new List<int>(8))];
        version = new int[points.Length];

        // An extra plane at x = 0 adds a cost for leaving the mirror.
        for (int i = 0; i < points.Length; i++)
            if (onMirror[i]) quadrics[i].AddPlane(Vector3.UnitX, 0, 1);
        for (int i = 0; i < alive; i++) AddTriangle(i, weight);
        for (int i = 0; i < triangles.Length; i++)
        {
            int a = triangles[i], b = triangles[i % 3 == 2 ? i - 2 : i + 1];
            // Neighbouring triangles run along their shared edge in opposite directions, as 2-5
            // and 5-2, so a < b picks one of the two. A seam edge has a single triangle and may
            // appear only as 5-2, so it is offered regardless.
            if (a < b || onMirror[a] && onMirror[b]) Offer(a, b);
        }
    }

    void AddTriangle(int triangle, Func<Vector3, float> weight)
    {
        var (a, b, c) = (points[triangles[triangle * 3]], points[triangles[triangle * 3 + 1]], points[triangles[triangle * 3 + 2]]);
        var normal = Vector3.Cross(b - a, c - a);
        float area = normal.Length();
        if (area > 1e-12f) normal /= area;
        for (int k = 0; k < 3; k++)
        {
            int point = triangles[triangle * 3 + k];
            quadrics[point].AddPlane(normal, -Vector3.Dot(normal, a), area * weight((a + b + c) / 3));
            trianglesOf[point].Add(triangle);
        }
    }

    void Offer(int a, int b)
    {
        var together = quadrics[a] + quadrics[b];
        bool mirror = onMirror[a] || onMirror[b];
        var best = (points[a] + points[b]) / 2;
        double error = together.Error(best);
        void Try(Vector3 place)
        {
            double other = together.Error(place);
            if (other < error) (best, error) = (place, other);
        }

        if (!mirror || points[a].X == 0) Try(points[a]);
        if (!mirror || points[b].X == 0) Try(points[b]);
        // Nearly parallel planes can meet far away, so the ideal point counts only within 1.5 edge
        // lengths of the middle.
        if (together.TryBest(out var ideal) && Vector3.Distance(ideal, (points[a] + points[b]) / 2) < 1.5f * Vector3.Distance(points[a], points[b])) Try(ideal);
        if (mirror) best.X = 0;
        // The error is computed again because x may just have been set to 0. Where the surface is
        // flat it is near 0 for many edges, and the length term lets short ones go first.
        cheapest.Enqueue(new(a, b, version[a], version[b], best),
            together.Error(best) + 2e-4 * Vector3.DistanceSquared(points[a], points[b]) * together.Weight);
    }

    void Run(int wanted)
    {
        // An inner edge takes two triangles with it, so 101 with 100 wanted ends at 99. A rejected
        // merge is not queued again until a merge beside it renews the offer, so the queue can run
        // dry above the wanted count.
        while (alive > wanted && cheapest.TryDequeue(out var merge, out _))
        {
            var (a, b) = (merge.Kept, merge.Removed);
            // A merge raises the version of the kept point, which outdates offers made for its
            // earlier place and quadric.
            if (deadPoint[a] || deadPoint[b] || version[a] != merge.KeptVersion || version[b] != merge.RemovedVersion) continue;
            if (!KeepsTheNetWhole(a, b) || Folds(a, b, merge.Place) || Folds(b, a, merge.Place)) continue;
            Do(merge);
        }
    }

    /// <summary>
    /// The two ends may share only those neighbours that are third corners of the triangles on
    /// their edge; with another one, the merge would glue separate sheets together. If both ends
    /// are on the mirror but the edge has two triangles, it runs through the inside of the net, and
    /// merging it would pinch the seam.
    /// </summary>
    bool KeepsTheNetWhole(int a, int b)
    {
        int shared = trianglesOf[a].Count(t => Has(t, b));
        if (onMirror[a] && onMirror[b] && shared != 1) return false;
        return Neighbours(a).Intersect(Neighbours(b)).Count() == shared;
    }

    bool Has(int triangle, int point) => triangles[triangle * 3] == point || triangles[triangle * 3 + 1] == point || triangles[triangle * 3 + 2] == point;

    HashSet<int> Neighbours(int point)
    {
        var found = new HashSet<int>();
        foreach (int t in trianglesOf[point])
            for (int k = 0; k < 3; k++)
                if (triangles[t * 3 + k] != point) found.Add(triangles[t * 3 + k]);
        return found;
    }

    // Would a triangle turn over or become a sliver?
    bool Folds(int moved, int other, Vector3 to)
    {
        foreach (int t in trianglesOf[moved])
        {
            if (Has(t, other)) continue;
            var (i, j, k) = (triangles[t * 3], triangles[t * 3 + 1], triangles[t * 3 + 2]);
            var before = Vector3.Cross(points[j] - points[i], points[k] - points[i]);
            Vector3 a = i == moved ? to : points[i], b = j == moved ? to : points[j], c = k == moved ? to : points[k];
            var after = Vector3.Cross(b - a, c - a);
            float area = after.Length();
            float longest = MathF.Max(Vector3.DistanceSquared(a, b), MathF.Max(Vector3.DistanceSquared(b, c), Vector3.DistanceSquared(a, c)));
            // With a longest side of 1, the height over it must be at least .12. The normal may
            // turn by about 70 degrees, whose cosine is .35.
            if (area < .12f * longest || Vector3.Dot(before, after) < .35f * area * before.Length()) return true;
        }
        return false;
    }

    void Do(Merge merge)
    {
        var (a, b) = (merge.Kept, merge.Removed);
        foreach (int t in trianglesOf[b])
        {
            if (Has(t, a))
            {
                deadTriangle[t] = true;
                alive--;
                // The list of b is being walked and must not change, so only the other two corners
                // forget the triangle.
                for (int k = 0; k < 3; k++)
                    if (triangles[t * 3 + k] != b) trianglesOf[triangles[t * 3 + k]].Remove(t);
                continue;
            }
            for (int k = 0; k < 3; k++)
                if (triangles[t * 3 + k] == b) triangles[t * 3 + k] = a;
            trianglesOf[a].Add(t);
        }
        deadPoint[b] = true;
        points[a] = merge.Place;
        onMirror[a] |= onMirror[b];
        quadrics[a] += quadrics[b];
        version[a]++;
        // Comes last, because the offers use the new place, quadric and version.
        foreach (int neighbour in Neighbours(a)) Offer(a, neighbour);
    }

    Net Rest()
    {
        var rest = new Net([], []);
        var number = new Dictionary<int, int>();
        for (int i = 0; i < triangles.Length; i++)
        {
            if (deadTriangle[i / 3]) continue;
            // Points get their number at first use, so those without a living triangle drop out.
            if (!number.TryGetValue(triangles[i], out int point))
            {
                number[triangles[i]] = point = rest.Points.Count;
                rest.Points.Add(points[triangles[i]]);
            }
            rest.Triangles.Add(point);
        }
        return rest;
    }
}
