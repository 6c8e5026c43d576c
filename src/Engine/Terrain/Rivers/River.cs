using System.Numerics;

namespace Engine;

/// <summary>
/// A river along a line. While an area is built, the line is placed on the ground, made to run downhill, and cut into the terrain. Only the
/// line is stored in the scene; the surface is created again at its start.
/// </summary>
[Order(Started = -100)]
public sealed partial class River : Component
{
    /// <summary>The number of sections of the surface, along and across the river.</summary>
    public int segments = 5, widthSegments = 2;

    /// <summary>The width and height of the banks beside the water.</summary>
    public float shoreWidth = 1, shoreHeight = 1;

    /// <summary>The profile of the bed from the middle (0) to the banks (1), and that of the banks.</summary>
    public Curve contour = Curve.EaseInOut(0, 0, 1, 1), shoreContour = Curve.EaseInOut(0, 0, 1, 1);
    public RiverSpline spline = new();

    partial bool HasSurface { get; }

    /// <summary>A cross-section of the river, with the distance that the texture has moved up to there.</summary>
    readonly record struct Section(Vector3 Middle, Vector3 Flow, Vector3 Side, float Width, float Depth, float Along);

    /// <summary>
    /// The first UV contains the distance along and the share across the river; the second one the distance from the bank and the depth.
    /// </summary>
    public void RegenerateMesh()
    {
        if (!HasSurface) return;

        var holder = Object.Get<MeshHolder>() ?? throw new InvalidOperationException($"The river {Object.Path} has no MeshHolder for its surface");
        var corners = Grid(widthSegments);
        holder.mesh = new Mesh
        {
            Name = Object.Name,
            Positions = Each((cut, across) => cut.Middle + cut.Side * cut.Width * (1 - 2 * across)),
            Normals = Each((cut, _) => Vector3.Cross(cut.Flow, cut.Side)),
            Tangents = Each((cut, _) => new Vector4(cut.Flow, 1)),
            Uv = Each((cut, across) => new Vector2(cut.Along, across)),
            Uv2 = Each((cut, across) => new Vector2(cut.Width * (1 - Outward(across)), DepthAt(cut, Outward(across)))),
            Triangles = Triangles(widthSegments),
        };

        T[] Each<T>(Func<Section, float, T> value) => Array.ConvertAll(corners, corner => value(corner.Cut, corner.Across));
        static float Outward(float across) => MathF.Abs(2 * across - 1);
    }

    /// <summary>Creates a collider from the bed and the banks, and shapes the active terrain to match.</summary>
    public void GenerateShoreCollider()
    {
        int columns = 3 * widthSegments;
        var bed = Object.Get<MeshCollider>() ?? Object.Add<MeshCollider>();
        bed.mesh = new Mesh
        {
            Name = Object.Name + " bed", Positions = [.. Grid(columns).Select(corner => BedAt(corner.Cut, corner.Column, corner.Across))],
            Triangles = Triangles(columns)
        };
        bed.Settle();
        if (Terrain.Active.Alive() is { } terrain) Carve(terrain, bed);
    }

    public void SnapToTerrain()
    {
        if (Terrain.Active.Alive() is not { } terrain) return;

        foreach (var point in spline.points)
        {
            var place = Object.Position + point.position;
            var lift = Vector3.UnitY * (terrain.Object.Position.Y + terrain.HeightAt(place) - place.Y);
            (point.position, point.inTangent, point.outTangent) = (point.position + lift, point.inTangent + lift, point.outTangent + lift);
        }
        RegenerateMesh();
    }

    public void EnsureDownhillConsistency()
    {
        var points = spline.points;
        for (int i = 1; i < points.Count; i++) points[i].position.Y = MathF.Min(points[i].position.Y, points[i - 1].position.Y);
        RegenerateMesh();
    }

    protected internal override void OnStarted()
    {
        if (Object.Get<MeshHolder>() is not { mesh: null } holder) return;

        RegenerateMesh();
        if (Object.Get<MeshCollider>() is { isTrigger: true } surface) surface.mesh = holder.mesh;
    }

    float DepthAt(Section cut, float outward) => cut.Depth * (1 - contour.At(outward));

    /// <summary>A point of the bed, which is twice as wide as the water. Its outer columns form the banks.</summary>
    Vector3 BedAt(Section cut, int column, float across)
    {
        float aside = 2 * cut.Width * (1 - 2 * across), height = -DepthAt(cut, MathF.Min(1, MathF.Abs(4 * across - 2)));
        int bank = column < widthSegments - 3 ? 1 : column > 2 * widthSegments + 3 ? -1 : 0;
        if (bank != 0)
        {
            float ashore = Math.Clamp(MathF.Abs(3 * across - 1.5f) - 0.5f, 0, 1);
            aside = bank * (cut.Width + shoreWidth * ashore);
            height += shoreContour.At(ashore) * shoreHeight;
        }
        return cut.Middle + cut.Side * aside + Vector3.UnitY * height;
    }

    static void Carve(Terrain terrain, Collider bed)
    {
        var corner = terrain.Object.Position;
        var scale = terrain.data.Scale;
        var data = terrain.data;
        for (int row = 0; row < data.Rows; row++)
            for (int column = 0; column < data.Columns; column++)
                if (bed.Ray(corner + new Vector3(column, 1, row) * scale, -Vector3.UnitY, out var hit, scale.Y))
                    data.Heights[row, column] = 1 - hit.Distance / scale.Y;
        terrain.NoteChange(TerrainChanges.Heights);
    }

    /// <summary>The grid of the surface. Its rows have equal distances, independent of the distances between the points.</summary>
    (Section Cut, int Column, float Across)[] Grid(int columns)
    {
        float[] lengths = spline.CalcLengthTableInto(segments + 1);
        return [.. from row in Enumerable.Range(0, segments + 1)
                   let t = row == segments ? 1 : ShareOfLine(lengths, lengths[segments] / segments * row)
                   let cut = SectionAt(t, lengths[row])
                   from column in Enumerable.Range(0, columns + 1)
                   select (cut, column, column / (float)columns)];
    }

    float ShareOfLine(float[] lengths, float along)
    {
        int step = Math.Max(0, Array.FindLastIndex(lengths, length => length < along));
        return (step + Numbers.Share(lengths[step], lengths[step + 1], along)) / segments;
    }

    Section SectionAt(float t, float along)
    {
        spline.GetClosestPoints(t, out var a, out var b, out float share);
        return new(spline.GetPoint(t), spline.GetTangent(t), spline.GetBinormal(t, Vector3.UnitY), float.Lerp(a.width, b.width, share),
            float.Lerp(a.depth, b.depth, share), along);
    }

    int[] Triangles(int columns)
    {
        List<int> triangles = [];
        for (int row = 0; row < segments; row++)
            for (int column = 0; column < columns; column++)
            {
                int here = row * (columns + 1) + column, below = here + columns + 1;
                triangles.AddRange([here, here + 1, below, here + 1, below + 1, below]);
            }
        return [.. triangles];
    }
}
