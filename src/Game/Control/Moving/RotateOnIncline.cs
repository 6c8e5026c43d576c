namespace PexloGames;

/// <summary>Tilts its object to the slope below it, by a few degrees at a time.</summary>
public sealed class RotateOnIncline : Component
{
    /// <summary>Degrees.</summary>
    const float settledDegrees = 0.1f;

    /// <summary>Degrees.</summary>
    public float inclineRotationPerUpdate = 5;
    public float delayBetweenUpdates = 0.2f;

    /// <summary>True if it aligns once and then stops.</summary>
    public bool runOnce;

    /// <summary>If false, the component disables itself. A mount is tilted by the pawn instead.</summary>
    public bool allowEnable = true;

    /// <summary>The last position and rotation at which the object was aligned.</summary>
    Vector3 previousPosition;
    Quaternion previousRotation;
    Routine? alignment;

    public bool hasRunOnce { get; private set; }

    protected override void OnEnabled()
    {
        if (!allowEnable) Enabled = false;
        else
        {
            // Its rider may have left it on a slope, so it is aligned again.
            (previousPosition, previousRotation) = (new(float.PositiveInfinity), Object.Rotation);
            Stop(alignment);
            alignment = Start(Align());
        }
    }

    IEnumerator<Wait> Align()
    {
        while (Enabled)
        {
            var before = Object.Rotation;
            TerrainUtility.UpdateInclineRotation(Object, previousPosition, ref previousRotation, inclineRotationPerUpdate, isFlying: false);
            if (Turn.Between(before, Object.Rotation) < settledDegrees) previousPosition = Object.Position;
            hasRunOnce = true;
            if (runOnce) yield break;
            yield return Wait.Seconds(delayBetweenUpdates);
        }
    }
}
