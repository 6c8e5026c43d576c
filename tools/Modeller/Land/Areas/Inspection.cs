
/*
 * Reports, as lines of text, where an area breaks its rules: ways too steep or under water, places
 * outside, on uneven ground or in water, and plants on the ways. Complaints chains the three
 * checks and puts the area's name before each finding. They are lazy and alter nothing, so the
 * ground is looked at only while somebody reads the result.
 */
namespace Modeller.Land.Areas;

/// <summary>Checks an area for mistakes in its plan.</summary>
static class Inspection
{
    const float walkable = 33, playableEdge = 508;

    public static IEnumerable<string> Complaints(Area area) =>
        Ways(area).Concat(Places(area)).Concat(Growth(area)).Select(complaint => $"{area.Name}: {complaint}");

    static IEnumerable<string> Ways(Area area)
    {
        foreach (var way in area.Ground.Paths)
        {
            // A way yields at most one complaint of steepness and one of water, naming its first
            // bad step; later steps may be bad too.
            var steep = way.Steps.Where(step => area.Ground.Steepness(step.X, step.Y) > walkable).ToArray();
            if (steep.Length > 0) yield return $"{way.Stream.Name} is too steep at {steep[0]} ({area.Ground.Steepness(steep[0].X, steep[0].Y):0}°)";
            var wet = way.Steps.Where(step => area.Ground.At(step) < 0.1f).ToArray();
            if (wet.Length > 0) yield return $"{way.Stream.Name} is under water at {wet[0]}";
        }
    }

    static IEnumerable<string> Places(Area area)
    {
        foreach (var (name, at, reach) in area.Settlement.Grounded)
        {
            if (MathF.Max(MathF.Abs(at.X), MathF.Abs(at.Y)) > playableEdge) yield return $"{name} lies outside";
            float low = float.MaxValue, high = float.MinValue;
            for (int i = 0; i < 16; i++)
            {
                // Sixteen points 22.5° apart: even ones on the rim, odd ones at half the reach, so
                // a hump inside the circle shows as well.
                float height = area.Ground.At(at + new Vector2(MathF.Cos(i * MathF.Tau / 16), MathF.Sin(i * MathF.Tau / 16)) * reach * (i % 2 == 0 ? 1 : 0.5f));
                (low, high) = (MathF.Min(low, height), MathF.Max(high, height));
            }
            if (high - low > 0.75f) yield return $"{name} stands on uneven ground: {high - low:0.0} from one side to the other";
            if (low < 0) yield return $"{name} stands in the water";
        }
    }

    static IEnumerable<string> Growth(Area area)
    {
        int inTheWay = area.Planting.Trees.Count(tree => area.Ground.PathMap.Distance(tree.Position.X, tree.Position.Z) < 0);
        if (inTheWay > 0) yield return $"{inTheWay} plants grow on the ways";
    }
}
