/*
 * Chooses places for groups of animals along the area's paths while it is constructed, and then
 * only reports them: Taken as circles to keep clear, Write as scene objects. Each candidate is
 * tested against ground, water, occupied circles and the groups already placed, so the order of
 * the paths affects the result.
 */
using System.Text.Json.Nodes;

namespace Modeller.Land.Areas;

/// <summary>Small animals in groups beside the ways, so that whoever rides there meets somebody.</summary>
public sealed class Wildlife
{
    const float room = 6, driest = 0.9f, steepest = 16, fromWater = 4;

    /// <summary>The distances from the edge of the path that are tried, on one side and then on the other.</summary>
    static readonly float[] asides = [5, 8, 11, 15];

    readonly Vector3[] taken;
    readonly Ground ground;
    readonly List<(string Animal, Vector2 At)> groups = [];

    public Wildlife(AreaPlan plan, Ground ground, IEnumerable<Vector3> taken)
    {
        this.ground = ground;
        // The circles carry their radius in Y, as Taken does, so IsFree can treat them alike.
        this.taken = [.. taken, .. plan.Flats.Concat(plan.HighGrass).Select(flat => new Vector3(flat.At.X, flat.Radius, flat.At.Y))];
        if (plan.Wildlife is not { } life) return;

        // With Every at 40, steps 20, 60, 100 and so on are tried. The preferred side and the
        // animal follow the number of groups placed, so a failed spot uses up neither. Stopping
        // before the last step keeps step + 1 in range.
        foreach (var way in ground.Paths)
            for (float along = life.Every / 2; along < way.Steps.Length - 1; along += life.Every)
                if (PlaceBeside(way, (int)along, groups.Count % 2 == 0 ? 1 : -1, life.Every) is { } place)
                    groups.Add((life.Animals[groups.Count % life.Animals.Length], place));
    }

    /// <summary>Circles in which nothing high may grow: x, radius, z.</summary>
    public IEnumerable<Vector3> Taken => groups.Select(group => new Vector3(group.At.X, room, group.At.Y));

    public IEnumerable<(string Name, JsonObject Child)> Write() => groups.Select((group, i) => ($"Animals {i}", new JsonObject
    {
        ["template"] = "areas/ShyGroup", ["position"] = Settlement.Write(new(group.At.X, ground.At(group.At), group.At.Y)),
        ["animal"] = "animals/" + group.Animal,
    }));

    Vector2? PlaceBeside(Way way, int step, int side, float apart)
    {
        var ahead = way.Steps[step + 1] - way.Steps[step];
        // The perpendicular of the path. If two steps coincide it becomes zero instead of a
        // division by zero, and the place falls on the path, where IsFree refuses it.
        var right = new Vector2(ahead.Y, -ahead.X) / MathF.Max(ahead.Length(), 0.01f);
        foreach (float aside in asides)
            foreach (int to in (ReadOnlySpan<int>)[side, -side])
            {
                // For a path 4 wide, the first try lies 2 + 5 = 7 from its middle line.
                var place = way.Steps[step] + right * (to * (way.Stream.Width / 2 + aside));
                if (IsFree(place, apart)) return place;
            }
        return null;
    }

    /// <summary>
    /// The cheap lookups come before the scans of circles and groups. Groups may stand closer than
    /// the wished spacing, down to 0.6 of it, since they can lie on different sides or paths.
    /// </summary>
    bool IsFree(Vector2 at, float apart) =>
        ground.At(at) > driest && ground.Steepness(at.X, at.Y) < steepest
        && ground.PathMap.Distance(at.X, at.Y) > room / 2 && ground.BrookMap.Distance(at.X, at.Y) > fromWater
        && taken.All(circle => (new Vector2(circle.X, circle.Z) - at).Length() > circle.Y + room / 2)
        && groups.TrueForAll(group => (group.At - at).Length() > apart * 0.6f);
}
