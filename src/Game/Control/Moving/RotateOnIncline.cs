namespace PexloGames;

/// <summary>Tilts its object to the slope under it, a few degrees at a time.</summary>
public sealed class RotateOnIncline : Component
{
    /// <summary>In degrees.</summary>
    const float settled = 0.1f;

    /// <summary>In degrees.</summary>
    public float inclineRotationPerUpdate = 5;
    public float delayBetweenUpdates = 0.2f;

    /// <summary>Align once and stop.</summary>
    public bool runOnce;

    /// <summary>Without it, the component switches itself off again. A ridden dinosaur is tilted by the pawn.</summary>
    public bool allowEnable = true;

    /// <summary>Where it already stood as the slope wants it.</summary>
    Vector3 previousPosition;
    Quaternion previousRotation;
    Routine? alignment;

    public bool hasRunOnce { get; private set; }

    protected override void OnEnabled()
    {
        if (!allowEnable) Enabled = false;
        else
        {
            (previousPosition, previousRotation) = (new(float.PositiveInfinity), Object.Rotation); // its rider may have left it on a slope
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
            if (Turn.Between(before, Object.Rotation) < settled) previousPosition = Object.Position;
            hasRunOnce = true;
            if (runOnce) yield break;
            yield return Wait.Seconds(delayBetweenUpdates);
        }
    }
}
