using System.Numerics;

namespace Engine;

/// <summary>The positions and rotations of all nodes of a model.</summary>
public sealed class Pose
{
    /// <summary>Whoever was asked for a pose so many frames ago may still be in sight, even if there are few pictures.</summary>
    const int framesInSight = 12;

    readonly Vector3[] places;
    readonly Quaternion[] turns;
    readonly float[] scales;
    readonly PoseBuffer local;

    /// <summary>The positions and rotations before the step in which they were kept.</summary>
    Vector3[] placesBefore = [];
    Quaternion[] turnsBefore = [];
    int keptIn = -1, version;
    long askedIn;

    /// <summary>Who has yet to mix all nodes but the root. Most animals of a herd are too far away for anybody to ask for them.</summary>
    internal PoseMixer? Due { get; set; }

    internal PoseBuffer Local => Settle().local;

    public ModelFile Model { get; }

    /// <summary>Changes with every change of the pose.</summary>
    public int Version => Settle().version;

    /// <summary>Starts with the rest pose.</summary>
    public Pose(ModelFile model)
    {
        Model = model;
        local = new PoseBuffer(model.Nodes.Length);
        local.CopyFrom(model.Rest);
        places = new Vector3[model.Nodes.Length];
        turns = new Quaternion[model.Nodes.Length];
        scales = new float[model.Nodes.Length];
        Unfold();
    }

    /// <summary>The position and rotation of a node in the space of the model.</summary>
    public (Vector3 Position, Quaternion Rotation) this[int node]
    {
        get
        {
            if (node != 0) Settle();
            return (places[node], turns[node]);
        }
    }

    /// <summary>Mixes all nodes, if that is still to be done. Whoever reads more than the root has to call it first.</summary>
    internal Pose Settle()
    {
        if (Due is not { } mixer) return this;

        Due = null;
        mixer.Mix(Model.Nodes.Length);
        return this;
    }

    /// <summary>Writes the matrix of each joint of a skin, in the skin's own order, as the current picture shows it.</summary>
    public void WriteSkin(ModelSkin skin, Span<Matrix4x4> into)
    {
        for (int i = 0; i < skin.Joints.Length; i++) into[i] = skin.ToJoint[i] * ToModel(skin.Joints[i], Shown(skin.Joints[i]));
    }

    /// <summary>Like the indexer, but in a picture between two steps on the way from one to the other.</summary>
    internal (Vector3 Position, Quaternion Rotation) Shown(int node)
    {
        float share = Inbetweens.Share;
        var now = this[node];
        return share == 1 || keptIn != Inbetweens.Step - 1 ? now
            : (Vector3.Lerp(placesBefore[node], now.Position, share), Quaternion.Lerp(turnsBefore[node], now.Rotation, share));
    }

    /// <summary>
    /// Called before the first change in each step, so that pictures between two steps can show the pose on its way, and a sudden change can
    /// begin with it.
    /// </summary>
    internal void Keep()
    {
        if (Due is null) askedIn = Time.Frame;
        else if (askedIn < Time.Frame - framesInSight) return; // who sees it next has not seen it before

        Settle();
        if (!Inbetweens.AreKept || keptIn == Inbetweens.Step) return;

        if (placesBefore.Length == 0)
        {
            placesBefore = new Vector3[places.Length];
            turnsBefore = new Quaternion[turns.Length];
        }
        places.CopyTo(placesBefore, 0);
        turns.CopyTo(turnsBefore, 0);
        keptIn = Inbetweens.Step;
    }

    Matrix4x4 ToModel(int node, (Vector3 Position, Quaternion Rotation) at)
    {
        var matrix = Matrix4x4.CreateFromQuaternion(at.Rotation);
        if (scales[node] != 1) matrix = Matrix4x4.CreateScale(scales[node]) * matrix;
        matrix.Translation = at.Position;
        return matrix;
    }

    /// <summary>Distributes a rotation among the joints of a chain. Call <see cref="Unfold"/> to apply it.</summary>
    internal void Bend(int[] chain, float degrees) => Bend(chain, new Vector3(0, degrees, 0));

    internal void Bend(int[] chain, Vector3 degrees)
    {
        var share = Turn.By(degrees / chain.Length);
        foreach (int joint in chain)
        {
            var above = Model.Nodes[joint].Parent is >= 0 and var parent ? Settle().turns[parent] : Quaternion.Identity;
            Local.Turns[joint] = Quaternion.Inverse(above) * share * above * Local.Turns[joint];
        }
    }

    /// <summary>Calculates the positions in the space of the model from those relative to the parents.</summary>
    internal void Unfold() => Unfold(Model.Nodes.Length);

    /// <summary>The same for the first nodes only.</summary>
    internal void Unfold(int count)
    {
        version++;
        var nodes = Model.Nodes;
        for (int i = 0; i < count; i++)
        {
            int parent = nodes[i].Parent;
            if (parent < 0)
            {
                (places[i], turns[i], scales[i]) = (local.Moves[i], local.Turns[i], nodes[i].Scale);
                continue;
            }
            places[i] = places[parent] + Vector3.Transform(local.Moves[i] * scales[parent], turns[parent]);
            turns[i] = turns[parent] * local.Turns[i];
            scales[i] = scales[parent] * nodes[i].Scale;
        }
    }
}
