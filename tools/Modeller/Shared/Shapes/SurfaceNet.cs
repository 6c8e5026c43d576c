/*
 * Turns a field of distances into triangles. The constructor samples the field at the corners of a
 * grid; Stretch first places a point in each cell that the surface crosses, then joins the points
 * of the four cells around a cut grid edge. That order matters, because AddFaces finds the points
 * through pointOfCell. Values below 0 are inside, and 0 itself counts as outside.
 */
namespace Modeller;

/// <summary>
/// Stretches a net over the surface of a field. Only the half at x >= 0 is made: the first column of cells is centred
/// on x = 0, so that the seam lies exactly on the mirror plane.
/// </summary>
sealed class SurfaceNet
{
    /// <summary>
    /// A corner's number is x + 2y + 4z, so 5 is (1, 0, 1). The edges below join corners that
    /// differ along one axis: four along x, four along y, four along z.
    /// </summary>
    static readonly (int X, int Y, int Z)[] cellCorners = [(0, 0, 0), (1, 0, 0), (0, 1, 0), (1, 1, 0), (0, 0, 1), (1, 0, 1), (0, 1, 1), (1, 1, 1)];
    static readonly (int A, int B)[] cellEdges = [(0, 1), (2, 3), (4, 5), (6, 7), (0, 2), (1, 3), (4, 6), (5, 7), (0, 4), (1, 5), (2, 6), (3, 7)];

    readonly float cell;
    readonly Vector3 low;
    readonly int width, height, length;
    readonly float[] distances;
    readonly int[] pointOfCell;
    readonly Net net = new([], []);

    public static Net HalfOf(Func<Vector3, float> field, Vector3 low, Vector3 high, float cell) => new SurfaceNet(field, low, high, cell).Stretch();

    SurfaceNet(Func<Vector3, float> field, Vector3 lowest, Vector3 highest, float cell)
    {
        this.cell = cell;
        low = lowest - new Vector3(2 * cell);
        // Columns begin at -cell / 2 whatever lowest.X is. With highest.X 1 and cell .25 this
        // gives 6 + 2 = 8 columns, the last at 1.625.
        width = (int)((highest.X + 2 * cell) / cell) + 2;
        height = (int)((highest.Y + 2 * cell - low.Y) / cell) + 2;
        length = (int)((highest.Z + 2 * cell - low.Z) / cell) + 2;
        distances = new float[width * height * length];
        pointOfCell = new int[distances.Length];
        Array.Fill(pointOfCell, -1);

        // The field is called from several threads at once and must allow that; each z writes only
        // its own layer.
        Parallel.For(0, length, z =>
        {
            for (int y = 0; y < height; y++)
                for (int x = 0; x < width; x++)
                    distances[Index(x, y, z)] = field(Place(x, y, z));
        });
    }

    int Index(int x, int y, int z) => (z * height + y) * width + x;

    Vector3 Place(int x, int y, int z) => new((x - .5f) * cell, low.Y + y * cell, low.Z + z * cell);

    Net Stretch()
    {
        for (int z = 0; z < length - 1; z++)
            for (int y = 0; y < height - 1; y++)
                for (int x = 0; x < width - 1; x++)
                    AddPoint(x, y, z);

        // Starting at 1 keeps the cells at x - 1 within the grid. Faces thus reach the cells of
        // column 0, whose points lie at x = 0, and end there, which leaves the seam open.
        for (int z = 1; z < length - 1; z++)
            for (int y = 1; y < height - 1; y++)
                for (int x = 1; x < width - 1; x++)
                    AddFaces(x, y, z);
        return net;
    }

    // One point for each cell that the surface passes: the middle of where it cuts the cell's edges.
    void AddPoint(int x, int y, int z)
    {
        Vector3 sum = default;
        int cuts = 0;
        foreach (var (a, b) in cellEdges)
        {
            var (p, q) = (cellCorners[a], cellCorners[b]);
            float from = distances[Index(x + p.X, y + p.Y, z + p.Z)], to = distances[Index(x + q.X, y + q.Y, z + q.Z)];
            if (from < 0 == to < 0) continue;

            // The signs differ, so from - to cannot be 0. With from -1 and to 3 the cut lies a
            // quarter of the way along.
            sum += Vector3.Lerp(Place(x + p.X, y + p.Y, z + p.Z), Place(x + q.X, y + q.Y, z + q.Z), from / (from - to));
            cuts++;
        }
        if (cuts == 0) return;

        var point = sum / cuts;
        if (x == 0) point.X = 0;
        pointOfCell[Index(x, y, z)] = net.Points.Count;
        net.Points.Add(point);
    }

    // A face for each grid edge that the surface cuts, between the points of the four cells around that edge.
    void AddFaces(int x, int y, int z)
    {
        bool inside = distances[Index(x, y, z)] < 0;
        if (inside != distances[Index(x + 1, y, z)] < 0) AddFace((x, y - 1, z - 1), (x, y, z - 1), (x, y, z), (x, y - 1, z), !inside);
        // Going along x and then z turns the opposite way to the other two cases, hence no
        // negation here. In all three, the cross product of a triangle's sides points outward.
        if (inside != distances[Index(x, y + 1, z)] < 0) AddFace((x - 1, y, z - 1), (x, y, z - 1), (x, y, z), (x - 1, y, z), inside);
        if (inside != distances[Index(x, y, z + 1)] < 0) AddFace((x - 1, y - 1, z), (x, y - 1, z), (x, y, z), (x - 1, y, z), !inside);
    }

    void AddFace((int X, int Y, int Z) first, (int X, int Y, int Z) second, (int X, int Y, int Z) third, (int X, int Y, int Z) fourth, bool turned)
    {
        int Point((int X, int Y, int Z) c) => pointOfCell[Index(c.X, c.Y, c.Z)];
        int a = Point(first), b = Point(second), c = Point(third), d = Point(fourth);
        if (a < 0 || b < 0 || c < 0 || d < 0) return;

        // Swapping b and d reverses the winding; the shorter diagonal then splits the face.
        if (turned) (b, d) = (d, b);
        bool acrossAc = Vector3.DistanceSquared(net.Points[a], net.Points[c]) < Vector3.DistanceSquared(net.Points[b], net.Points[d]);
        net.Triangles.AddRange(acrossAc ? [a, b, c, a, c, d] : [a, b, d, b, c, d]);
    }
}
