using System.Numerics;

namespace Engine;

/// <summary>
/// Converts meshes for plants. Models contain a leaf twice, once for each side. Plants are drawn from both sides anyway, so the second one
/// is removed: it would flicker and cost twice as much.
/// </summary>
static class Foliage
{
    static readonly Shared<Mesh, Mesh> all = new(WithSingleLeaves);

    public static Mesh Of(Mesh model) => all[model];

    static Mesh WithSingleLeaves(Mesh model) => new()
    {
        Name = model.Name,
        Positions = model.Positions,
        Normals = model.Normals,
        Colours = model.Colours,
        Uv = model.Uv,
        Triangles = [.. SingleLeaves(model).SelectMany(first => model.Triangles.AsSpan(first, 3).ToArray())],
        Low = model.Low is { } lower ? Of(lower) : null,
    };

    /// <summary>Where two triangles face in opposite directions, keeps the one that faces up, so that it is lit by the sun.</summary>
    static IEnumerable<int> SingleLeaves(Mesh model)
    {
        var upper = new Dictionary<(Vector3, Vector3, Vector3), int>();
        for (int i = 0; i < model.Triangles.Length; i += 3)
        {
            Vector3[] corners = [Corner(i), Corner(i + 1), Corner(i + 2)];
            Array.Sort(corners, static (a, b) => (a.X, a.Y, a.Z).CompareTo((b.X, b.Y, b.Z)));
            var place = (corners[0], corners[1], corners[2]);
            if (!upper.TryGetValue(place, out int other) || Rise(i) > Rise(other)) upper[place] = i;
        }
        return upper.Values.Order();

        Vector3 Corner(int i) => model.Positions[model.Triangles[i]];
        float Rise(int i) => model.Normals[model.Triangles[i]].Y + model.Normals[model.Triangles[i + 1]].Y + model.Normals[model.Triangles[i + 2]].Y;
    }
}
