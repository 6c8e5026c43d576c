namespace PexloGames;

/// <summary>Tilts its object to the slope under it, a few degrees at a time.</summary>
public sealed class RotateOnIncline : Component
{
    /// <summary>In degrees.</summary>
    public float inclineRotationPerUpdate = 5;
    public float delayBetweenUpdates = 0.2f;

    /// <summary>Align once and stop.</summary>
    public bool runOnce;

    /// <summary>Without it, the component switches itself off again. A ridden dinosaur is tilted by the pawn.</summary>
    public bool allowEnable = true;

    Vector3 previousPosition;
    Quaternion previousRotation;
    Routine? alignment;

    public bool hasRunOnce { get; private set; }

    protected override void OnStarted() => previousPosition = Object.Position;

    protected override void OnEnabled()
    {
        if (!allowEnable) Enabled = false;
        else
        {
            Stop(alignment);
            alignment = Start(Align());
        }
    }

    IEnumerator<Wait> Align()
    {
        while (Enabled)
        {
            TerrainUtility.UpdateInclineRotation(Object, previousPosition, ref previousRotation, inclineRotationPerUpdate, isFlying: false);
            hasRunOnce = true;
            if (runOnce) yield break;
            yield return Wait.Seconds(delayBetweenUpdates);
        }
    }
}
