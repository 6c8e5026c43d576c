using System.Numerics;

namespace Engine;

/// <summary>The positions and rotations of all nodes of a model.</summary>
public sealed class Pose
{
    readonly Vector3[] places;
    readonly Quaternion[] turns;
    readonly float[] scales;

    internal PoseBuffer Local { get; }

    public ModelFile Model { get; }

    /// <summary>Changes with every change of the pose.</summary>
    public int Version { get; private set; }

    /// <summary>Starts with the rest pose.</summary>
    public Pose(ModelFile model)
    {
        Model = model;
        Local = new PoseBuffer(model.Nodes.Length);
        Local.CopyFrom(model.Rest);
        places = new Vector3[model.Nodes.Length];
        turns = new Quaternion[model.Nodes.Length];
        scales = new float[model.Nodes.Length];
        Unfold();
    }

    /// <summary>The position and rotation of a node in the space of the model.</summary>
    public (Vector3 Position, Quaternion Rotation) this[int node] => (places[node], turns[node]);

    public Matrix4x4 ToModel(int node)
    {
        var matrix = Matrix4x4.CreateFromQuaternion(turns[node]);
        if (scales[node] != 1) matrix = Matrix4x4.CreateScale(scales[node]) * matrix;
        matrix.Translation = places[node];
        return matrix;
    }

    /// <summary>Writes the matrix of each joint of a skin, in the skin's own order.</summary>
    public void WriteSkin(ModelSkin skin, Span<Matrix4x4> into)
    {
        for (int i = 0; i < skin.Joints.Length; i++) into[i] = skin.ToJoint[i] * ToModel(skin.Joints[i]);
    }

    /// <summary>Distributes a rotation among the joints of a chain. Call <see cref="Unfold"/> to apply it.</summary>
    internal void Bend(int[] chain, float degrees) => Bend(chain, new Vector3(0, degrees, 0));

    internal void Bend(int[] chain, Vector3 degrees)
    {
        var share = Turn.By(degrees / chain.Length);
        foreach (int joint in chain)
        {
            var above = Model.Nodes[joint].Parent is >= 0 and var parent ? turns[parent] : Quaternion.Identity;
            Local.Turns[joint] = Quaternion.Inverse(above) * share * above * Local.Turns[joint];
        }
    }

    /// <summary>Calculates the positions in the space of the model from those relative to the parents.</summary>
    internal void Unfold()
    {
        Version++;
        var nodes = Model.Nodes;
        for (int i = 0; i < nodes.Length; i++)
        {
            int parent = nodes[i].Parent;
            if (parent < 0)
            {
                (places[i], turns[i], scales[i]) = (Local.Moves[i], Local.Turns[i], nodes[i].Scale);
                continue;
            }
            places[i] = places[parent] + Vector3.Transform(Local.Moves[i] * scales[parent], turns[parent]);
            turns[i] = turns[parent] * Local.Turns[i];
            scales[i] = scales[parent] * nodes[i].Scale;
        }
    }
}
