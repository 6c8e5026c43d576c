using System.Numerics;

namespace Engine;

/// <summary>Moves somebody who stands upright: slides along walls, climbs steps and slopes, stays above the ground.</summary>
[Unfinished("goes through everything")]
public sealed class CharacterController : Collider
{
    public Vector3 centre = new(0, 1, 0);
    public float radius = 0.5f;
    public float height = 2;

    /// <summary>The steepest ground that can be climbed, in degrees.</summary>
    public float slopeLimit = 45;
    public float stepHeight = 0.4f;

    /// <summary>It touched ground in its last move.</summary>
    public bool IsGrounded { get; private set; }

    /// <summary>How fast the last move really was.</summary>
    public Vector3 Velocity { get; private set; }

    public override Bounds Bounds => Bounds.Around(centre, new(radius * 2, height, radius * 2)).Through(Object.ToWorld);

    /// <summary>Goes there as far as nothing is in the way. Gravity is the caller's business.</summary>
    public void Move(Vector3 way) => Object.Position += way;

    /// <summary>Walks at a speed in units per second, and falls.</summary>
    public void SimpleMove(Vector3 velocity) => Move(velocity * Time.Delta);
}
