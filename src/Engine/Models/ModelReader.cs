using System.Numerics;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;

namespace Engine;

/// <summary>
/// Reads .glb files. They are right-handed, the game is left-handed: the x axis is turned over, and with it rotations and triangles.
/// </summary>
static class ModelReader
{
    public static ModelFile Read(string fullPath)
    {
        var root = ModelRoot.Load(fullPath, new ReadSettings { Validation = ValidationMode.Skip });
        var nodes = InOrder(root.DefaultScene).ToList();
        var index = nodes.Index().ToDictionary(node => node.Item, node => node.Index);
        var joints = root.LogicalSkins.SelectMany(skin => skin.Joints).ToHashSet();

        return new ModelFile(
            Path.GetFileNameWithoutExtension(fullPath),
            [.. nodes.Select(node => ReadNode(node, index, joints))],
            [.. nodes.Where(node => node.Mesh is not null).Select(node => ReadMesh(node, index))],
            [.. root.LogicalAnimations.Select(clip => ReadClip(clip, index))]);
    }

    static IEnumerable<Node> InOrder(IVisualNodeContainer above) =>
        above.VisualChildren.SelectMany(node => InOrder(node).Prepend(node));

    static ModelNode ReadNode(Node node, Dictionary<Node, int> index, HashSet<Node> joints)
    {
        var place = node.LocalTransform.GetDecomposed();
        var kind = node.Mesh is not null ? ModelNodeKind.Mesh : joints.Contains(node) ? ModelNodeKind.Joint : ModelNodeKind.Attachment;
        return new ModelNode(node.Name ?? "", node.VisualParent is { } parent ? index[parent] : -1, kind, TurnOver(place.Translation), TurnOver(place.Rotation), place.Scale.Y);
    }

    static ModelMesh ReadMesh(Node node, Dictionary<Node, int> index)
    {
        List<Vector3> positions = [], normals = [];
        List<Vector4> colours = [], weights = [];
        List<Vector2> surface = [];
        List<byte> joints = [];
        List<int> triangles = [];
        List<ModelSlot> slots = [];
        foreach (var part in node.Mesh.Primitives)
        {
            int before = positions.Count, first = triangles.Count;
            foreach (var position in part.GetVertexAccessor("POSITION").AsVector3Array()) positions.Add(TurnOver(position));
            foreach (var normal in part.GetVertexAccessor("NORMAL").AsVector3Array()) normals.Add(TurnOver(normal));

            int count = positions.Count - before;
            colours.AddRange(part.GetVertexAccessor("COLOR_0")?.AsVector4Array() ?? Enumerable.Repeat(Vector4.One, count));
            surface.AddRange(part.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array() ?? Enumerable.Repeat(Vector2.UnitY, count));
            if (node.Skin is not null)
            {
                weights.AddRange(part.GetVertexAccessor("WEIGHTS_0").AsVector4Array());
                foreach (var four in part.GetVertexAccessor("JOINTS_0").AsVector4Array()) joints.AddRange([(byte)four.X, (byte)four.Y, (byte)four.Z, (byte)four.W]);
            }

            foreach (var (a, b, c) in part.GetTriangleIndices()) triangles.AddRange([before + a, before + c, before + b]);
            slots.Add(new ModelSlot(part.Material?.Name ?? "", first, triangles.Count - first));
        }

        return new ModelMesh
        {
            Name = node.Name,
            Node = index[node],
            Positions = [.. positions],
            Normals = [.. normals],
            Colours = [.. colours],
            Surface = [.. surface],
            Triangles = [.. triangles],
            Slots = [.. slots],
            Skin = node.Skin is not { } skin ? null : new ModelSkin
            {
                Joints = [.. skin.Joints.Select(joint => index[joint])],
                ToJoint = [.. skin.InverseBindMatrices.Select(TurnOver)],
                JointsOfCorner = [.. joints],
                Weights = [.. weights],
            },
        };
    }

    static AnimationClip ReadClip(Animation clip, Dictionary<Node, int> index)
    {
        var notes = clip.Extras;
        return new AnimationClip(clip.Name, (float?)notes?["seconds"] ?? clip.Duration)
        {
            Loops = (bool?)notes?["loop"] ?? false,
            Metres = (float?)notes?["metres"] ?? 0,
            Events = [.. (notes?["events"] as JsonArray ?? []).Select(e => new ClipEvent((float)e!["time"]!, (string)e["name"]!, ReadValue(e["value"]))).OrderBy(e => e.Time)],
            Curves = [.. (notes?["curves"] as JsonObject ?? []).Select(curve => new ClipCurve(curve.Key, [.. curve.Value!.AsArray().Select(key => ((float)key![0]!, (float)key[1]!))]))],
            Tracks = [.. clip.Channels.GroupBy(channel => channel.TargetNode).Where(group => index.ContainsKey(group.Key)).Select(group => ReadTrack(clip, group.Key, index[group.Key]))],
        };
    }

    static object? ReadValue(JsonNode? value) => value?.GetValueKind() switch
    {
        System.Text.Json.JsonValueKind.Number => (float)value,
        System.Text.Json.JsonValueKind.String => (string?)value,
        _ => null,
    };

    static NodeTrack ReadTrack(Animation clip, Node node, int index)
    {
        var turns = clip.FindRotationChannel(node)?.GetRotationSampler().GetLinearKeys().ToList() ?? [];
        var moves = clip.FindTranslationChannel(node)?.GetTranslationSampler().GetLinearKeys().ToList() ?? [];
        return new NodeTrack
        {
            Node = index,
            TurnTimes = [.. turns.Select(key => key.Key)],
            Turns = [.. turns.Select(key => TurnOver(key.Value))],
            MoveTimes = [.. moves.Select(key => key.Key)],
            Moves = [.. moves.Select(key => TurnOver(key.Value))],
        };
    }

    static Vector3 TurnOver(Vector3 v) => new(-v.X, v.Y, v.Z);

    static Quaternion TurnOver(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);

    static Matrix4x4 TurnOver(Matrix4x4 m)
    {
        var overX = Matrix4x4.CreateScale(-1, 1, 1);
        return overX * m * overX;
    }
}
