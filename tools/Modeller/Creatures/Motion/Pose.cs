namespace Modeller.Creatures;

/// <summary>One pose of a skeleton. Turns and offsets are what model files hold of each joint, seen from its parent.</summary>
sealed class Pose
{
    public Skeleton Skeleton { get; }
    public Quaternion[] Turns { get; }
    public Vector3[] Offsets { get; }
    /// <summary>The joints as they stand in the creature's own space.</summary>
    public Quaternion[] Rotations { get; }
    public Vector3[] Places { get; }

    public Pose(Skeleton skeleton)
    {
        Skeleton = skeleton;
        Turns = new Quaternion[skeleton.Count];
        Rotations = new Quaternion[skeleton.Count];
        Offsets = new Vector3[skeleton.Count];
        Places = new Vector3[skeleton.Count];
        Rest();
        Update();
    }

    public void Rest()
    {
        for (int i = 0; i < Turns.Length; i++) (Turns[i], Offsets[i]) = (Quaternion.Identity, Skeleton.FromParent(i));
    }

    /// <summary>Works out where a joint and all after it stand.</summary>
    public void Update(int from = 0)
    {
        for (int i = from; i < Turns.Length; i++) UpdateOne(i);
    }

    public void UpdateOne(int joint)
    {
        int parent = Skeleton[joint].Parent;
        if (parent < 0) (Rotations[joint], Places[joint]) = (Turns[joint], Offsets[joint]);
        else (Rotations[joint], Places[joint]) = (Rotations[parent] * Turns[joint], Places[parent] + Vector3.Transform(Offsets[joint], Rotations[parent]));
    }

    /// <summary>Turns a joint so that it stands like this in the creature's space.</summary>
    public void Rotate(int joint, Quaternion rotation)
    {
        int parent = Skeleton[joint].Parent;
        Turns[joint] = Quaternion.Normalize(parent < 0 ? rotation : Quaternion.Conjugate(Rotations[parent]) * rotation);
    }

    /// <summary>Where a place of the resting body is now, if only this joint moves it.</summary>
    public Vector3 Move(Vector3 place, int joint) => Places[joint] + Vector3.Transform(place - Skeleton[joint].Place, Rotations[joint]);

    public Vector3 Move(in Vertex corner)
    {
        var weights = corner.Weights;
        var shares = corner.Weights.Shares;
        var moved = Move(corner.Position, weights.A) * shares.X;
        if (shares.Y > 0) moved += Move(corner.Position, weights.B) * shares.Y;
        if (shares.Z > 0) moved += Move(corner.Position, weights.C) * shares.Z;
        if (shares.W > 0) moved += Move(corner.Position, weights.D) * shares.W;
        return moved;
    }
}
