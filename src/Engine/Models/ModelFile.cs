using System.Collections.Frozen;
using System.Numerics;

namespace Engine;

/// <summary>
/// A model from a file: its nodes, meshes and clips, already converted to the game's axes. Each file is read once per process and never
/// changes.
/// </summary>
public sealed class ModelFile : IFromContent<ModelFile>
{
    static readonly Shared<string, ModelFile> read = new(ModelReader.Read);

    readonly FrozenDictionary<string, int> nodeByName;

    public string Name { get; }

    /// <summary>Ordered so that parents come before their children.</summary>
    public ModelNode[] Nodes { get; }

    /// <summary>One for each node that shows something, with the node's name.</summary>
    public ModelMesh[] Meshes { get; }

    public AnimationClip[] Clips { get; }

    /// <summary>The pose without any clip.</summary>
    internal PoseBuffer Rest { get; }

    /// <summary>The nodes that at least one clip moves.</summary>
    internal int[] MovedNodes { get; }

    /// <summary>The root and all legs. Hands on which the animal walks count as feet.</summary>
    internal int[] LegNodes { get; }

    /// <summary>From the chest to the head.</summary>
    internal int[] NeckNodes { get; }

    /// <summary>From the waist to the chest.</summary>
    internal int[] BackNodes { get; }

    /// <summary>From the hips to the tip.</summary>
    internal int[] TailNodes { get; }

    /// <summary>The arms and legs that can reach for something, by <see cref="Limb"/>. Null if the model does not have them.</summary>
    internal LimbJoints?[] Limbs { get; }

    static string IFromContent<ModelFile>.Wanted => "the path of a model in content/made";

    public ModelFile(string name, ModelNode[] nodes, ModelMesh[] meshes, AnimationClip[] clips)
    {
        Name = name;
        Nodes = nodes;
        Meshes = meshes;
        Clips = clips;
        nodeByName = nodes.Index().DistinctBy(node => node.Item.Name).ToFrozenDictionary(node => node.Item.Name, node => node.Index);
        Rest = new PoseBuffer(nodes.Length);
        for (int i = 0; i < nodes.Length; i++) (Rest.Moves[i], Rest.Turns[i]) = (nodes[i].Position, nodes[i].Rotation);
        MovedNodes = [.. clips.SelectMany(clip => clip.Tracks).Select(track => track.Node).Distinct().Order()];
        NeckNodes = Joints(joint => joint.StartsWith("neck") || joint == "skull");
        BackNodes = [.. Above(NeckNodes.FirstOrDefault(-1)).Where(node => nodes[node].Parent >= 0).Reverse()];
        TailNodes = Joints(joint => joint.StartsWith("tail"));
        Limbs = [.. Enum.GetValues<Limb>().Select(limb => LimbJoints.Find(this, limb))];
        var legs = Limbs.OfType<LimbJoints>().Where(limb => limb.StandsOnGround).SelectMany(limb => Below(limb.Root));
        LegNodes = [.. MovedNodes.Where(node => nodes[node].Parent < 0).Concat(legs).Intersect(MovedNodes)];

        IEnumerable<int> Above(int node)
        {
            while (node >= 0 && (node = nodes[node].Parent) >= 0) yield return node;
        }

        int[] Joints(Func<string, bool> isNamed) =>
            [.. Enumerable.Range(0, nodes.Length).Where(i => nodes[i].Kind == ModelNodeKind.Joint && isNamed(nodes[i].Name))];
    }

    /// <summary>
    /// Loads a model by its path below content/made: <c>dinosaurs/TriceratopsA</c>. A missing or damaged one is logged and returns null.
    /// </summary>
    public static ModelFile? Load(string path)
    {
        string file = RunningGame.Current.Setup.Content.FullPath($"made/{path}.glb");
        try
        {
            return read[file];
        }
        catch (Exception e)
        {
            Log.Error(File.Exists(file) ? $"content/made/{path}.glb cannot be read: {e.Message}" : $"There is no content/made/{path}.glb");
            return null;
        }
    }

    /// <summary>Does not need a running game, so it can be called in the background.</summary>
    internal static ModelFile At(string fullPath) => read[fullPath];

    /// <summary>The node's index, or -1.</summary>
    public int NodeIndex(string name) => nodeByName.GetValueOrDefault(name, -1);

    /// <summary>The joint of this name, or the first joint of a chain: neck1.</summary>
    internal int FirstJoint(string name) => NodeIndex(name) is >= 0 and var joint ? joint : NodeIndex(name + "1");

    public ModelMesh? Mesh(string name) => Array.Find(Meshes, mesh => mesh.Name == name);

    /// <summary>The node and all its descendants.</summary>
    internal IEnumerable<int> Below(int node)
    {
        if (node < 0) yield break;

        yield return node;
        for (int i = node + 1; i < Nodes.Length; i++)
            if (Nodes[i].Parent == node)
                foreach (int below in Below(i)) yield return below;
    }

    /// <summary>Finds a clip. A star stands for any species: <c>* Attack 1</c>.</summary>
    public AnimationClip? Clip(string name) =>
        name.StartsWith('*')
            ? Array.Find(Clips, clip => clip.Name.EndsWith(name[1..], StringComparison.OrdinalIgnoreCase))
            : Array.Find(Clips, clip => clip.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    static bool IFromContent<ModelFile>.TryRead(ContentNode node, out ModelFile value) => (value = Load(node.Text)!) is not null;
}

/// <summary>A joint, a mesh, or a point to which the game attaches things.</summary>
public sealed record ModelNode(string Name, int Parent, ModelNodeKind Kind, Vector3 Position, Quaternion Rotation, float Scale = 1);

public enum ModelNodeKind
{
    /// <summary>Moves the skin.</summary>
    Joint,
    Mesh,
    /// <summary>A point for riders, food, cameras or effects.</summary>
    Attachment,
}
