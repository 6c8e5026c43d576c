using System.Numerics;

namespace Engine;

/// <summary>The triangles of one node of a model. Front faces are clockwise.</summary>
public sealed record ModelMesh
{
    public required string Name { get; init; }

    /// <summary>The node to which it belongs. A skinned mesh follows its joints instead.</summary>
    public required int Node { get; init; }

    public required Vector3[] Positions { get; init; }
    public required Vector3[] Normals { get; init; }

    /// <summary>Linear colours. The alpha is the share by which the vertex moves in the wind.</summary>
    public required Vector4[] Colours { get; init; }

    /// <summary>The gloss, and the ambient light at the vertex: 1 in the open, less in folds.</summary>
    public required Vector2[] Surface { get; init; }

    public required int[] Triangles { get; init; }

    /// <summary>The materials of the triangles.</summary>
    public required ModelSlot[] Slots { get; init; }

    public ModelSkin? Skin { get; init; }
}

/// <summary>A range of the mesh's triangles with one material.</summary>
public sealed record ModelSlot(string Material, int First, int Count);

/// <summary>Connects the vertices of a mesh with joints.</summary>
public sealed class ModelSkin
{
    /// <summary>The nodes to which the indices below refer.</summary>
    public required int[] Joints { get; init; }

    /// <summary>The matrices from the mesh in its rest pose to the space of each joint.</summary>
    public required Matrix4x4[] ToJoint { get; init; }

    /// <summary>The four joints of each vertex.</summary>
    public required byte[] JointsOfCorner { get; init; }

    /// <summary>The weights of these four joints. They add up to 1.</summary>
    public required Vector4[] Weights { get; init; }
}
