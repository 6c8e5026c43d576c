/*
 * Turns a finished model into a glTF scene and hands it to PackedModel to be saved. Write makes
 * one node for each part that has triangles, then the marks, then the movements; this order
 * matters, because Add looks up its nodes by name among those already made. Mesh numbers the
 * distinct corners of a part and writes them out as vertex and index buffers. Positions, turns and
 * triangle order must all be mirrored alike, or a part would stand, move or face wrongly.
 */
using System.Runtime.InteropServices;
using System.Text.Json.Nodes;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;
using SharpGLTF.Transforms;

namespace Modeller.Land;

/// <summary>
/// Writes a thing as a standard file. Such files are right-handed: x is turned over, and with it the triangles.
/// COLOR_0 is linear with the sway as its fourth value; TEXCOORD_0 is gloss (2: shines by itself) and openness to the sky.
/// </summary>
static class ModelFile
{
    const int keysPerSecond = 20;

    public static void Write(string path, string name, Model model, bool inPivot = false)
    {
        var root = ModelRoot.CreateModel();
        var scene = root.UseScene(name);
        root.DefaultScene = scene;
        var material = root.CreateMaterial("land");
        material.InitializePBRMetallicRoughness();
        material.FindChannel("MetallicRoughness")?.SetFactor("MetallicFactor", 0f);
        material.FindChannel("MetallicRoughness")?.SetFactor("RoughnessFactor", 0.85f);
        // A part without triangles gets no node, since glTF allows no accessor without elements; a
        // movement must therefore not name such a part.
        foreach (var part in model.Parts.Where(part => part.Shape.Triangles > 0))
        {
            var node = scene.CreateNode(part.FullName);
            node.Mesh = Mesh(root, part, material);
            // Mesh has taken the pivot out of the positions, so the node puts it back. With
            // inPivot the node stays at the origin, and so does the point the part turns about.
            if (part.Pivot != Vector3.Zero && !inPivot) node.LocalTransform = new AffineTransform(null, null, TurnOver(part.Pivot));
        }
        foreach (var mark in model.Marks)
            scene.CreateNode(mark.Name).LocalTransform = new AffineTransform(null, Quaternion.CreateFromYawPitchRoll(-mark.Yaw, 0, 0), TurnOver(mark.Position));
        // Movements name a part by its FullName, and First throws if there is none.
        foreach (var movement in model.Movements) Add(root, movement, part => model.Parts.First(other => other.FullName == part).Pivot);
        PackedModel.Save(root, path);
    }

    static void Add(ModelRoot root, Model.Movement movement, Func<string, Vector3> restOf)
    {
        var clip = root.CreateAnimation(movement.Name);
        int keys = (int)(movement.Seconds * keysPerSecond);
        foreach (var (part, at) in movement.Parts)
        {
            var node = root.LogicalNodes.First(node => node.Name == part);
            // Samples the movement at even steps, with both ends included: 1.5 seconds give 30
            // steps and 31 keys, 0.05 seconds apart.
            var places = Enumerable.Range(0, keys + 1).ToDictionary(i => i * movement.Seconds / keys, i => at(i * movement.Seconds / keys));
            // A channel replaces the place of its node instead of adding to it, so the pivot is
            // added to each move.
            clip.CreateTranslationChannel(node, places.ToDictionary(key => key.Key, key => TurnOver(restOf(part) + key.Value.Move)));
            clip.CreateRotationChannel(node, places.ToDictionary(key => key.Key, key => Turned(key.Value.Turn * MathF.PI / 180)));
        }
        clip.Extras = new JsonObject
        {
            ["loop"] = movement.Loops, ["seconds"] = movement.Seconds,
            ["events"] = new JsonArray([.. movement.Events.Select(call => (JsonNode)new JsonObject { ["time"] = call.Time, ["name"] = call.Name })]),
        };
    }

    static Mesh Mesh(ModelRoot root, Model.Part part, Material material)
    {
        var seen = new Dictionary<Corner, int>();
        var indices = new List<int>();
        var corners = part.Shape.Corners;
        // Mirroring in x turns each triangle inside out; taking its corners as 0, 2, 1 turns it
        // back.
        for (int i = 0; i < corners.Count; i += 3)
            foreach (int k in (ReadOnlySpan<int>)[i, i + 2, i + 1])
            {
                // Corners equal in every value share one vertex. The count is read before the new
                // corner goes in, so the first gets 0, the second 1.
                if (!seen.TryGetValue(corners[k], out int index)) seen[corners[k]] = index = seen.Count;
                indices.Add(index);
            }

        var mesh = root.CreateMesh(part.FullName);
        var triangles = mesh.CreatePrimitive();
        triangles.Material = material;
        // Vertex n has to be the corner numbered n. The keys come in the order they were added, as
        // nothing is removed from the dictionary.
        Corner[] kept = [.. seen.Keys];
        Attribute("POSITION", kept.Select(c => TurnOver(c.Position - part.Pivot)), DimensionType.VEC3);
        Attribute("NORMAL", kept.Select(c => TurnOver(c.Normal)), DimensionType.VEC3);
        Attribute("COLOR_0", kept.Select(c => (Whole(Linear(c.Colour.X)), Whole(Linear(c.Colour.Y)), Whole(Linear(c.Colour.Z)), Whole(c.Sway))),
            DimensionType.VEC4, EncodingType.UNSIGNED_SHORT);
        Attribute("TEXCOORD_0", kept.Select(c => new Vector2(c.Gloss, c.Shade)), DimensionType.VEC2);
        var order = root.CreateAccessor("index");
        // With 65,535 corners the highest index is 65,534, so the value 65,535, which glTF
        // reserves, does not occur.
        if (kept.Length <= ushort.MaxValue) Indices(indices.Select(i => (ushort)i), IndexEncodingType.UNSIGNED_SHORT);
        else Indices(indices, IndexEncodingType.UNSIGNED_INT);
        triangles.SetIndexAccessor(order);
        return mesh;

        void Attribute<T>(string name, IEnumerable<T> values, DimensionType dimension, EncodingType encoding = EncodingType.FLOAT) where T : unmanaged
        {
            var accessor = root.CreateAccessor(name);
            accessor.SetVertexData(View(values, BufferMode.ARRAY_BUFFER), 0, kept.Length,
                new AttributeFormat(dimension, encoding, encoding != EncodingType.FLOAT));
            triangles.SetVertexAccessor(name, accessor);
        }
        void Indices<T>(IEnumerable<T> values, IndexEncodingType encoding) where T : unmanaged =>
            order.SetIndexData(View(values, BufferMode.ELEMENT_ARRAY_BUFFER), 0, indices.Count, encoding);
        BufferView View<T>(IEnumerable<T> values, BufferMode mode) where T : unmanaged =>
            root.UseBufferView(MemoryMarshal.AsBytes<T>(values.ToArray()).ToArray(), 0, null, 0, mode);
    }

    static Vector3 TurnOver(Vector3 v) => new(-v.X, v.Y, v.Z);

    /// <summary>
    /// Takes radians. A mirror in x keeps a turn about x and reverses those about y and z: 90
    /// degrees about y, (0, 0.71, 0, 0.71), becomes (0, -0.71, 0, 0.71).
    /// </summary>
    static Quaternion Turned(Vector3 angles)
    {
        var turn = Quaternion.CreateFromYawPitchRoll(angles.Y, angles.X, angles.Z);
        return new(turn.X, -turn.Y, -turn.Z, turn.W);
    }

    static float Linear(float shown) => MathF.Pow(shown, 2.2f);

    /// <summary>
    /// The clamp keeps colours brighter than 1 from overflowing, and the added half rounds: 0.5
    /// becomes 32768 and 1 becomes 65535.
    /// </summary>
    static ushort Whole(float share) => (ushort)(Math.Clamp(share, 0, 1) * ushort.MaxValue + 0.5f);
}
