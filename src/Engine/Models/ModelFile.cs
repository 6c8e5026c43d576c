using System.Collections.Frozen;
using System.Numerics;

namespace Engine;

/// <summary>
/// A model as the modeller wrote it, in the game's own axes: its nodes, meshes and clips. Each file is read once per process and
/// never changes.
/// </summary>
public sealed class ModelFile : IFromContent<ModelFile>
{
    static readonly Shared<string, ModelFile> read = new(ModelReader.Read);

    readonly FrozenDictionary<string, int> nodeByName;

    public string Name { get; }

    /// <summary>Parents stand before their children.</summary>
    public ModelNode[] Nodes { get; }

    /// <summary>One for each node that shows something, and named after it.</summary>
    public ModelMesh[] Meshes { get; }

    public AnimationClip[] Clips { get; }

    /// <summary>All nodes as they stand when no clip moves them.</summary>
    internal PoseBuffer Rest { get; }

    /// <summary>The nodes that any of the clips moves.</summary>
    internal int[] MovedNodes { get; }

    /// <summary>The root and all legs. Hands that stand on the ground are feet.</summary>
    internal int[] LegNodes { get; }

    /// <summary>From the chest to the head.</summary>
    internal int[] NeckNodes { get; }

    /// <summary>From the waist to the chest.</summary>
    internal int[] BackNodes { get; }

    /// <summary>From the hips to the tip.</summary>
    internal int[] TailNodes { get; }

    /// <summary>Arms and legs that can reach, by Limb. Null where the model has none.</summary>
    internal LimbJoints?[] Limbs { get; }

    static string IFromContent<ModelFile>.Wanted => "the path of a model in content/made";

    public ModelFile(string name, ModelNode[] nodes, ModelMesh[] meshes, AnimationClip[] clips)
    {
        (Name, Nodes, Meshes, Clips) = (name, nodes, meshes, clips);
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

    /// <summary>The model at a path below content/made: <c>dinosaurs/TriceratopsA</c>. One that is missing or damaged is told and is null.</summary>
    public static ModelFile? Load(string path)
    {
        string file = RunningGame.Current.Setup.Content.FullPath($"made/{path}.glb");
        try
        {
            if (File.Exists(file)) return read[file];
            Log.Error($"There is no content/made/{path}.glb");
        }
        catch (Exception e)
        {
            Log.Error($"content/made/{path}.glb cannot be read: {e.Message}");
        }
        return null;
    }

    /// <summary>Needs no game, so that it can be done beside one.</summary>
    internal static ModelFile At(string fullPath) => read[fullPath];

    /// <summary>The node's place in the list, or -1.</summary>
    public int NodeIndex(string name) => nodeByName.GetValueOrDefault(name, -1);

    /// <summary>The joint of that name, or the first one of a chain: neck1.</summary>
    internal int FirstJoint(string name) => NodeIndex(name) is >= 0 and var joint ? joint : NodeIndex(name + "1");

    public ModelMesh? Mesh(string name) => Array.Find(Meshes, mesh => mesh.Name == name);

    /// <summary>The node and all that hangs on it.</summary>
    internal IEnumerable<int> Below(int node)
    {
        if (node < 0) yield break;

        yield return node;
        for (int i = node + 1; i < Nodes.Length; i++)
            if (Nodes[i].Parent == node)
                foreach (int below in Below(i)) yield return below;
    }

    /// <summary>A name with a star stands for any beginning: <c>* Attack 1</c> is every species' first attack.</summary>
    public AnimationClip? Clip(string name) =>
        name.StartsWith('*')
            ? Array.Find(Clips, clip => clip.Name.EndsWith(name[1..], StringComparison.OrdinalIgnoreCase))
            : Array.Find(Clips, clip => clip.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    static bool IFromContent<ModelFile>.TryRead(ContentNode node, out ModelFile value) => (value = Load(node.Text)!) is not null;
}

/// <summary>A joint, the place of a mesh, or a point where the game attaches things.</summary>
public sealed record ModelNode(string Name, int Parent, ModelNodeKind Kind, Vector3 Position, Quaternion Rotation, float Scale = 1);

public enum ModelNodeKind
{
    /// <summary>It moves the skin.</summary>
    Joint,
    Mesh,
    /// <summary>A place for riders, food, cameras, effects.</summary>
    Attachment,
}
