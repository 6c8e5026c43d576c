using System.Numerics;

namespace Engine;

/// <summary>Where the nodes of a model stand, in arrays.</summary>
[Unfinished("shows the model at rest")]
public sealed class Pose
{
    public ModelFile Model { get; }

    /// <summary>At rest.</summary>
    public Pose(ModelFile model) => Model = model;

    /// <summary>Where a node stands, seen from the model's own origin.</summary>
    public (Vector3 Position, Quaternion Rotation) this[int node] => (Vector3.Zero, Quaternion.Identity);

    /// <summary>What moves each joint's part of the skin, in the order of the skin's joints.</summary>
    public void WriteSkin(ModelSkin skin, Span<Matrix4x4> into) => into[..skin.Joints.Length].Fill(Matrix4x4.Identity);
}
