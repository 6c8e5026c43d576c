using System.IO.Compression;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;

namespace PexloGames.Tests;

/// <summary>A finished model as the game will find it.</summary>
sealed class ModelFile(string name)
{
    readonly ModelRoot root = Read(Path.Combine(Repository.Folder("content/made"), name + ".glb"));

    public string[] Clips => [.. root.LogicalAnimations.Select(clip => clip.Name)];
    public string[] Nodes => [.. root.LogicalNodes.Where(node => node.Mesh == null).Select(node => node.Name)];
    public string[] Meshes => [.. root.LogicalNodes.Where(node => node.Mesh != null).Select(node => node.Name)];

    public int Triangles(string mesh) => MeshOf(mesh).Primitives.Sum(part => part.GetIndices().Count) / 3;

    public Vector3 Size(string mesh)
    {
        var corners = MeshOf(mesh).Primitives.SelectMany(part => part.GetVertexAccessor("POSITION").AsVector3Array()).ToArray();
        return corners.Aggregate(Vector3.Max) - corners.Aggregate(Vector3.Min);
    }

    public string[] Materials(string mesh) => [.. MeshOf(mesh).Primitives.Select(part => part.Material.Name)];

    static ModelRoot Read(string path)
    {
        using var file = new GZipStream(File.OpenRead(path), CompressionMode.Decompress);
        var all = new MemoryStream();
        file.CopyTo(all);
        return ModelRoot.ParseGLB(all.ToArray());
    }

    Mesh MeshOf(string mesh) => root.LogicalNodes.Single(node => node.Name == mesh && node.Mesh != null).Mesh;

    Animation Clip(string name) => root.LogicalAnimations.Single(clip => clip.Name == name);

    public float Number(string clip, string extra) => (float)Clip(clip).Extras[extra]!;

    /// <summary>When a clip calls a method, as shares of its length, with the values that it gives.</summary>
    public (float Time, int? Value)[] Calls(string clip, string method) =>
        [.. Clip(clip).Extras["events"]!.AsArray().OfType<JsonObject>().Where(call => (string)call["name"]! == method)
            .Select(call => ((float)call["time"]! / Number(clip, "seconds"), (int?)call["value"]))];

    /// <summary>How often a curve goes through zero while its clip plays once.</summary>
    public int Crossings(string clip, string curve)
    {
        float[] values = [.. Clip(clip).Extras["curves"]![curve]!.AsArray().Select(key => (float)key![1]!).Where(value => value != 0)];
        return Enumerable.Range(0, values.Length).Count(i => values[i] * values[(i + 1) % values.Length] < 0);
    }

    public float CurveAt(string clip, string curve, int key) => (float)Clip(clip).Extras["curves"]![curve]!.AsArray()[key]![1]!;

    public Vector3 Place(string node, string clip, float share) =>
        root.LogicalNodes.Single(candidate => candidate.Name == node && candidate.Mesh == null).GetWorldMatrix(Clip(clip), share * Number(clip, "seconds"))
            .Translation;
}
