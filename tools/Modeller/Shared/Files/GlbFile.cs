/*
 * Builds a glTF model in memory and saves it packed. The constructor opens the default scene,
 * AddNode and AddMesh fill it, and Save writes what is there by then. AddMesh sends each part
 * through a CornerBuffer and stores the lists as accessors of one primitive. Standard attribute
 * names carry other data here: the fourth value of COLOR_0 is sway, and TEXCOORD_0 holds gloss and
 * shade. ModelReader relies on the same layout.
 */
using System.Runtime.InteropServices;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;
using SharpGLTF.Transforms;

namespace Modeller;

/// <summary>A standard model file under construction: nodes, and meshes that show what the game's renderer expects.</summary>
sealed class GlbFile
{
    /// <summary>
    /// Kept by name, so that parts of several meshes share one material.
    /// </summary>
    readonly Dictionary<string, Material> materials = [];

    public ModelRoot Root { get; } = ModelRoot.CreateModel();
    Scene Scene => Root.DefaultScene;

    public GlbFile(string name) => Root.DefaultScene = Root.UseScene(name);

    public Node AddNode(string name, Vector3 place, Node? parent = null)
    {
        var node = parent == null ? Scene.CreateNode(name) : parent.CreateNode(name);
        if (place != Vector3.Zero) node.LocalTransform = new AffineTransform(null, null, place);
        return node;
    }

    /// <summary>Shows a mesh on a node of the same name. With a skin, its joints move it.</summary>
    public void AddMesh(ModelMesh mesh, Skin? skin = null)
    {
        var made = Root.CreateMesh(mesh.Name);
        // A part without corners gets no primitive, since a glTF accessor must hold at least one
        // element.
        foreach (var part in mesh.Parts.Where(part => part.Corners.Count > 0))
        {
            var corners = new CornerBuffer(part);
            var primitive = made.CreatePrimitive();
            // Each list gets a buffer view of its own, packed without gaps. Dimension and encoding
            // must match the list's element type in size, and each element must fill a multiple of
            // four bytes, as glTF asks of vertex data.
            void Set<T>(string name, List<T> values, DimensionType dimension, EncodingType encoding, bool normalised) where T : unmanaged
            {
                var accessor = Root.CreateAccessor();
                var view = Root.UseBufferView(Bytes(values), 0, null, 0, BufferMode.ARRAY_BUFFER);
                accessor.SetVertexData(view, 0, corners.Count, new AttributeFormat(dimension, encoding, normalised));
                primitive.SetVertexAccessor(name, accessor);
            }

            Set("POSITION", corners.Positions, DimensionType.VEC3, EncodingType.FLOAT, false);
            Set("NORMAL", corners.Normals, DimensionType.VEC3, EncodingType.FLOAT, false);
            Set("COLOR_0", corners.Colours, DimensionType.VEC4, EncodingType.UNSIGNED_SHORT, true);
            Set("TEXCOORD_0", corners.Surfaces, DimensionType.VEC2, EncodingType.UNSIGNED_SHORT, true);
            if (skin != null)
            {
                // Joint numbers are read as they are, while shares are normalised, so that 255
                // means 1.
                Set("JOINTS_0", corners.Joints, DimensionType.VEC4, EncodingType.UNSIGNED_BYTE, false);
                Set("WEIGHTS_0", corners.Shares, DimensionType.VEC4, EncodingType.UNSIGNED_BYTE, true);
            }

            var indices = Root.CreateAccessor();
            indices.SetIndexData(Root.UseBufferView(Bytes(corners.Indices), 0, null, 0, BufferMode.ELEMENT_ARRAY_BUFFER), 0, corners.Indices.Count,
                IndexEncodingType.UNSIGNED_SHORT);
            primitive.SetIndexAccessor(indices);
            primitive.Material = MaterialOf(part);
        }

        var node = Scene.CreateNode(mesh.Name);
        node.Mesh = made;
        if (skin != null) node.Skin = skin;
    }

    static byte[] Bytes<T>(List<T> values) where T : unmanaged => MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(values)).ToArray();

    Material MaterialOf(Facets part)
    {
        // The first part with a material name decides its tint; later parts of that name get the
        // same material, whatever their own tint.
        if (materials.TryGetValue(part.Material, out var material)) return material;

        material = Root.CreateMaterial(part.Material);
        material.InitializePBRMetallicRoughness();
        material.DoubleSided = true;
        material.FindChannel("MetallicRoughness")?.SetFactor("MetallicFactor", 0);
        material.FindChannel("MetallicRoughness")?.SetFactor("RoughnessFactor", .85f);
        // The tint is multiplied with the vertex colours, so it has to be in proportion to light
        // as they are.
        if (material.FindChannel("BaseColor") is { } colour) colour.Color = new Vector4(Colours.ToLight(part.Tint), 1);
        return materials[part.Material] = material;
    }

    public void Save(string path) => PackedModel.Save(Root, path);
}
