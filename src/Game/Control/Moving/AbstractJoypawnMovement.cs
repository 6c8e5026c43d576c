namespace PexloGames;

/// <summary>A mode of movement: calculates a velocity from the player's input.</summary>
public abstract class AbstractJoypawnMovement
{
    /// <summary>The wanted velocity in this frame, in units per second.</summary>
    public abstract Vector3 GetVelocity();

    /// <summary>Called when this mode begins.</summary>
    public virtual void OnStart() { }

    /// <summary>Called when another mode replaces it.</summary>
    public virtual void OnEnd() { }
}
