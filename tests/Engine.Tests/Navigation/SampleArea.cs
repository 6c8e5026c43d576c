/*
 * Makes a repeatable landscape out of noise and boxes, so that navigation can be tried on hills, a
 * gorge, huts and fences. Land works out heights and trees as plain data, and Build then puts that
 * data and the things made of boxes into the active scene. Height is the one formula behind both
 * the height samples and the feet of the trees. Samples and trees count from the corner of the
 * terrain, while Height, the village and the gorge count from its middle, Half units further on.
 */
namespace PexloGames.Tests;

/// <summary>
/// An area like those of the game: 1,024 units of hills with mountains around them, a gorge with a bridge, woods, and a village with huts,
/// fences and gates.
/// </summary>
public static class SampleArea
{
    public const float Half = 512;
    public static readonly Vector3 Village = new(0, 20, 0);

    /// <summary>The gorge runs along z here; the bridge crosses it at z = 0, so high that one can walk under it.</summary>
    public const float GorgeX = 80, GorgeDepth = 12, BridgeLength = 44;

    public static TerrainData Land()
    {
        const int cells = 512;
        var data = new TerrainData { Size = new(2 * Half, 200, 2 * Half), Heights = new float[cells + 1, cells + 1] };
        // Rows go along z and columns along x, 2 units apart. Heights are stored as a share of
        // Size.Y, so the village at 20 becomes 0.1.
        for (int row = 0; row <= cells; row++)
            for (int column = 0; column <= cells; column++) data.Heights[row, column] = Height(column * 2 - Half, row * 2 - Half) / data.Size.Y;

        data.TreePrototypes.Add(new("land/Pine", 0.4f, 5));
        // One tree for each cell of 13 units, shifted within it by noise; 78 cells reach 1,014
        // units and so stay on the land.
        for (int i = 0; i < 78 * 78; i++)
        {
            float x = (i % 78 + Noise.At(i * 7.3f, 1)) * 13, z = (i / 78 + Noise.At(1, i * 5.1f)) * 13;
            var (worldX, worldZ) = (x - Half, z - Half);
            // No trees within 75 units of the middle, nor around the bridge; && binds before ||.
            if (MathF.Sqrt(worldX * worldX + worldZ * worldZ) < 75 || MathF.Abs(worldX - GorgeX) < 40 && MathF.Abs(worldZ) < 30) continue;
            data.Trees.Add(new(0, new(x, Height(worldX, worldZ), z), i * 50 % 360, 1, 1, new(1, 1, 1)));
        }
        return data;
    }

    static float Height(float x, float z)
    {
        float fromMiddle = MathF.Sqrt(x * x + z * z);
        float hills = 20 + 25 * (Noise.At(x / 90 + 50, z / 90 + 50) - 0.5f) + 5 * (Noise.At(x / 25, z / 25) - 0.5f);
        float mountains = 130 * Numbers.Soft((fromMiddle - 420) / 90) * Noise.At(x / 30 + 9, z / 30);
        // The share is 0 at 100 units from the middle and 1 at 160. Huts and paddocks lie nearer
        // than that and can stand at Village.Y.
        float land = float.Lerp(Village.Y, hills + mountains, Numbers.Soft((fromMiddle - 100) / 60));
        // Across, the share reaches 1 at 6 units from the gorge's middle line and 0 at 20, so a
        // bridge of 44 rests 2 units on each bank.
        float gorge = Numbers.Soft((20 - MathF.Abs(x - GorgeX)) / 14) * Numbers.Soft((260 - MathF.Abs(z)) / 60);
        return MathF.Max(1, land - gorge * GorgeDepth);
    }

    /// <summary>Puts all of it into the active scene.</summary>
    public static void Build(TerrainData land)
    {
        // Stays inactive until the terrain has its data, so that nothing starts up on an empty
        // one.
        var ground = new SceneObject("Ground") { Position = new(-Half, 0, -Half), Layer = LayerTable.Index("Terrain"), ActiveSelf = false };
        ground.Add<Terrain>().data = land;
        ground.Add<NavSurface>();
        ground.ActiveSelf = true;

        Box("Bridge", new(GorgeX, Village.Y - 0.2f, 0), new(BridgeLength, 0.5f, 5));
        foreach (float side in new[] { -2.6f, 2.6f }) Box("Rail", new(GorgeX, Village.Y + 0.6f, side), new(BridgeLength, 1.2f, 0.2f));
        for (int i = 0; i < 5; i++) Hut(new(-40 + i * 14, Village.Y, 45), i * 20);
        Paddock(new(-40, Village.Y, -30), 30);
        Paddock(new(5, Village.Y, -40), 24);
    }

    /// <summary>
    /// The two short walls at z = -3 leave a doorway 4 units wide between them; the last box is the
    /// roof, resting on walls 3 high.
    /// </summary>
    static void Hut(Vector3 place, float yaw)
    {
        (Vector3 Middle, Vector3 Size)[] walls = [(new(0, 1.5f, 3), new(8, 3, 0.3f)), (new(-4, 1.5f, 0), new(0.3f, 3, 6)), (new(4, 1.5f, 0), new(0.3f, 3, 6)),
                                                  (new(-3, 1.5f, -3), new(2, 3, 0.3f)), (new(3, 1.5f, -3), new(2, 3, 0.3f)),
                                                      (new(0, 3.2f, 0), new(9, 0.4f, 7))];
        foreach (var (middle, size) in walls) Box("Hut", place + Vector3.Transform(middle, Turn.Yaw(yaw)), size, yaw);
    }

    /// <summary>A square fence of posts and rails with an open gate toward lower z.</summary>
    static void Paddock(Vector3 middle, float size)
    {
        const float step = 2.5f, gate = 5;
        for (int side = 0; side < 4; side++)
            for (float along = -size / 2; along < size / 2; along += step)
            {
                // Side 2 is turned by 180 degrees and so lies toward lower z. With size 30 the
                // sections starting at -2.5 and 0 are left out, which opens 5 units.
                if (side == 2 && MathF.Abs(along + step / 2) < gate / 2) continue;
                var turn = Turn.Yaw(side * 90);
                Box("Post", middle + Vector3.Transform(new(along, 0.7f, size / 2), turn), new(0.25f, 1.4f, 0.25f), side * 90);
                Box("Rail", middle + Vector3.Transform(new(along + step / 2, 0.9f, size / 2), turn), new(step, 0.15f, 0.1f), side * 90);
            }
    }

    static void Box(string name, Vector3 middle, Vector3 size, float yaw = 0)
    {
        var o = new SceneObject(name) { Position = middle, Rotation = Turn.Yaw(yaw), IsStatic = true };
        o.Add<BoxCollider>().size = size;
    }
}
