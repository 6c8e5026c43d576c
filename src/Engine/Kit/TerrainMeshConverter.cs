/*
 * Builds a mesh with one vertex for each height sample and two triangles for each cell between
 * four samples. Convert does all the work when called; it needs the terrain to be set and a
 * MeshHolder on its own object.
 */
using System.Numerics;

namespace Engine;

/// <summary>Converts a terrain into a mesh for the holder beside it.</summary>
public sealed class TerrainMeshConverter : Component
{
    public Terrain terrain = null!;

    public void Convert()
    {
        var data = terrain.data;
        var (rows, columns, scale) = (data.Rows, data.Columns, data.Scale);
        var mesh = new Mesh
        {
            Name = terrain.Object.Name, Positions = new Vector3[rows * columns], Normals = new Vector3[rows * columns],
            Uv = new Vector2[rows * columns]
        };
        List<int> triangles = [];
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
            {
                // Vertices are stored row by row: with 5 columns, row 1 and column 2 give vertex
                // 7, and beyond is 12, the same column in the next row.
                int here = row * columns + column, beyond = here + columns;
                mesh.Positions[here] = new Vector3(column, data.Heights[row, column], row) * scale;
                mesh.Normals[here] = Vector3.UnitY;
                mesh.Uv[here] = new(column / (float)columns, row / (float)rows);
                // The last row and column only close the cells before them, so no cell starts
                // there.
                if (row < rows - 1 && column < columns - 1) triangles.AddRange([here, beyond, here + 1, beyond, beyond + 1, here + 1]);
            }
        mesh.Triangles = [.. triangles];
        Object.Get<MeshHolder>()!.mesh = mesh;
    }
}
