namespace PexloGames;

/// <summary>Sends the position and rotation below the object's parent. Copies move there smoothly, and jump if they are far away.</summary>
public sealed class CompressedTransformView : Component, IObserved
{
    [Flags] enum DirtyBits { None, Position = 1, Rotation = 2 }

    const double smallestMoveSquared = 0.01;
    const int mostBytes = 10;

    /// <summary>The cosine of half of 0.1 degrees: two rotations that differ by less count as equal.</summary>
    static readonly double sameRotation = Math.Cos(0.05 * Math.PI / 180);

    public NetTransformHandler transformControl = new();

    /// <summary>Set to send everything with the next message, because somebody new is listening.</summary>
    public bool initialState;

    readonly List<bool> bits = [];
    readonly byte[] buffer = new byte[mostBytes];
    NetView view = null!;
    bool firstTime = true, isMine;
    Vector3 lastSentPosition;
    Quaternion lastSentRotation = Quaternion.Zero;

    public float TeleportDistance
    {
        get => transformControl.teleportDistance;
        set => transformControl.teleportDistance = value;
    }

    public ReadOnlySpan<byte> WriteState()
    {
        isMine = true;
        firstTime = false;
        bool writesAll = !view.SentData || initialState;
        var (position, rotation) = (Object.LocalPosition, Object.LocalRotation);
        bool hasMoved = writesAll || Vector3.DistanceSquared(position, lastSentPosition) >= smallestMoveSquared;
        bool hasTurned = writesAll || !IsSame(rotation, lastSentRotation);
        initialState = false;

        bits.Clear();
        bits.Add(hasMoved);
        bits.Add(hasTurned);
        if (hasMoved) bits.Append(lastSentPosition = position);
        if (hasTurned) bits.Append(lastSentRotation = rotation);
        return bits.Pack(buffer);
    }

    public void ReadState(ReadOnlySpan<byte> state, double sentAt)
    {
        bits.Unpack(state);
        if (bits.Count < 2) return;

        int positionAt = 2, rotationAt = positionAt + (bits[0] ? CompressionExtentions.VectorBits : 0);
        if (!bits.EndsAt(rotationAt + (bits[1] ? CompressionExtentions.QuaternionBits : 0))) return;

        isMine = firstTime = false;
        if (bits[0])
        {
            transformControl.AddPosition(bits.ReadVector3(positionAt));
            Object.LocalPosition = transformControl.Leap(Object.LocalPosition); // after a delay, what he does there comes in the same frame
        }
        if (bits[1]) transformControl.AddRotation(bits.ReadQuaternion(rotationAt));
        transformControl.SetSerializedTime(sentAt);
    }

    static bool IsSame(Quaternion a, Quaternion b) => Math.Abs((double)a.X * b.X + (double)a.Y * b.Y + (double)a.Z * b.Z + (double)a.W * b.W) > sameRotation;

    protected override void OnCreated() => view = Object.Get<NetView>()!;

    protected override void Tick()
    {
        if (isMine || firstTime) return;

        Object.LocalPosition = transformControl.UpdatePosition(Object.LocalPosition);
        Object.LocalRotation = transformControl.GetRotation(Object.LocalRotation);
    }
}
