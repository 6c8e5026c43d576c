using System.Numerics;

namespace Engine;

/// <summary>Lays flat pictures on the ground so that they follow its shape: round shadows, rings under targets.</summary>
static class GroundMarks
{
    const int cells = 4;
    const float above = 0.06f, steppedUp = 1.2f;

    static readonly Rgba shadow = new(6, 14, 24, 120);
    static readonly LayerMask floors = LayerMask.Of("Default", "floor", "Obstacle");

    /// <summary>The shadow of an animal. It fades as the animal rises above the ground.</summary>
    public static void LayShadow(Vector3 feet, float radius, QuadList into)
    {
        const float highest = 12;
        var ground = Ground(feet);
        float height = ground is not null ? feet.Y - ground.Object.Position.Y - ground.HeightAt(feet) : 0, left = 1 - Math.Clamp(height / highest, 0, 1);
        if (left > 0) Lay(feet, radius, shadow with { A = (byte)(shadow.A * left) }, ground, into);
    }

    public static void Lay(Vector3 middle, float radius, Rgba colour, QuadList into) => Lay(middle, radius, colour, Ground(middle), into);

    static void Lay(Vector3 middle, float radius, Rgba colour, Terrain? ground, QuadList into)
    {
        Span<float> heights = stackalloc float[(cells + 1) * (cells + 1)];
        float step = radius * 2 / cells;
        for (int i = 0; i < heights.Length; i++)
        {
            var place = middle + new Vector3(i % (cells + 1) * step - radius, 0, i / (cells + 1) * step - radius);
            heights[i] = (ground is null ? middle.Y : ground.Object.Position.Y + ground.HeightAt(place)) + above;
        }
        for (int z = 0; z < cells; z++)
            for (int x = 0; x < cells; x++)
                into.Add(Corner(heights, x, z + 1), Corner(heights, x + 1, z + 1), Corner(heights, x + 1, z), Corner(heights, x, z));

        QuadVertex Corner(Span<float> heights, int x, int z) =>
            new(new(middle.X + x * step - radius, heights[z * (cells + 1) + x], middle.Z + z * step - radius), new((float)x / cells, 1 - (float)z / cells), colour);
    }

    /// <summary>The terrain under a place, unless it is on something built. Who flies marks the land below.</summary>
    static Terrain? Ground(Vector3 place)
    {
        for (int i = 0; i < Terrain.All.Count; i++)
        {
            var terrain = Terrain.All[i];
            var offset = place - terrain.Object.Position;
            if (offset.X >= 0 && offset.Z >= 0 && offset.X <= terrain.data.Size.X && offset.Z <= terrain.data.Size.Z)
                return offset.Y - terrain.HeightAt(place) < steppedUp || !StandsOnFloor(place) ? terrain : null;
        }
        return null;
    }

    static bool StandsOnFloor(Vector3 place) =>
        Physics.Ray(place + Vector3.UnitY * steppedUp, -Vector3.UnitY, out _, 2 * steppedUp, floors, TriggerRule.Ignore);
}
