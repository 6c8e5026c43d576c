/*
 * Turns the description and numbers of a .glb file into a ModelFile. The constructor first walks
 * the scenes, which gives every node it reaches a place in the result, and collects the joints of
 * the skins. Only then can Read convert nodes, meshes and clips, since they refer to nodes by
 * place and not by index in the file. Positions, normals, rotations and matrices pass through
 * TurnOver on the way, so that they stay consistent with each other. A reader serves one file.
 */
using System.Numerics;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Reads models from .glb files. They use right-handed coordinates and the game left-handed ones, so the x axis is mirrored together with
/// rotations and triangles.
/// </summary>
sealed class ModelReader
{
    /// <summary>How many nodes may lie below each other. The game's own have ten at most.</summary>
    const int mostBelowEachOther = 200;

    readonly GlbFile file;
    readonly JsonElement[] nodes;

    /// <summary>Maps nodes to their indices in the file and back. Parents come first.</summary>
    readonly List<int> order = [];
    /// <summary>
    /// Both are keyed by the index in the file. The value in places is a position in order. The one
    /// in parents is again an index in the file, or -1 for a root.
    /// </summary>
    readonly Dictionary<int, int> places = [], parents = [];
    readonly HashSet<int> joints = [];
    readonly Dictionary<(int Mesh, int Skin), ModelMesh> meshes = [];

    ModelReader(string fullPath)
    {
        file = new GlbFile(fullPath);
        nodes = file.All("nodes");
        // Nodes that no scene reaches get no place and are left out of the model.
        foreach (var scene in List(file.Description, "scenes"))
            foreach (var root in List(scene, "nodes")) Take(root.GetInt32(), -1, mostBelowEachOther);
        foreach (var skin in List(file.Description, "skins"))
            foreach (var joint in List(skin, "joints")) joints.Add(joint.GetInt32());
    }

    public static ModelFile Read(string fullPath)
    {
        var reader = new ModelReader(fullPath);
        return new ModelFile(
            Path.GetFileNameWithoutExtension(fullPath),
            [.. reader.order.Select(reader.ReadNode)],
            [.. reader.order.Where(node => reader.nodes[node].TryGetProperty("mesh", out _)).Select(reader.ReadMesh)],
            [.. List(reader.file.Description, "animations").Select(reader.ReadClip)]);
    }

    /// <summary>
    /// Goes depth first: if node 4 has the children 7 and 2, and 7 has the child 9, the order is 4,
    /// 7, 9, 2, and node 9 gets place 2.
    /// </summary>
    void Take(int node, int parent, int depthLeft)
    {
        // A node met twice has two parents, lies in a cycle or is listed again as a root. The
        // depth limit keeps the recursion from exhausting the stack, which no catch could handle.
        if (depthLeft == 0 || !places.TryAdd(node, order.Count)) throw new ContentException("its nodes are no tree");

        parents[node] = parent;
        order.Add(node);
        foreach (var child in List(nodes[node], "children")) Take(child.GetInt32(), node, depthLeft - 1);
    }

    ModelNode ReadNode(int node)
    {
        var described = nodes[node];
        // A node with a mesh counts as a mesh even if a skin uses it as a joint.
        var kind = described.TryGetProperty("mesh", out _) ? ModelNodeKind.Mesh : joints.Contains(node) ? ModelNodeKind.Joint : ModelNodeKind.Attachment;
        float[] move = Numbers(described, "translation") ?? [0, 0, 0], turn = Numbers(described, "rotation") ?? [0, 0, 0, 1],
            scale = Numbers(described, "scale") ?? [1, 1, 1];
        return new ModelNode(
            Text(described, "name"),
            parents[node] < 0 ? -1 : places[parents[node]],
            kind,
            TurnOver(new Vector3(move)),
            TurnOver(new Quaternion(turn[0], turn[1], turn[2], turn[3])),
            scale[1]);
    }

    /// <summary>Nodes with the same triangles share them.</summary>
    ModelMesh ReadMesh(int node)
    {
        var described = nodes[node];
        var key = (described.GetProperty("mesh").GetInt32(), described.TryGetProperty("skin", out var skin) ? skin.GetInt32() : -1);
        // Reading the triangles again would also use up the file's budget of numbers.
        if (!meshes.TryGetValue(key, out var mesh)) meshes[key] = mesh = ReadTriangles(key.Item1, key.Item2);
        return mesh with { Name = Text(described, "name"), Node = places[node] };
    }

    /// <summary>
    /// Joins the parts of a mesh into one set of arrays, with a slot for each part. If the first
    /// has 100 vertices and 30 corners, corner 0 of the second becomes 100 and its slot begins at
    /// 30.
    /// </summary>
    ModelMesh ReadTriangles(int mesh, int skin)
    {
        List<Vector3> positions = [], normals = [];
        List<Vector4> colours = [], weights = [];
        List<Vector2> surface = [];
        List<byte> cornerJoints = [];
        List<int> triangles = [];
        List<ModelSlot> slots = [];
        foreach (var part in List(file.Description.GetProperty("meshes")[mesh], "primitives"))
        {
            var attributes = part.GetProperty("attributes");
            int before = positions.Count, first = triangles.Count;
            positions.AddRange(Array.ConvertAll(file.Values<Vector3>(attributes.GetProperty("POSITION").GetInt32()), TurnOver));
            normals.AddRange(Array.ConvertAll(file.Values<Vector3>(attributes.GetProperty("NORMAL").GetInt32()), TurnOver));

            int count = positions.Count - before;
            colours.AddRange(attributes.TryGetProperty("COLOR_0", out var colour)
                ? file.Values<Vector4>(colour.GetInt32()) : Enumerable.Repeat(Vector4.One, count));
            surface.AddRange(attributes.TryGetProperty("TEXCOORD_0", out var gloss)
                ? file.Values<Vector2>(gloss.GetInt32()) : Enumerable.Repeat(Vector2.UnitY, count));
            if (skin >= 0)
            {
                // Each part of a skinned mesh must have both, or GetProperty throws. Otherwise the
                // weights would no longer line up with the positions.
                weights.AddRange(file.Values<Vector4>(attributes.GetProperty("WEIGHTS_0").GetInt32()));
                cornerJoints.AddRange(Array.ConvertAll(file.Indices(attributes.GetProperty("JOINTS_0").GetInt32()), joint => (byte)joint));
            }

            int[] corners = file.Indices(part.GetProperty("indices").GetInt32());
            // The graphics card would read beyond its memory.
            if (Array.Exists(corners, corner => corner < 0 || corner >= count)) throw new ContentException("a triangle has a corner that is not there");

            // Mirroring reverses the winding, so two corners are swapped to keep the front faces
            // in front: 0, 1, 2 becomes 0, 2, 1.
            for (int i = 0; i < corners.Length; i += 3) triangles.AddRange(before + corners[i], before + corners[i + 2], before + corners[i + 1]);
            string painted = part.TryGetProperty("material", out var material)
                ? Text(file.Description.GetProperty("materials")[material.GetInt32()], "name") : "";
            slots.Add(new ModelSlot(painted, first, triangles.Count - first));
        }

        // The vertices' joint numbers count within the skin's own list, so only that list is
        // translated to places.
        return new ModelMesh
        {
            Name = "",
            Node = 0,
            Positions = [.. positions],
            Normals = [.. normals],
            Colours = [.. colours],
            Surface = [.. surface],
            Triangles = [.. triangles],
            Slots = [.. slots],
            Skin = skin < 0 ? null : new ModelSkin
            {
                Joints = [.. List(file.Description.GetProperty("skins")[skin], "joints").Select(joint => places[joint.GetInt32()])],
                ToJoint = Array.ConvertAll(file.Values<Matrix4x4>(file.Description.GetProperty("skins")[skin].GetProperty("inverseBindMatrices").GetInt32()),
                    TurnOver),
                JointsOfCorner = [.. cornerJoints],
                Weights = [.. weights],
            },
        };
    }

    AnimationClip ReadClip(JsonElement clip)
    {
        JsonElement[] samplers = [.. clip.GetProperty("samplers").EnumerateArray()];
        var tracks = new Dictionary<int, NodeTrack>();
        float last = 0;
        foreach (var channel in List(clip, "channels"))
        {
            var (target, sampler) = (channel.GetProperty("target"), samplers[channel.GetProperty("sampler").GetInt32()]);
            // A channel for a node outside the scenes has nothing to move.
            if (!target.TryGetProperty("node", out var node) || !places.TryGetValue(node.GetInt32(), out int place)) continue;
            if (!tracks.TryGetValue(place, out var track)) tracks[place] = track = new NodeTrack { Node = place };

            float[] times = file.Floats(sampler.GetProperty("input").GetInt32());
            int output = sampler.GetProperty("output").GetInt32();
            // The latest key of the channels kept is the clip's length, unless the notes give
            // seconds. A channel without keys throws here.
            last = Math.Max(last, times[^1]);
            if (Text(target, "path") == "rotation")
            {
                track.Turns = Array.ConvertAll(file.Values<Quaternion>(output), TurnOver);
                track.TurnTimes = times;
            }
            else if (Text(target, "path") == "translation")
            {
                track.Moves = Array.ConvertAll(file.Values<Vector3>(output), TurnOver);
                track.MoveTimes = times;
            }
        }

        // Without extras this leaves an undefined element, on which TryGetProperty would throw.
        // The check for an object in List, Number, Curves and the line for Loops prevents that.
        clip.TryGetProperty("extras", out var notes);
        return new AnimationClip(Text(clip, "name"), Number(notes, "seconds", last))
        {
            Loops = notes.ValueKind == JsonValueKind.Object && notes.TryGetProperty("loop", out var loop) && loop.GetBoolean(),
            Metres = Number(notes, "metres", 0),
            Events = [.. List(notes, "events").Select(e => new ClipEvent(Number(e, "time", 0), Text(e, "name"), Value(e))).OrderBy(e => e.Time)],
            Curves = [.. Curves(notes)],
            Tracks = [.. tracks.Values.OrderBy(track => track.Node)],
        };
    }

    /// <summary>
    /// Each property is a curve, with its keys as pairs of time and value: [[0, 0], [0.5, 1]] gives
    /// 0.5 at the time 0.25. ClipCurve.At searches forwards, so the keys must be in order of time.
    /// </summary>
    static IEnumerable<ClipCurve> Curves(JsonElement notes)
    {
        if (notes.ValueKind != JsonValueKind.Object || !notes.TryGetProperty("curves", out var curves)) yield break;
        foreach (var curve in curves.EnumerateObject())
            yield return new ClipCurve(curve.Name, [.. curve.Value.EnumerateArray().Select(key => (key[0].GetSingle(), key[1].GetSingle()))]);
    }

    /// <summary>
    /// Numbers are boxed as float, the type for which ClipEvent.Whole tests: 3 arrives as 3f and
    /// gives the whole number 3.
    /// </summary>
    static object? Value(JsonElement of) => !of.TryGetProperty("value", out var value) ? null : value.ValueKind switch
    {
        JsonValueKind.Number => value.GetSingle(),
        JsonValueKind.String => value.GetString(),
        _ => null,
    };

    static IEnumerable<JsonElement> List(JsonElement of, string name) =>
        of.ValueKind == JsonValueKind.Object && of.TryGetProperty(name, out var list) ? list.EnumerateArray() : [];

    static string Text(JsonElement of, string name) => of.TryGetProperty(name, out var text) ? text.GetString()! : "";

    static float Number(JsonElement of, string name, float otherwise) =>
        of.ValueKind == JsonValueKind.Object && of.TryGetProperty(name, out var number) ? number.GetSingle() : otherwise;

    /// <summary>
    /// Null lets the caller choose the default, which differs for translation, rotation and scale.
    /// </summary>
    static float[]? Numbers(JsonElement of, string name) =>
        of.TryGetProperty(name, out var list) ? [.. list.EnumerateArray().Select(number => number.GetSingle())] : null;

    static Vector3 TurnOver(Vector3 v) => new(-v.X, v.Y, v.Z);

    /// <summary>
    /// Mirroring x keeps turns about x and reverses those about y and z: a quarter turn about y,
    /// (0, 0.71, 0, 0.71), becomes (0, -0.71, 0, 0.71).
    /// </summary>
    static Quaternion TurnOver(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);

    /// <summary>
    /// Mirrors what goes in and what comes out, so a shift of (2, 0, 0) becomes (-2, 0, 0). The
    /// file's column order for column vectors matches the memory layout of Matrix4x4 for row
    /// vectors, so nothing is transposed.
    /// </summary>
    static Matrix4x4 TurnOver(Matrix4x4 m)
    {
        var overX = Matrix4x4.CreateScale(-1, 1, 1);
        return overX * m * overX;
    }
}
