using System.Text.Json.Nodes;
using Engine;

namespace Modeller.Land.Areas;

/// <summary>All that flows: brooks, which dig their own beds down the hills, and the currents on the rivers.</summary>
public sealed class Waters
{
    const float brookDepth = 0.6f, bankHeight = 0.4f, bankWidth = 3, springWidth = 1.6f;

    /// <summary>A current is drawn slightly above the still water that fills the river.</summary>
    const float currentHeight = 0.02f;

    readonly List<(string Name, string Template, RiverSpline Line)> all = [];

    public Waters(AreaPlan plan, Ground ground, Workshop workshop)
    {
        foreach (var brook in plan.Brooks) all.Add((brook.Name!, "Brook", workshop.On(ground.ToTerrain(), terrain => Dig(brook, ground, terrain))));
        if (!plan.Frozen) all.AddRange(plan.Rivers.Select(river => (river.Name!, "Current", Current(river, plan.Lakes))));
    }

    /// <summary>As children of the area's places.</summary>
    public IEnumerable<(string Name, JsonObject Child)> Write() => all.Select(water => (water.Name, new JsonObject
    {
        ["template"] = "areas/" + water.Template,
        ["River"] = new JsonObject
        {
            ["segments"] = Segments(water.Line, every: water.Template == "Brook" ? 1.5f : 5),
            ["spline"] = new JsonObject
            {
                ["interpolation"] = water.Line.interpolation.ToString(),
                ["points"] = new JsonArray([.. water.Line.points.Select(Write)])
            },
        },
    }));

    static JsonNode Write(RiverPoint point) => new JsonObject
    {
        ["position"] = Settlement.Write(point.position), ["inTangent"] = Settlement.Write(point.inTangent), ["outTangent"] = Settlement.Write(point.outTangent),
        ["width"] = point.width, ["depth"] = point.depth,
    };

    /// <summary>Fits the brook to the land, adapts the land beside it, and digs the bed.</summary>
    static RiverSpline Dig(Stream brook, Ground ground, Terrain terrain)
    {
        var holder = new SceneObject(brook.Name!);
        holder.Add<MeshHolder>();
        var river = holder.Add<River>();
        river.spline = Line(brook, (i, _) => new() { width = i == 0 ? springWidth : brook.Width / 2, depth = brookDepth });
        river.segments = Segments(river.spline, every: 1);
        river.widthSegments = 12;
        river.shoreWidth = bankWidth;
        river.shoreHeight = bankHeight;

        river.SnapToTerrain();
        foreach (var point in river.spline.points) point.position.Y -= bankHeight;
        river.EnsureDownhillConsistency();
        Bend(river.spline);

        Vector3[] banks = [.. Enumerable.Range(0, river.segments * 2 + 1)
            .Select(i => river.spline.GetPoint(i / (river.segments * 2f)) + Vector3.UnitY * bankHeight)];
        ground.MakeRoom(brook, banks);
        terrain.data = ground.ToTerrain();
        river.GenerateShoreCollider();
        ground.Take(terrain.data);
        return river.spline;
    }

    /// <summary>The depth contains the strength of the current, which decreases in a lake.</summary>
    static RiverSpline Current(Stream river, Lake[] lakes) => Line(river, (_, at) => new()
    {
        position = Vector3.UnitY * currentHeight,
        width = river.Width / 2 + 2,
        depth = lakes.Any(lake => ((at - lake.At) / lake.Size).Length() < 0.95f) ? 0 : 1,
    });

    static RiverSpline Line(Stream stream, Func<int, Vector2, RiverPoint> pointAt) => Bend(new()
    {
        interpolation = SplineInterpolation.Cubic,
        points = [.. stream.Points.Select((at, i) =>
        {
            var point = pointAt(i, at);
            point.position += new Vector3(at.X, 0, at.Y);
            return point;
        })],
    });

    /// <summary>A smooth curve through its points. Handles never pass a neighbouring point, or the water would rise before each fall.</summary>
    static RiverSpline Bend(RiverSpline line)
    {
        foreach (var (i, point) in line.points.Index())
        {
            Vector3 before = line.points.ElementAtClamped(i - 1).position, here = point.position, after = line.points.ElementAtClamped(i + 1).position;
            var handle = (after - before) / 6;
            handle.Y = MathF.Max(handle.Y, MathF.Max(here.Y - before.Y, after.Y - here.Y));
            (point.inTangent, point.outTangent) = (here - handle, here + handle);
        }
        return line;
    }

    static int Segments(RiverSpline line, float every) => (int)(line.CalcLengthTableInto(200)[^1] / every);
}
