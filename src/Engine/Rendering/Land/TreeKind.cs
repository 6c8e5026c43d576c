using System.Numerics;

namespace Engine;

/// <summary>All trees of one type on a terrain, sorted by squares of ground.</summary>
sealed class TreeKind
{
    public const float Square = 64;

    // The distances at which a tree with a radius of five units changes to a lower level of detail.
    const float middle = 24, far = 80, farIfLobed = 40, tallRadius = 3.4f, usualCorners = 80, fewTriangles = 400;

    /// <summary>How much farther away a tree with lobes becomes a speck, whatever its size.</summary>
    const float fromFarToSpeck = 46;

    readonly Mesh[] levels;
    readonly PlantInstance[] plants;
    readonly int[] ends;
    readonly Bounds[] squares;
    readonly PlantList[] chosen;
    readonly float radius, lift;

    /// <summary>Below 1 for trees that have many triangles even at a distance. They are thinned out earlier.</summary>
    readonly float cheapness;

    /// <summary>The distance up to which trees keep their highest detail. It is greater if that has few triangles, as for conifers.</summary>
    readonly float finestReach;

    /// <summary>The distance up to which they keep the second one. Trees with a lobed shape for the distance need it less long.</summary>
    readonly float middleReach;
    readonly int seed;

    /// <summary>True for trees that are visible from far away, where bushes and stones are left out.</summary>
    public bool IsTall => radius >= tallRadius;

    public TreeKind(Mesh mesh, int seed, IEnumerable<PlantInstance> all, Vector3 corner, Vector3 size)
    {
        this.seed = seed;
        List<Mesh> meshes = [mesh];
        while (meshes[^1].Low is { } lower) meshes.Add(lower);
        levels = [.. meshes];
        chosen = [.. meshes.Select(_ => new PlantList())];
        (radius, lift) = (mesh.Bounds.Size.Length() / 2, mesh.Bounds.Centre.Y);
        cheapness = Math.Clamp(MathF.Sqrt(usualCorners / levels[^1].Positions.Length), 0.4f, 1);
        finestReach = IsTall && mesh.Triangles.Length / 3 < fewTriangles ? middle * 2.4f : middle;
        middleReach = levels.Length > 3 ? farIfLobed : far;

        int across = (int)MathF.Ceiling(size.X / Square), along = (int)MathF.Ceiling(size.Z / Square);
        int SquareOf(PlantInstance plant) =>
            Math.Clamp((int)((plant.Place.Z - corner.Z) / Square), 0, along - 1) * across
                + Math.Clamp((int)((plant.Place.X - corner.X) / Square), 0, across - 1);
        plants = [.. all.OrderBy(SquareOf)];
        ends = new int[across * along];
        squares = new Bounds[across * along];
        foreach (var plant in plants)
        {
            int square = SquareOf(plant);
            var around = Bounds.Around(plant.Place + new Vector3(0, lift * plant.Height, 0), new Vector3(2 * radius * MathF.Max(plant.Width, plant.Height)));
            squares[square] = ends[square]++ == 0 ? around : squares[square].With(around);
        }
        for (int i = 1; i < ends.Length; i++) ends[i] += ends[i - 1];
    }

    /// <summary>Adds the visible trees with a level of detail that depends on their distance.</summary>
    public void Choose(SightGap gap, in Frustum frustum, in QualityLook look, float shadowReach, SeenLand into)
    {
        var eye = gap.Eye;
        bool forShadows = shadowReach > 0;
        float size = Math.Clamp(radius / 5, 0.6f, 1.8f) * look.Detail,
            reach = forShadows ? shadowReach : IsTall ? look.TreeReach : look.PlantReach * cheapness * Math.Clamp(radius / 3, 0.25f, 1);
        float thinFrom = 200 * look.Detail * cheapness;
        for (int square = 0; square < ends.Length; square++)
        {
            int first = square == 0 ? 0 : ends[square - 1];
            if (first == ends[square] || DistanceSquared(eye, squares[square]) > reach * reach || !frustum.Sees(squares[square])) continue;

            for (int i = first; i < ends[square]; i++)
            {
                var plant = plants[i];
                float dx = plant.Place.X - eye.X, dz = plant.Place.Z - eye.Z, distance = MathF.Sqrt(dx * dx + dz * dz);
                if (distance > reach) continue;

                float grown = Math.Clamp((reach - distance) / (reach * 0.12f), 0, 1);
                if (IsTall && distance > thinFrom && !forShadows)
                {
                    // Distant woods consist of fewer but larger trees. Their size changes gradually, so that none appears suddenly.
                    float left = thinFrom / distance + 0.05f - Ripples.Scatter(i, seed, 3);
                    if (left < 0) continue;
                    grown *= MathF.Min(1.3f, 1 + (distance / thinFrom - 1) * 0.15f) * MathF.Min(1, left / 0.07f);
                }
                float high = MathF.Max(plant.Width, plant.Height);
                if (!frustum.Sees(plant.Place + new Vector3(0, lift * plant.Height, 0), radius * high)) continue;

                int level = distance < finestReach * size ? 0 : distance < middleReach * size ? 1 : distance < middleReach * size + fromFarToSpeck ? 2 : 3;
                if (forShadows) level = level == 0 ? 1 : levels.Length; // a shadow shows little of it
                plant.Width *= grown;
                plant.Height *= grown;
                if (forShadows || distance >= gap.Reach(radius * plant.Width) || !GivesWay(plant, gap, into)) chosen[Math.Min(level, levels.Length - 1)].Add(plant);
            }
        }
        for (int level = 0; level < levels.Length; level++)
        {
            into.Add(levels[level], isGrass: false, chosen[level].Items);
            chosen[level].Clear();
        }
    }

    /// <summary>Adds a tree that hides the player with the opacity it has left. Returns false if it hides nobody.</summary>
    bool GivesWay(PlantInstance plant, SightGap gap, SeenLand into)
    {
        float opacity = 1 - gap.Hides(levels[0], plant.Place, plant.Width, plant.Height);
        if (opacity == 1) return false;

        plant.Tint = plant.Tint with { A = (byte)(byte.MaxValue * opacity) };
        if (opacity > 0) into.Add(levels[0], isGrass: false, new(in plant), isFading: true);
        return true;
    }

    static float DistanceSquared(Vector3 eye, in Bounds box)
    {
        float x = eye.X - Math.Clamp(eye.X, box.Min.X, box.Max.X), z = eye.Z - Math.Clamp(eye.Z, box.Min.Z, box.Max.Z);
        return x * x + z * z;
    }
}
