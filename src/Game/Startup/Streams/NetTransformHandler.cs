namespace PexloGames;

/// <summary>Moves a copy to the last received position of its original, at the original's speed.</summary>
[ContentRecord]
public sealed partial class NetTransformHandler
{
    /// <summary>Seconds in which a copy reaches its original at the latest, even if the original moves slowly. It catches up after a delay this way.</summary>
    const float secondsToCatchUp = 0.35f;

    public float rotationLerpSpeed = 5;

    /// <summary>A copy that is further away than this jumps to its original.</summary>
    public float teleportDistance = 8;

    Vector3 position;
    Vector3? positionBefore;
    Quaternion rotation = Quaternion.Identity;

    public double lastSerializeTime { get; private set; }

    public void AddPosition(Vector3 readPosition) => (positionBefore, position) = (position, readPosition);
    public void AddRotation(Quaternion rotation) => this.rotation = rotation;
    public void SetSerializedTime(double last) => lastSerializeTime = last;

    /// <summary>Where a copy goes at once: nowhere, unless its original is far away.</summary>
    public Vector3 Leap(Vector3 currentPosition) =>
        Vector3.DistanceSquared(position, currentPosition) > teleportDistance * teleportDistance ? position : currentPosition;

    public Vector3 UpdatePosition(Vector3 currentPosition)
    {
        currentPosition = Leap(currentPosition);
        if (positionBefore is not { } before) return currentPosition;

        var way = position - currentPosition;
        float step = MathF.Max(Vector3.Distance(position, before) * Net.SerialisationsPerSecond, way.Length() / secondsToCatchUp) * Time.Delta;
        return way.Length() <= step ? position : currentPosition + way.Normalised() * step;
    }

    public Quaternion GetRotation(Quaternion currentRotation) => Quaternion.Lerp(currentRotation, rotation, Math.Min(1, rotationLerpSpeed * Time.Delta));
}
