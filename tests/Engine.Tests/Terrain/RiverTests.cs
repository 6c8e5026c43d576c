/*
 * Checks a river from its spline to the bed it digs: the line itself, the surface mesh, fitting to
 * the ground and carving the terrain. Through builds a river from places alone, and SurfaceOf
 * makes its mesh and hands it over. Each test runs inside SmallLand.Try, which supplies the game
 * and a terrain with cells of one unit.
 */
namespace PexloGames.Tests;

public class RiverTests
{
    const float close = 1e-3f;

    /// <summary>
    /// The first 2 is half the width, as the surface reaches from x = 2 to x = -2, and the 1 after
    /// it the depth. The tangents lie one unit before and behind each place along Z, so they are
    /// positions, not directions.
    /// </summary>
    static River Through(params Vector3[] places)
    {
        var river = Objects.Create<River>();
        river.Object.Add<MeshHolder>();
        river.spline.interpolation = SplineInterpolation.Linear;
        river.spline.points.AddRange(places.Select(place => new RiverPoint(2, 1, 1, place, BezierControlPointMode.Free, place - Vector3.UnitZ,
            place + Vector3.UnitZ)));
        return river;
    }

    static Mesh SurfaceOf(River river)
    {
        river.RegenerateMesh();
        return river.Object.Get<MeshHolder>()!.mesh!;
    }

    static void Near(Vector3 expected, Vector3 actual, float within = close) =>
        Assert.True(Vector3.Distance(expected, actual) < within, $"{actual} is not {expected}");

    [Theory]
    [InlineData(SplineType.Bezier, SplineInterpolation.Linear)]
    [InlineData(SplineType.Bezier, SplineInterpolation.Quadratic)]
    [InlineData(SplineType.Bezier, SplineInterpolation.Cubic)]
    [InlineData(SplineType.CatmullRom, SplineInterpolation.Linear)]
    public void A_line_passes_its_points_and_knows_where_it_goes(SplineType type, SplineInterpolation interpolation) => SmallLand.Try(1, (_, _) => 0, _ =>
    {
        var line = Through(new(0, 3, 0), new(4, 2, 10), new(-3, 0, 18)).spline;
        line.splineType = type;
        line.interpolation = interpolation;
        // Points share the range of t evenly, whatever their distance: three of them lie at 0, 0.5
        // and 1.
        for (int i = 0; i < 3; i++) Near(line.points[i].position, line.GetPoint(i / 2f));
        foreach (float t in new[] { 0.1f, 0.4f, 0.8f })
        {
            // The tangent is compared with the direction between two points close around t. None
            // of the chosen t is 0.5, where a linear line has a corner.
            Near((line.GetPoint(t + 0.001f) - line.GetPoint(t - 0.001f)).Normalised(), line.GetTangent(t), 0.01f);
            Assert.Equal(0, Vector3.Dot(line.GetNormal(t, Vector3.UnitY), line.GetTangent(t)), close);
        }
    });

    [Fact]
    public void The_surface_faces_up_and_knows_its_banks_and_its_depth() => SmallLand.Try(1, (_, _) => 0, _ =>
    {
        var river = Through(Vector3.Zero, new(0, 0, 10));
        var mesh = SurfaceOf(river);
        // A length of 10 with a row every 2 units gives 6 rows of 3 corners, and 5 strips of 4
        // triangles between them.
        Assert.Equal((18, 20), (mesh.Positions.Length, SmallLand.Facing(mesh).Count(facing => facing > 0)));
        for (int i = 0; i < 18; i++)
        {
            // For example i = 4 is the middle of the second row, at (0, 0, 2), where Uv2 holds 2
            // to the bank and a depth of 1. On the banks both are 0.
            Near(new(2 - i % 3 * 2, 0, i / 3 * 2), mesh.Positions[i]);
            Assert.Equal(i / 3 * 2, mesh.Uv[i].X, close);
            Assert.Equal(i % 3 == 1 ? new(2, 1) : Vector2.Zero, mesh.Uv2[i]);
        }
        Assert.Equal([new(-3, 0, 0), new(3, 0, 0), new(-3, 0, 2), new Vector3(3, 0, 2)], river.GetSegmentCorners(0));
    });

    [Fact]
    public void Rows_lie_evenly_though_the_points_do_not() => SmallLand.Try(1, (_, _) => 0, _ =>
    {
        var river = Through(Vector3.Zero, new(0, 0, 9), new(0, 0, 10), new(0, 0, 12));
        river.segments = 3;
        var mesh = SurfaceOf(river);
        // Three segments over a length of 12 put the rows at 0, 4, 8 and 12. Their Uv.X differs
        // from that: it holds 0, 9, 10 and 12, the lengths at which the points lie.
        for (int row = 0; row <= 3; row++) Near(new(0, 0, row * 4), mesh.Positions[row * 3 + 1]);
        Assert.Equal([0, 9, 10, 12], mesh.Uv.Select(place => MathF.Round(place.X, 3)).Distinct());
    });

    [Fact]
    public void It_lies_down_on_the_ground_wherever_that_stands_and_never_runs_uphill() =>
        SmallLand.Try(3, (_, z) => new[] { 5, 6, 4, 4.5f }[z], y: -10, test: _ =>
    {
        var river = Through(new(1, 0, 0), new(1, 0, 1), new(1, 0, 2), new(1, 0, 3));
        river.SnapToTerrain();
        // The ground stands at -10 and is 6 high at z = 1, so the point moves to -4, and its
        // tangents must move with it.
        Near(new(1, -4, 2), river.spline.points[1].outTangent);
        river.EnsureDownhillConsistency();
        // Snapping gave -5, -4, -6 and -5.5; a point above the one before it is lowered to that
        // one's height.
        Assert.Equal([-5, -5, -6, -6], river.spline.points.Select(point => MathF.Round(point.position.Y, 3)));
    });

    [Fact]
    public void It_digs_its_bed_and_leaves_the_land_beyond_its_banks() => SmallLand.Try(12, (_, _) => 8, terrain =>
    {
        var river = Through(new(6, 5, 1.5f), new(6, 5, 10.5f));
        (river.widthSegments, river.shoreWidth) = (12, 1.01f);
        river.GenerateShoreCollider();
        // Across the river the bed is at 4, the banks at the water's 5, the shore at 6 and the
        // land beyond at its old 8. The last place lies before the river's start at z = 1.5.
        foreach (var (x, z, height) in new[] { (6, 5, 4), (4, 5, 5), (8, 5, 5), (3, 5, 6), (9, 5, 6), (2, 5, 8), (6, 1, 8) })
            Assert.Equal(height, terrain.HeightAt(new(x, 0, z)), 0.02f);
    });
}
