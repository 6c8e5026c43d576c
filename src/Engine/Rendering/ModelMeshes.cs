using System.Numerics;

namespace Engine;

/// <summary>The meshes of model files, prepared for the graphics card. They are shared by all games of the process.</summary>
static class ModelMeshes
{
    const string lower = " low";

    static readonly Shared<ModelFile, Dictionary<string, Mesh>> all = new(MakeAll);

    /// <summary>Finds a mesh by the name of its node, including its lower levels of detail.</summary>
    public static Mesh? Find(ModelFile file, string name) => all[file].GetValueOrDefault(name);

    /// <summary>The mesh of the first node that has one.</summary>
    public static Mesh? First(ModelFile file) => file.Meshes.Length == 0 ? null : all[file][file.Meshes[0].Name];

    public static bool IsLow(string name) => name.EndsWith(lower);

    static Dictionary<string, Mesh> MakeAll(ModelFile file)
    {
        var meshes = file.Meshes.ToDictionary(mesh => mesh.Name, Make);
        foreach (var (name, mesh) in meshes)
        {
            string next = name + lower;
            mesh.Low = meshes.GetValueOrDefault(next) ?? meshes.GetValueOrDefault(next + lower);
        }
        foreach (var mesh in meshes.Values)
        {
            if (mesh.Low is not null) continue;

            mesh.Afar = FarMesh.Of(mesh, FarMesh.FewPixels);
            if (mesh.Weights.Length > 0) mesh.Small = FarMesh.Of(mesh, FarMesh.MorePixels);
        }
        return meshes;
    }

    static Mesh Make(ModelMesh from) => new()
    {
        Name = from.Name,
        Positions = from.Positions,
        Normals = from.Normals,
        Colours = Array.ConvertAll(from.Colours, FromLinear),
        Uv = from.Surface,
        Triangles = from.Triangles,
        Skin = from.Skin,
        Weights = from.Skin is { } skin ? [.. skin.Weights.Select((shares, i) => WeightsOf(skin.JointsOfCorner.AsSpan(i * 4, 4), shares))] : [],
        Parts = from.Slots.Length > 1 ? [.. from.Slots.Select(slot => new MeshPart(slot.Material, slot.First, slot.Count))] : [],
    };

    static BoneWeights WeightsOf(ReadOnlySpan<byte> joints, Vector4 shares) => new(joints[0], joints[1], joints[2], joints[3], shares);

    static Rgba FromLinear(Vector4 c) => new Colour(Shown(c.X), Shown(c.Y), Shown(c.Z), c.W);

    static float Shown(float linear) => MathF.Pow(linear, 1 / 2.2f);
}
