/*
 * Decides where trees, bushes and rocks stand, once, in the constructor; afterwards Trees is the
 * finished list. For each kind Grow walks a grid, tries one scattered spot in each cell and lets
 * Share say how likely the kind is there. Spots near ways or in taken circles are dropped, and
 * what remains is fitted to the slope by Grounded or InSlope. Chance comes from cell and seed
 * alone, so the same plan and ground give the same plants.
 */
using static System.MathF;

namespace Modeller.Land.Areas;

/// <summary>One tree, bush or rock; its colours are multiplied by the tint.</summary>
public readonly record struct Planted(string Thing, Vector3 Position, float Yaw, float Scale, Vector3 Tint);

/// <summary>Lets everything grow where it likes to and where it is in nobody's way.</summary>
public sealed class Planting
{
    readonly AreaPlan plan;
    readonly Things things;
    readonly Ground ground;
    readonly Surface surface;
    /// <summary>
    /// Made for each thing before the parallel work begins, and only read during it.
    /// </summary>
    readonly Dictionary<string, Footing> footings;
    /// <summary>
    /// Circles with x, radius and z in X, Y and Z.
    /// </summary>
    readonly Vector3[] taken, pastures;
    readonly Vector3 cool, sunny;

    public Planting(AreaPlan plan, Things things, Ground ground, Surface surface, IEnumerable<Vector3> taken, IEnumerable<Vector3> pastures)
    {
        this.plan = plan;
        this.things = things;
        this.ground = ground;
        this.surface = surface;
        (cool, sunny) = (Paint.Read(plan.Tints[0]), Paint.Read(plan.Tints[1]));
        this.taken = [.. taken, .. plan.Flats.Concat(plan.HighGrass).Select(flat => new Vector3(flat.At.X, flat.Radius, flat.At.Y))];
        this.pastures = [.. pastures];
        footings = plan.Trees.SelectMany(static kind => kind.Things).Distinct().ToDictionary(static thing => thing, thing => new Footing(things.All[thing]));
        var grown = new Planted[plan.Trees.Length][];
        // Each kind fills its own slot, so the order of Trees does not depend on the threads.
        // Seeds lie 17 apart and Grow uses seed to seed + 6: 100 to 106 for the first kind, 117 to
        // 123 for the second.
        Parallel.For(0, grown.Length, i => grown[i] = [.. Grow(plan.Trees[i], i * 17 + 100)]);
        Trees = [.. grown.SelectMany(kind => kind)];
    }

    public Planted[] Trees { get; }

    IEnumerable<Planted> Grow(Growth growth, int seed)
    {
        const float Edge = 504;
        // The square reaches from -504 to 504; with a plant every 8 units that makes 126 cells a
        // side.
        int steps = (int)(2 * Edge / growth.Every);
        for (int row = 0; row < steps; row++)
            for (int column = 0; column < steps; column++)
            {
                float x = (column + Ripples.Scatter(column, row, seed)) * growth.Every - Edge, z = (row + Ripples.Scatter(column, row, seed + 1)) * growth.Every - Edge;
                // Share works as a probability: at 0.3 about three cells in ten keep their plant.
                if (Ripples.Scatter(column, row, seed + 2) > Share(growth, x, z, seed) || ground.PathMap.Distance(x, z) < 1.6f + growth.Clear
                    || Lies(x, z, taken, growth.Clear))
                    continue;
                // Kinds that need no clearance may grow on pastures too.
                if (growth.Clear > 0 && Lies(x, z, pastures, growth.Clear)) continue;

                float scale = float.Lerp(growth.From, growth.To, Ripples.Scatter(column, row, seed + 3));
                float tint = Math.Clamp(0.5f + 0.5f * Ripples.At(x / 40, z / 40, 3) + (Ripples.Scatter(column, row, seed + 5) - 0.5f) * 0.7f, 0, 1);
                Planted grown = new(growth.Things[(int)(Ripples.Scatter(column, row, seed + 6) * growth.Things.Length)],
                    new(x, ground.At(x, z) - growth.Sink * scale, z), Ripples.Scatter(column, row, seed + 4) * Tau, scale, Vector3.Lerp(cool, sunny, tint));
                // A kind with Steep above 0 is set into the slope and always kept; the others may
                // still be dropped for want of footing.
                if (growth.Steep > 0) yield return InSlope(grown);
                else if (Grounded(grown) is { } standing) yield return standing;
            }
    }

    /// <summary>
    /// What would partly hang in the air turns along the slope, like a log that comes to rest there, and stands deeper. Null at an edge where
    /// that is not enough.
    /// </summary>
    Planted? Grounded(Planted grown)
    {
        const float Loose = 0.1f;
        var footing = footings[grown.Thing];
        if (footing.Hangs(grown, ground) < Loose) return grown;

        var turned = grown with { Yaw = AcrossSlope(grown.Position) };
        // Max keeps a thing that already stands deep enough after the turn from being lifted.
        float hangs = Max(0, footing.Hangs(turned, ground));
        return footing.MaySink(hangs, grown.Scale) ? turned with { Position = turned.Position - Vector3.UnitY * hangs } : null;
    }

    /// <summary>The heading of a thing that looks downhill. What is long lies on one height then.</summary>
    float AcrossSlope(Vector3 place)
    {
        // The level part of the normal points downhill. If it leans to +X the yaw is 90°, if to +Z
        // it is 0.
        var down = ground.Normal(place.X, place.Z);
        return Atan2(down.X, down.Z);
    }

    /// <summary>A cliff lies along its slope, and so deep that even the steps before it reach the ground.</summary>
    Planted InSlope(Planted rock)
    {
        const float Foot = 0.3f;
        float yaw = AcrossSlope(rock.Position);
        var place = Matrix4x4.CreateScale(rock.Scale) * Matrix4x4.CreateRotationY(yaw);
        // For each low corner, the height at which the rock would have to stand for that corner to
        // touch the ground; the smallest suits them all. Over ground at 10 and 9, corners at
        // height 0 give 9. A thing without corners below Foot makes Min throw.
        float lowest = things.All[rock.Thing].Shapes(0).SelectMany(static shape => shape.Corners).Where(static corner => corner.Position.Y < Foot)
            .Select(corner => Vector3.Transform(corner.Position, place)).Min(corner => ground.At(rock.Position.X + corner.X, rock.Position.Z + corner.Z) - corner.Y);
        return rock with { Yaw = yaw, Position = rock.Position with { Y = Min(rock.Position.Y, lowest) } };
    }

    float Share(Growth growth, float x, float z, int seed)
    {
        // Without groves a kind may grow anywhere; with them, only inside one of their circles.
        if (growth.Groves is { } groves && !groves.Any(grove => (new Vector2(x, z) - grove.At).Length() < grove.Radius)) return 0;

        float height = ground.At(x, z), steep = ground.Steepness(x, z);
        float fromBrook = ground.BrookMap.Distance(x, z);
        // With a clearance of 1, shore plants may come within 0.5 of a brook, others within 2.5.
        if (fromBrook < growth.Clear + (growth.Shore > 0 ? -0.5f : 1.5f)) return 0;
        if (growth.Shore > 0)
            return (height is > -0.5f and < 1.2f || fromBrook < growth.Clear + 2 && height > 0) && steep < 25 ? growth.Shore * Patch(growth, x, z, seed) : 0;
        if (height < 0.9f || height > growth.HighestAt) return 0;
        // Above 36° only Steep counts, rising to its full value at 44°, so kinds with a Steep of 0
        // end here.
        if (steep > 36) return growth.Steep * Curves.Step(36, 44, steep);

        float woods = surface.Woods(x, z);
        float beside = growth.Ways == 0 ? 0 : growth.Ways * Curves.Step(growth.Clear + 8, growth.Clear + 3, ground.PathMap.Distance(x, z));
        // The larger share wins, so a way through dense woods does not thin them. Where woods is
        // 0.5, shares of 0.8 for Woods and 0.1 for Open make 0.45.
        return Max(growth.Woods * woods + growth.Open * (1 - woods), beside) * Patch(growth, x, z, seed) * Curves.Step(38, 31, steep);
    }

    /// <summary>
    /// Noise below 0.05 leaves a gap and above 0.3 a full patch. A width of 0 means no patches and
    /// also avoids dividing by it.
    /// </summary>
    static float Patch(Growth growth, float x, float z, int seed) =>
        growth.Patches == 0 ? 1 : Curves.Step(0.05f, 0.3f, Ripples.At(x / growth.Patches, z / growth.Patches, seed));

    /// <summary>
    /// Compares squares, which spares a root for each circle.
    /// </summary>
    static bool Lies(float x, float z, Vector3[] within, float clear)
    {
        foreach (var circle in within)
        {
            float reach = circle.Y + clear;
            if ((x - circle.X) * (x - circle.X) + (z - circle.Z) * (z - circle.Z) < reach * reach) return true;
        }
        return false;
    }
}
