namespace PexloGames.Tests;

/// <summary>A terrain with cells of one unit, in a game of its own.</summary>
static class SmallLand
{
    const float range = 20;

    /// <summary>The heights are asked for by x and z.</summary>
    public static void Try(int cells, Func<int, int, float> height, Action<Terrain> test, string? error = null, float y = 0)
    {
        var data = new TerrainData { Size = new(cells, range, cells), Heights = new float[cells + 1, cells + 1] };
        for (int z = 0; z <= cells; z++)
            for (int x = 0; x <= cells; x++) data.Heights[z, x] = height(x, z) / range;

        using var game = new GameHost();
        if (error is not null) game.Expect(error);
        game.Do(() =>
        {
            var ground = new SceneObject("Ground") { ActiveSelf = false, Position = new(0, y, 0) };
            ground.Add<Terrain>().data = data;
            ground.ActiveSelf = true;
            test(ground.Get<Terrain>()!);
        });
    }

    /// <summary>Above 0 for a triangle that is seen from above; twice its area if it lies level.</summary>
    public static IEnumerable<float> Facing(Mesh mesh) => mesh.Triangles.Chunk(3)
        .Select(corners => Vector3.Cross(mesh.Positions[corners[1]] - mesh.Positions[corners[0]], mesh.Positions[corners[2]] - mesh.Positions[corners[0]]).Y);
}
