/*
 * Checks the water mesh that WaterGenerator lays over a terrain: its outline in a cell, its area,
 * the depth and shore distance in Uv2, and the joints between large and small triangles. Flood
 * makes a new lake for each call, so a test sees the terrain as it is at that moment.
 */
namespace PexloGames.Tests;

public class WaterTests
{
    static Mesh Flood(Terrain terrain, float level)
    {
        // The lake is inactive until its level and its MeshHolder are in place, because switching
        // it on is what makes the mesh.
        var lake = new SceneObject("Lake") { ActiveSelf = false };
        lake.SetParent(terrain.Object);
        lake.Add<WaterGenerator>().waterHeight = level;
        var holder = lake.Add<MeshHolder>();
        lake.ActiveSelf = true;
        return holder.mesh!;
    }

    [Fact]
    public void However_the_shore_crosses_a_cell_the_water_faces_up_and_covers_what_is_wet()
    {
        // The index has one bit for each wet corner. With ground at 4 or 6 and water at 5, the
        // shore cuts edges in half: one wet corner gives 0.5 * 0.5 / 2 = 0.125. Two opposite ones
        // (5 and 10) are joined across the middle and give 0.75.
        float[] areas = [0, 0.125f, 0.125f, 0.5f, 0.125f, 0.75f, 0.5f, 0.875f, 0.125f, 0.5f, 0.75f, 0.875f, 0.5f, 0.875f, 0.875f, 1];
        int[,] bits = { { 1, 8 }, { 2, 4 } };
        for (int wet = 0; wet < areas.Length; wet++)
            SmallLand.Try(1, (x, z) => (wet & bits[x, z]) != 0 ? 4 : 6, terrain =>
            {
                float[] facing = [.. SmallLand.Facing(Flood(terrain, 5))];
                Assert.All(facing, one => Assert.True(one > 0, $"A triangle of case {wet} faces down"));
                Assert.Equal(areas[wet], facing.Sum() / 2, 1e-4f);
            });
    }

    [Fact]
    public void Where_a_tool_has_dug_there_is_water_as_soon_as_it_is_made_again() => SmallLand.Try(4, (_, _) => 8, terrain =>
    {
        Assert.Empty(Flood(terrain, 5).Triangles);
        terrain.data.Heights[2, 2] = 0;
        terrain.NoteChange(TerrainChanges.Heights);
        Assert.NotEmpty(Flood(terrain, 5).Triangles);
    });

    [Fact]
    public void A_round_lake_knows_its_depth_and_how_far_its_shore_is() => SmallLand.Try(30, (x, z) => Vector2.Distance(new(x, z), new(15)) * 0.9f, terrain =>
    {
        var mesh = Flood(terrain, 9);
        // The ground rises 0.9 per unit and meets the level of 9 at a radius of 10.
        Assert.Equal(MathF.PI * 100, SmallLand.Facing(mesh).Sum() / 2, 2f);
        foreach (int corner in mesh.Triangles.Distinct())
        {
            float fromShore = 10 - Vector3.Distance(mesh.Positions[corner], new(15, 9, 15));
            // A corner 4 units from the shore is 3.6 deep. The distance in X may be off by about a
            // cell, the depth hardly at all.
            Assert.Equal(fromShore * 0.9f, mesh.Uv2[corner].Y, 0.05f);
            Assert.Equal(fromShore, mesh.Uv2[corner].X, 1.1f);
        }
    });

    [Fact]
    public void Deep_water_takes_few_triangles_and_has_no_gaps() => SmallLand.Try(40, (x, z) => MathF.Max(3, Vector2.Distance(new(x, z), new(21, 19)) - 6), terrain =>
    {
        var mesh = Flood(terrain, 10);
        // Facing sums to twice the area, which is two triangles for each cell; large triangles in
        // deep water must save at least 30% of them.
        Assert.InRange(mesh.Triangles.Length / 3, 200, SmallLand.Facing(mesh).Sum() * 0.7f); // of twice as many as it has cells

        // Neighbours run along their shared edge in opposite directions, so the same direction
        // twice means an overlap. An edge without its reverse is a border, and if it is not at
        // depth 0, there is a gap inside the lake.
        HashSet<(int From, int To)> edges = [];
        foreach (int[] corners in mesh.Triangles.Chunk(3))
            for (int i = 0; i < 3; i++) Assert.True(edges.Add((corners[i], corners[(i + 1) % 3])), "Two triangles lie over one another");
        foreach (var (from, to) in edges)
            if (!edges.Contains((to, from))) Assert.Equal(Vector2.Zero, new(mesh.Uv2[from].Y, mesh.Uv2[to].Y)); // the shore
    });
}
