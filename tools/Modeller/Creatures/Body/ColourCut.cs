/*
 * Cuts a triangle net along the zero line of a field, and flips marked patches that are too small.
 * Cut first slides near corners onto the line, then splits what still crosses it, changing the net
 * in place. Facets holds one entry per triangle in the same order, and pieces copy their parent's,
 * so both lists must grow together. RemoveIslands changes only the marks, one per triangle, so
 * these must be made after the last cut.
 */
namespace Modeller.Creatures;

/// <summary>A net whose triangles remember the facet they were cut from, so that its pieces keep looking like one.</summary>
sealed record CutNet(Net Net, List<Vector3> Facets)
{
    public static CutNet Of(Net net) => new(net, [.. Enumerable.Range(0, net.Count).Select(net.Middle)]);

    /// <summary>Cuts triangles along the line where a field is zero.</summary>
    public void Cut(Func<Vector3, float> field)
    {
        var values = Net.Points.Select(field).ToList();
        SlideNearPoints(values, field);

        // Neighbouring triangles run a shared edge in opposite directions; with the lower index
        // first both find the same new point, and no crack opens.
        var halves = new Dictionary<(int, int), int>();
        int Split(int a, int b)
        {
            var edge = a < b ? (a, b) : (b, a);
            if (halves.TryGetValue(edge, out int point)) return point;
            Net.Points.Add(Vector3.Lerp(Net.Points[a], Net.Points[b], Crossing(a, b, values, field)));
            values.Add(0);
            return halves[edge] = Net.Points.Count - 1;
        }

        // Counted before cutting, since the pieces added at the end no longer cross the line.
        int count = Net.Count;
        for (int triangle = 0; triangle < count; triangle++) SplitTriangle(triangle, values, Split);
    }

    void SplitTriangle(int triangle, List<float> values, Func<int, int, int> split)
    {
        var corners = Net.Triangles;
        int first = triangle * 3;
        for (int k = 0; k < 3; k++)
        {
            int a = corners[first + k], b = corners[first + (k + 1) % 3], c = corners[first + (k + 2) % 3];
            if (values[a] == 0 && values[b] * values[c] < 0)
            {
                int middle = split(b, c);
                (corners[first], corners[first + 1], corners[first + 2]) = (a, b, middle);
                AddPiece(triangle, a, middle, c);
                return;
            }
            // Corner a is alone on its side. Values 1, -1, -1 give three pieces, one at a and two
            // for the strip beyond the line.
            if (values[a] * values[b] < 0 && values[a] * values[c] < 0)
            {
                int toB = split(a, b), toC = split(a, c);
                (corners[first], corners[first + 1], corners[first + 2]) = (a, toB, toC);
                AddPiece(triangle, toB, b, c);
                AddPiece(triangle, toB, c, toC);
                return;
            }
        }
    }

    void AddPiece(int of, int a, int b, int c)
    {
        Net.Triangles.AddRange([a, b, c]);
        Facets.Add(Facets[of]);
    }

    // A corner close to the line moves onto it, where a cut would leave a sliver.
    void SlideNearPoints(List<float> values, Func<Vector3, float> field)
    {
        var moved = new HashSet<int>();
        var points = Net.Points;
        for (int i = 0; i < Net.Triangles.Count; i++)
        {
            int a = Net.Triangles[i], b = Net.Triangles[i % 3 == 2 ? i - 2 : i + 1];
            if (values[a] * values[b] >= 0) continue;

            float crossing = Crossing(a, b, values, field);
            int near = crossing < .27f ? a : crossing > .73f ? b : -1;
            if (near < 0 || !moved.Add(near)) continue;
            // A corner at x = 0 moves only along an edge in that plane, or the mirrored halves
            // would gape. Otherwise it stays and only its value becomes 0.
            if (points[near].X != 0 || points[a].X == points[b].X) points[near] = Vector3.Lerp(points[a], points[b], crossing);
            values[near] = 0;
        }
    }

    float Crossing(int a, int b, List<float> values, Func<Vector3, float> field)
    {
        // Needs values of opposite sign at a and b. Seven halvings leave a span of 1/128, so the
        // returned middle is at most 1/256 of the edge off.
        float low = 0, high = 1;
        for (int i = 0; i < 7; i++)
        {
            float middle = (low + high) / 2;
            if (field(Vector3.Lerp(Net.Points[a], Net.Points[b], middle)) > 0 == values[a] > 0) low = middle;
            else high = middle;
        }
        return (low + high) / 2;
    }

    /// <summary>An island of a marking that is tiny for where it lies looks like dirt: it takes the colour around it.</summary>
    public void RemoveIslands(bool[] marked, Func<int, float> smallest)
    {
        int[] island = [.. Enumerable.Range(0, Net.Count)];
        int Root(int triangle)
        {
            while (island[triangle] != triangle) triangle = island[triangle] = island[island[triangle]];
            return triangle;
        }

        var edges = new Dictionary<(int, int), int>();
        for (int i = 0; i < Net.Triangles.Count; i++)
        {
            int a = Net.Triangles[i], b = Net.Triangles[i % 3 == 2 ? i - 2 : i + 1];
            // Finding the edge reversed relies on neighbours winding alike; only those with the
            // same mark join.
            if (!edges.TryGetValue((b, a), out int neighbour)) edges[(a, b)] = i / 3;
            else if (marked[i / 3] == marked[neighbour]) island[Root(i / 3)] = Root(neighbour);
        }

        float[] area = new float[Net.Count];
        for (int i = 0; i < Net.Count; i++)
        {
            var (a, b, c) = Net[i];
            area[Root(i)] += Vector3.Cross(b - a, c - a).Length() / 2;
        }
        // The area of the whole island is held against the limit at each of its triangles.
        // Unmarked holes flip as well as marked spots, and ToList picks them before the first mark
        // changes.
        foreach (int i in Enumerable.Range(0, Net.Count).Where(i => area[Root(i)] < smallest(i)).ToList()) marked[i] = !marked[i];
    }
}
