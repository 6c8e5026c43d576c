using System.Numerics;

namespace Engine;

/// <summary>The triangles that one node of a model shows. Front faces are clockwise.</summary>
public sealed record ModelMesh
{
    public required string Name { get; init; }

    /// <summary>The node that carries it. A skinned mesh follows its joints instead.</summary>
    public required int Node { get; init; }

    public required Vector3[] Positions { get; init; }
    public required Vector3[] Normals { get; init; }

    /// <summary>Linear colour; the last value says how much the corner may sway in the wind.</summary>
    public required Vector4[] Colours { get; init; }

    /// <summary>Gloss, and how much light reaches the corner: 1 in the open, less in folds.</summary>
    public required Vector2[] Surface { get; init; }

    public required int[] Triangles { get; init; }

    /// <summary>Which triangles wear which material.</summary>
    public required ModelSlot[] Slots { get; init; }

    public ModelSkin? Skin { get; init; }
}

/// <summary>A run of corners in the mesh's triangles with one material.</summary>
public sealed record ModelSlot(string Material, int First, int Count);

/// <summary>What binds the corners of a mesh to joints.</summary>
public sealed class ModelSkin
{
    /// <summary>The nodes that the numbers below count.</summary>
    public required int[] Joints { get; init; }

    /// <summary>From the mesh at rest into each joint's own space.</summary>
    public required Matrix4x4[] ToJoint { get; init; }

    /// <summary>Four joints for each corner.</summary>
    public required byte[] JointsOfCorner { get; init; }

    /// <summary>What each of the four counts. They sum up to 1.</summary>
    public required Vector4[] Weights { get; init; }
}
