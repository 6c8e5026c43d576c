/*
 * Gives the tests short ways to place objects, boxes, terrain and walkers in the active scene. At
 * makes the bare object that Box and Walker build on; the components are returned, so that a test
 * can change them further or reach their object.
 */
namespace PexloGames.Tests;

/// <summary>Puts things into a test's world.</summary>
static class Build
{
    public static SceneObject At(Vector3 position, string name = "Thing") => new(name) { Position = position };

    public static BoxCollider Box(Vector3 middle, Vector3 size, Quaternion? rotation = null, string name = "Box")
    {
        var o = At(middle, name);
        o.Rotation = rotation ?? Quaternion.Identity;
        o.IsStatic = true;
        var box = o.Add<BoxCollider>();
        box.size = size;
        return box;
    }

    /// <summary>100 by 100 units from the corner at zero, as high as the function of x and z says.</summary>
    public static Terrain Ground(Func<float, float, float> height, float size = 100, float cell = 1, float top = 100, Action<TerrainData>? furnish = null)
    {
        // With size 100 and cell 1 there are 101 samples a side, one more than cells. The size
        // should be a multiple of the cell, as the cast drops a remainder.
        int cells = (int)(size / cell);
        var data = new TerrainData { Size = new(size, top, size), Heights = new float[cells + 1, cells + 1] };
        for (int row = 0; row <= cells; row++)
            for (int column = 0; column <= cells; column++) data.Heights[row, column] = height(column * cell, row * cell) / top;

        // Runs before the terrain gets the data, so what it adds is there when the object is
        // switched on.
        furnish?.Invoke(data);

        var o = new SceneObject("Ground") { Layer = LayerTable.Index("Terrain") };
        o.ActiveSelf = false;
        var terrain = o.Add<Terrain>();
        terrain.data = data;
        o.ActiveSelf = true;
        return terrain;
    }

    public static CharacterController Walker(Vector3 feet, float radius = 0.5f, float height = 2)
    {
        var walker = At(feet, "Walker").Add<CharacterController>();
        walker.radius = radius;
        // Half the height up, which puts the object's position at the feet.
        walker.centre = new(0, height / 2, 0);
        walker.height = height;
        return walker;
    }
}
