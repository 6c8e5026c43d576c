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

    /// <summary>Where it last leaned as the ground does. It rests until it goes on from there or is turned.</summary>
    Vector3 settledAt;
    Quaternion previousRotation;
    Routine? alignment;

    public bool hasRunOnce { get; private set; }

    protected override void OnEnabled()
    {
        if (!allowEnable) Enabled = false;
        else
        {
            Unsettle(); // its rider may have left it on a slope
            Stop(alignment);
            alignment = Start(Align());
        }
    }

    IEnumerator<Wait> Align()
    {
        while (Enabled)
        {
            if (Object.Get<BattleEntity>() is { Dead: true }) Unsettle(); // the fallen lie flat, and get up from there
            else if (!IsSettled) Lean();
            hasRunOnce = true;
            if (runOnce) yield break;
            yield return Wait.Seconds(delayBetweenUpdates);
        }
    }

    void Unsettle() => (settledAt, previousRotation) = (new(float.PositiveInfinity), Object.Rotation);

    bool IsSettled => Vector3.Distance(settledAt, Object.Position) < TerrainUtility.MIN_MOVE_DISTANCE_FOR_UPDATE
        && Turn.Between(previousRotation, Object.Rotation) < settledDegrees;

    void Lean()
    {
        var (before, nowhere) = (Object.Rotation, new Vector3(float.PositiveInfinity));
        TerrainUtility.UpdateInclineRotation(Object, nowhere, ref previousRotation, inclineRotationPerUpdate, isFlying: false);
        settledAt = Turn.Between(before, Object.Rotation) < settledDegrees ? Object.Position : nowhere;
    }
}
