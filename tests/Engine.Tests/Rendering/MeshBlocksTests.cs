/*
 * Splits a mesh of 60 by 60 corners into blocks and checks, looking from near its middle in twelve
 * directions, that the chosen blocks hold every corner in sight.
 */
namespace PexloGames.Tests;

public class MeshBlocksTests
{
    [Fact]
    public void Of_a_wide_mesh_all_that_is_in_sight_is_drawn_and_little_else()
    {
        const int side = 60;
        var mesh = new Mesh
        {
            Positions = [.. Enumerable.Range(0, side * side).Select(static i => new Vector3(i % side * 5, i % 7, i / side * 5))],
            Triangles = [.. Enumerable.Range(0, (side - 1) * side).SelectMany(static i => new[] { i, i + 1, i + side })],
        };
        var blocks = MeshBlocks.Of(mesh)!;
        // The blocks may hold the triangles in another order, so both lists are sorted first;
        // within a triangle the corners must keep their order.
        Assert.Equal(Sorted(mesh.Triangles), Sorted(blocks.Triangles));

        for (int turn = 0; turn < 12; turn++)
        {
            var frustum = new Frustum(Matrix4x4.CreateLookAt(new(150, 10, 150), new(150 + MathF.Sin(turn) * 9, 8, 150 + MathF.Cos(turn) * 9), Vector3.UnitY)
                * Matrix4x4.CreatePerspectiveFieldOfView(1, 1.6f, 0.2f, 1000));
            var drawn = new HashSet<int>();
            foreach (var (first, count) in blocks.SeenBy(frustum)) drawn.UnionWith(blocks.Triangles.Slice(first, count).ToArray());

            int[] inSight = [.. Enumerable.Range(0, mesh.Positions.Length).Where(corner => frustum.Sees(mesh.Positions[corner], 0))];
            Assert.Subset(drawn, inSight.ToHashSet());
            // At most half of the 3600 corners may be drawn, so choosing all blocks every time
            // would fail.
            Assert.InRange(drawn.Count, inSight.Length, mesh.Positions.Length / 2);
        }
    }

    static IEnumerable<(int, int, int)> Sorted(ReadOnlySpan<int> triangles) =>
        triangles.ToArray().Chunk(3).Select(static corners => (corners[0], corners[1], corners[2])).Order();
}
