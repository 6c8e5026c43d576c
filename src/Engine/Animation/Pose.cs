using System.Numerics;

namespace Engine;

/// <summary>Where the nodes of a model stand, in arrays.</summary>
public sealed class Pose
{
    readonly Vector3[] places;
    readonly Quaternion[] turns;
    readonly float[] scales;

    internal PoseBuffer Local { get; }

    public ModelFile Model { get; }

    /// <summary>Another number after each change.</summary>
    public int Version { get; private set; }

    /// <summary>At rest.</summary>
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

    /// <summary>Where a node stands, seen from the model's own origin.</summary>
    public (Vector3 Position, Quaternion Rotation) this[int node] => (places[node], turns[node]);

    public Matrix4x4 ToModel(int node)
    {
        var matrix = Matrix4x4.CreateFromQuaternion(turns[node]);
        if (scales[node] != 1) matrix = Matrix4x4.CreateScale(scales[node]) * matrix;
        matrix.Translation = places[node];
        return matrix;
    }

    /// <summary>What moves each joint's part of the skin, in the order of the skin's joints.</summary>
    public void WriteSkin(ModelSkin skin, Span<Matrix4x4> into)
    {
        for (int i = 0; i < skin.Joints.Length; i++) into[i] = skin.ToJoint[i] * ToModel(skin.Joints[i]);
    }

    /// <summary>Shares a turn to the right among a chain of joints. It shows when the pose is unfolded.</summary>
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

    /// <summary>Works out the places in the model from those beside the parents.</summary>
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
