/*
 * Loads a packed model once and answers questions about it: names, triangle counts, where a node
 * stands in a clip, and the triangles of a pose. Pose works out the joint matrices of each mesh
 * asked for; Add then blends them for each vertex, turns colours back into screen colours and
 * appends separate triangles, in the form that Studio takes. An unknown node, mesh or clip name
 * throws, except among the meshes given to Pose, where it is left out.
 */
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;

namespace Modeller;

/// <summary>A finished model file, read back to look at it.</summary>
sealed class ModelReader(string path)
{
    readonly ModelRoot root = PackedModel.Load(path);

    public IEnumerable<string> Meshes => root.LogicalNodes.Where(node => node.Mesh != null).Select(node => node.Name);
    public IEnumerable<string> Clips => root.LogicalAnimations.Select(clip => clip.Name);

    /// <summary>
    /// A bare node may bear the same name as a mesh's node, so the mesh is asked for too. Three
    /// indices make a triangle, however many vertices are shared.
    /// </summary>
    public int Triangles(string mesh) =>
        root.LogicalNodes.First(node => node.Name == mesh && node.Mesh != null).Mesh.Primitives.Sum(part => part.GetIndices().Count) / 3;

    public JsonNode? Extras(string clip) => Clip(clip).Extras;

    /// <summary>Where a node stands.</summary>
    public Matrix4x4 Place(string node, string clip, float seconds) =>
        root.LogicalNodes.First(candidate => candidate.Name == node && candidate.Mesh == null).GetWorldMatrix(Clip(clip), seconds);

    Animation Clip(string name) => root.LogicalAnimations.First(clip => clip.Name == name);

    /// <summary>The triangles of some meshes in a pose, three corners each.</summary>
    public List<Vertex> Pose(IReadOnlyCollection<string> meshes, string? clip = null, float seconds = 0)
    {
        var animation = clip == null ? null : Clip(clip);
        var corners = new List<Vertex>();
        foreach (var node in root.LogicalNodes.Where(node => node.Mesh != null && meshes.Contains(node.Name)))
        {
            // The array keeps the skin's own order, because JOINTS_0 holds positions in it.
            var joints = node.Skin == null ? null : Enumerable.Range(0, node.Skin.JointsCount).Select(i =>
            {
                var (joint, bind) = node.Skin.GetJoint(i);
                // The left matrix acts first: bind takes a vertex into the joint's space, and the
                // joint's matrix takes it from there to its place in the pose.
                return bind * (animation == null ? joint.WorldMatrix : joint.GetWorldMatrix(animation, seconds));
            }).ToArray();
            foreach (var part in node.Mesh.Primitives) Add(corners, part, joints);
        }
        return corners;
    }

    static void Add(List<Vertex> corners, MeshPrimitive part, Matrix4x4[]? joints)
    {
        var positions = part.GetVertexAccessor("POSITION").AsVector3Array();
        var normals = part.GetVertexAccessor("NORMAL").AsVector3Array();
        var colours = part.GetVertexAccessor("COLOR_0").AsVector4Array();
        var surfaces = part.GetVertexAccessor("TEXCOORD_0").AsVector2Array();
        var (numbers, weights) = joints == null
            ? default : (part.GetVertexAccessor("JOINTS_0").AsVector4Array(), part.GetVertexAccessor("WEIGHTS_0").AsVector4Array());
        var tint = part.Material.FindChannel("BaseColor")?.Color ?? Vector4.One;

        var moved = new Vertex[positions.Count];
        for (int i = 0; i < moved.Length; i++)
        {
            // Without joints a vertex stays where the mesh has it.
            var matrix = Matrix4x4.Identity;
            if (joints != null)
            {
                var (joint, weight) = (numbers![i], weights![i]);
                // Unused slots have joint 0 with weight 0 and add nothing.
                matrix = joints[(int)joint.X] * weight.X + joints[(int)joint.Y] * weight.Y + joints[(int)joint.Z] * weight.Z + joints[(int)joint.W] * weight.W;
            }
            var light = colours[i] * tint;
            // The inverse of Colours.ToLight, since a Vertex holds screen colours: .5 in the file
            // becomes about .73.
            var colour = new Vector3(MathF.Pow(light.X, 1 / 2.2f), MathF.Pow(light.Y, 1 / 2.2f), MathF.Pow(light.Z, 1 / 2.2f));
            moved[i] = new(Vector3.Transform(positions[i], matrix), Vector3.TransformNormal(normals[i], matrix), colour, surfaces[i].X, surfaces[i].Y, default);
        }
        // Shared vertices are repeated here, so that each three entries of the list stand alone as
        // a triangle.
        foreach (var (a, b, c) in part.GetTriangleIndices()) corners.AddRange([moved[a], moved[b], moved[c]]);
    }
}
