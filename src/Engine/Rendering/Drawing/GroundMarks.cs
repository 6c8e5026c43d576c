using System.Numerics;

namespace Engine;

/// <summary>Projects flat textures on the ground, such as round shadows and rings under targets.</summary>
static class GroundMarks
{
    const int cells = 4, side = cells + 1;
    const float above = 0.06f, steppedUp = 1.2f;

    static readonly Rgba shadow = new(6, 14, 24, 135), lamplight = new(255, 176, 88, 125);
    static readonly LayerMask floors = LayerMask.Of("Default", "floor", "Obstacle");

    /// <summary>Adds the shadow of an animal, as long and wide as its body. It fades with the height above the ground.</summary>
    /// <param name="share">0 under an animal that has become invisible.</param>
    public static void LayShadow(float share, Vector3 feet, Vector3 bodySize, in Matrix4x4 toWorld, Vector3 eye, QuadList into)
    {
        const float highest = 12, wider = 1.2f, shorter = 0.7f;
        var ground = Ground(feet);
        float height = ground is not null ? feet.Y - ground.Object.Position.Y - ground.HeightAt(feet) : 0, left = share * (1 - Math.Clamp(height / highest, 0, 1));
        if (left == 0) return;

        float width = MathF.Min(bodySize.X, bodySize.Z) * wider;
        var ahead = Vector3.TransformNormal(Vector3.UnitZ, toWorld) with { Y = 0 };
        var right = Vector3.Cross(Vector3.UnitY, ahead);
        Lay(feet, right * MathF.Max(width, bodySize.X * shorter), ahead * MathF.Max(width, bodySize.Z * shorter), shadow with { A = (byte)(shadow.A * left) },
            ground, eye, into);
    }

    /// <summary>Adds the light that a lamp throws on the ground, where surfaces are not lit by lamps.</summary>
    public static void LayLight(Vector3 flame, float reach, float share, Vector3 eye, QuadList into)
    {
        if (LandUnder(flame) is { } land)
            Lay(flame, Vector3.UnitX * reach, Vector3.UnitZ * reach, lamplight with { A = (byte)(lamplight.A * share) }, land, eye, into);
    }

    public static void Lay(Vector3 middle, float radius, Rgba colour, Vector3 eye, QuadList into) =>
        Lay(middle, Vector3.UnitX * radius, Vector3.UnitZ * radius, colour, Ground(middle), eye, into);

    static void Lay(Vector3 middle, Vector3 right, Vector3 ahead, Rgba colour, Terrain? ground, Vector3 eye, QuadList into)
    {
        // Small marks are moved less towards the camera, or they would cover the feet of whoever stands on them.
        float nearer = MathF.Min(0.5f, 0.25f * MathF.Max(right.Length(), ahead.Length()));
        Span<QuadVertex> corners = stackalloc QuadVertex[side * side];
        for (int i = 0; i < corners.Length; i++)
        {
            float u = i % side / (float)cells, v = i / side / (float)cells;
            var place = middle + right * (2 * u - 1) + ahead * (2 * v - 1);
            place.Y = (ground is null ? middle.Y : ground.Object.Position.Y + ground.HeightAt(place)) + above;

            // Moved towards the camera, which looks the same but keeps bumps in the ground from covering it.
            corners[i] = new(Numbers.Toward(place, eye, nearer), new(u, 1 - v), colour);
        }
        for (int z = 0; z < cells; z++)
            for (int at = z * side; at < z * side + cells; at++) into.Add(corners[at + side], corners[at + side + 1], corners[at + 1], corners[at]);
    }

    /// <summary>The terrain below a position, unless there is something built. Flying objects use the land below.</summary>
    static Terrain? Ground(Vector3 place) =>
        LandUnder(place) is { } land && (place.Y - land.Object.Position.Y - land.HeightAt(place) < steppedUp || !StandsOnFloor(place)) ? land : null;

    static Terrain? LandUnder(Vector3 place)
    {
        for (int i = 0; i < Terrain.All.Count; i++)
        {
            var terrain = Terrain.All[i];
            var offset = place - terrain.Object.Position;
            if (offset.X >= 0 && offset.Z >= 0 && offset.X <= terrain.data.Size.X && offset.Z <= terrain.data.Size.Z) return terrain;
        }
        return null;
    }

    static bool StandsOnFloor(Vector3 place) =>
        Physics.Ray(place + Vector3.UnitY * steppedUp, -Vector3.UnitY, out _, 2 * steppedUp, floors, TriggerRule.Ignore);
}
