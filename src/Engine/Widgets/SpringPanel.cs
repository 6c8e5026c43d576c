using System.Numerics;

namespace Engine;

/// <summary>While enabled, pulls its object to a place in its parent; there it lets go.</summary>
[Unfinished("does not pull")]
public sealed class SpringPanel : Component
{
    public Vector3 target;
    public float strength = 8;

    public Handlers Finished { get; } = new();
}

/// <summary>Scrolls the view around it so that one child stands in the middle: the nearest when the player lets go, or a chosen one.</summary>
[Unfinished("does not scroll")]
public sealed class CentreOnChild : Component
{
    public float springStrength = 8;

    /// <summary>A flick of this many units is enough to go on to the next.</summary>
    public float nextPageThreshold;

    public SceneObject? Centred { get; private set; }

    public void CentreOn(SceneObject child) => Centred = child;

    /// <summary>The nearest one.</summary>
    public void Recentre() { }
}
