using System.Numerics;

namespace Engine;

/// <summary>The plants of one detail layer in connected patches. Each patch becomes one mesh.</summary>
sealed class DetailPatches
{
    /// <summary>A vertex of a plant in its patch. Only the position is required.</summary>
    public readonly record struct Vertex(Vector3 Position, Vector3 Normal = default, Vector2 Uv = default, Vector2 Uv2 = default, Rgba Colour = default);

    readonly byte[,] counts;

    public DetailPatches(DetailLayer layer)
    {
        counts = (byte[,])layer.Counts.Clone();
        counts.Transpose();
        Prototype = layer.Prototype;
        Plant = (Prototype.UsesMesh ? Mesh.At(Prototype.Look) : null) ?? Quad();
    }

    public DetailPrototype Prototype { get; }
    public Mesh Plant { get; }

    /// <summary>The number of cells in each direction.</summary>
    public int Side => counts.GetLength(0);

    /// <summary>Builds the meshes. The function returns the vertices of a plant for the column and row of its cell.</summary>
    public Mesh[] Build(Func<int, int, IEnumerable<Vertex>> plantAt, bool isDrawn)
    {
        var labels = Algorithms.GenerateConnectivityArray(counts, count => count > 0, out int patchCount);
        (List<Vertex> Corners, List<int> Triangles)[] patches = [.. Enumerable.Range(0, patchCount).Select(_ => (new List<Vertex>(), new List<int>()))];
        for (int x = 0; x < Side; x++)
            for (int y = 0; y < Side; y++)
                for (int plant = 0; plant < counts[x, y]; plant++)
                {
                    var (corners, triangles) = patches[labels[x, y] - 1];
                    foreach (int corner in Plant.Triangles) triangles.Add(corners.Count + corner);
                    corners.AddRange(plantAt(x, y));
                }

        return [.. patches.Select((patch, number) => new Mesh
        {
            Name = $"Patch {number}",
            Triangles = [.. patch.Triangles],
            Positions = [.. patch.Corners.Select(corner => corner.Position)],
            Normals = isDrawn ? [.. patch.Corners.Select(corner => corner.Normal)] : [],
            Uv = isDrawn ? [.. patch.Corners.Select(corner => corner.Uv)] : [],
            Uv2 = isDrawn ? [.. patch.Corners.Select(corner => corner.Uv2)] : [],
            Colours = isDrawn ? [.. patch.Corners.Select(corner => corner.Colour)] : [],
        })];
    }

    public static SceneObject ObjectFor(Mesh patch, SceneObject under)
    {
        var made = new SceneObject(patch.Name);
        made.SetParent(under, keepWorldPlace: false);
        return made;
    }

    /// <summary>A mesh for plants that consist of a texture. Its upper vertices may move in the wind.</summary>
    static Mesh Quad() => new()
    {
        Positions = [new(0, 0, 0), new(1, 0, 0), new(0, 1, 0), new(1, 1, 0)],
        Uv = [new(0, 0), new(1, 0), new(0, 1), new(1, 1)],
        Colours = [new(0, 0, 0, 0), new(0, 0, 0, 0), new(0, 0, 0), new(0, 0, 0)],
        Triangles = [0, 2, 1, 2, 3, 1],
    };
}
