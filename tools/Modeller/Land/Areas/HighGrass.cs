using Engine;

namespace Modeller.Land.Areas;

/// <summary>A patch of grass that is high enough to hide in. Its outline lies around its foot, which is as low as any of it.</summary>
public sealed record HighGrass(Vector3 Foot, Vector3[] Outline, float Height)
{
    const int sides = 16, tuftsInCell = 7;
    const float smallest = 1.45f, largest = 1.9f, bulge = 3.5f;

    /// <summary>Gives the terrain a detail layer for it, and tells the patches that have grown.</summary>
    public static HighGrass[] Grow(Terrain terrain, AreaPlan plan, Ground ground)
    {
        int side = terrain.data.DetailResolution;
        var counts = new byte[side, side];
        Parallel.For(0, side, row =>
        {
            for (int column = 0; column < side; column++)
                counts[row, column] = (byte)(tuftsInCell * Thickness(plan, ground, Ground.Corner.X + (column + 0.5f) * Ground.Cell,
                    Ground.Corner.Z + (row + 0.5f) * Ground.Cell));
        });
        terrain.data.Details.Add(new() { Counts = counts, Prototype = Meadows.Plant(plan.HighGrassThing, smallest, largest, plan).ToDetailPrototype() });

        var triggers = terrain.Object.Add<GrassColliderGenerator>();
        triggers.targetLayerIndex = terrain.data.Details.Count - 1;
        triggers.Generate();
        return [.. triggers.gameObjects.Select(patch => Around(patch.Get<MeshCollider>()!.mesh!))];
    }

    /// <summary>The shape of its trigger.</summary>
    public Model Hull()
    {
        var shape = new Shape();
        var up = Vector3.UnitY * Height;
        for (int i = 0; i < Outline.Length; i++)
        {
            var (here, next) = (Outline[i], Outline[(i + 1) % Outline.Length]);
            shape.Quad(here, next, next + up, here + up, Vector3.One, Vector3.One);
        }
        return new() { Parts = { new("High grass", 0, Vector3.Zero, shape) } };
    }

    /// <summary>The plan has circles; noise makes them look grown.</summary>
    static float Thickness(AreaPlan plan, Ground ground, float x, float z)
    {
        if (ground.PathMap.Distance(x, z) < 1.5f || ground.BrookMap.Distance(x, z) < 1 || ground.At(x, z) < 0.5f) return 0;

        float u = x / bulge, v = z / bulge;
        Noise.GradientPerturbFractal(ref u, ref v, frequency: 0.3f, seed: 7, octaves: 2, lacunarity: 2, gain: 0.4f);
        var place = new Vector2(u, v) * bulge;
        return plan.HighGrass.Select(patch => Curves.Step(patch.Radius + 1.5f, patch.Radius - 1.5f, (place - patch.At).Length())).DefaultIfEmpty().Max();
    }

    /// <summary>The original trigger has the vertices of every blade. The outermost ones are enough, and are faster.</summary>
    static HighGrass Around(Mesh blades)
    {
        var foot = blades.Bounds.Centre with { Y = blades.Bounds.Min.Y };
        var outermost = Enumerable.Range(0, sides)
            .Select(side => Vector3.Transform(Vector3.UnitZ, Turn.Yaw(360f * side / sides)))
            .Select(outward => blades.Positions.MaxBy(corner => Vector3.Dot(corner, outward)));
        return new(Ground.Corner + foot, [.. outermost.Select(corner => (corner - foot) with { Y = 0 }).Distinct()], blades.Bounds.Size.Y);
    }
}
