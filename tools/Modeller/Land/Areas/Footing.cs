namespace Modeller.Land.Areas;

/// <summary>
/// Where a thing meets the ground: with the underside of each of its bodies, such as a small stone beside a large one, both ends of a log,
/// or the roots of a tree.
/// </summary>
sealed class Footing
{
    /// <summary>On level land, what begins higher hangs on the rest of the thing, as leaves do.</summary>
    const float highestFoot = 0.3f;
    const float underside = 0.05f, leastSunk = 0.5f;

    /// <summary>How deep it may stand, as a share of its height.</summary>
    const float mostSunk = 0.6f, deepest = 1.5f;

    readonly Vector3[] feet;
    readonly float height;

    public Footing(Model thing)
    {
        Vector3[] corners = [.. thing.Shapes(0).SelectMany(static shape => shape.Corners).Select(static corner => corner.Position)];
        height = corners.Max(static corner => corner.Y);

        var joined = new Dictionary<Vector3, Vector3>();
        for (int i = 0; i < corners.Length; i++) joined[BodyOf(corners[i])] = BodyOf(corners[i - i % 3]);
        feet = [.. corners.Distinct().GroupBy(BodyOf).SelectMany(static body => Underside([.. body]))];

        Vector3 BodyOf(Vector3 corner)
        {
            while (joined.TryGetValue(corner, out var other) && other != corner) corner = other;
            return corner;
        }
    }

    static IEnumerable<Vector3> Underside(Vector3[] body)
    {
        float low = body.Min(static corner => corner.Y);
        return low > highestFoot ? [] : body.Where(corner => corner.Y < low + underside);
    }

    /// <summary>How far it has to come down so that no part of it hangs in the air. What is in the ground on level land stays so by half.</summary>
    public float Hangs(Planted thing, Ground ground)
    {
        var place = Matrix4x4.CreateScale(thing.Scale) * Matrix4x4.CreateRotationY(thing.Yaw) * Matrix4x4.CreateTranslation(thing.Position);
        float most = float.NegativeInfinity;
        foreach (var foot in feet)
        {
            var at = Vector3.Transform(foot with { Y = MathF.Min(0, foot.Y * leastSunk) }, place);
            most = MathF.Max(most, at.Y - ground.At(at.X, at.Z));
        }
        return most;
    }

    /// <summary>False if so little of it would be left above the ground that it had better stand elsewhere.</summary>
    public bool MaySink(float by, float scale) => by < MathF.Min(mostSunk * height * scale, deepest);
}
