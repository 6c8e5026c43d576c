namespace PexloGames;

/// <summary>Tilts its object to the slope under it, a few degrees at a time.</summary>
[Unfinished("everybody stands upright")]
public sealed class RotateOnIncline : Component
{
    public float inclineRotationPerUpdate = 5, delayBetweenUpdates = 0.2f;

    /// <summary>Align once and stop.</summary>
    public bool runOnce;

    /// <summary>Switching the component on has no effect without it.</summary>
    public bool allowEnable = true;
}
