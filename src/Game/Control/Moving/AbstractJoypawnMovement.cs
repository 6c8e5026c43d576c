namespace PexloGames;

/// <summary>A way to turn the player's input into a velocity.</summary>
public abstract class AbstractJoypawnMovement
{
    /// <summary>What is wanted in this frame, in units per second.</summary>
    public abstract Vector3 GetVelocity();

    /// <summary>This way of moving begins.</summary>
    public virtual void OnStart() { }

    /// <summary>Another one takes over.</summary>
    public virtual void OnEnd() { }
}
