using System.Numerics;

namespace Engine;

/// <summary>
/// Moves an upright character. It slides along walls, climbs steps and slopes, follows the ground downhill, and never gets below it.
/// </summary>
public sealed class CharacterController : ConvexCollider
{
    const float skin = 0.02f;      // the distance that it keeps from obstacles
    const float landingReach = 2;  // the distance to the ground up to which it snaps down after it was placed

    static readonly PerGame<Surroundings> surroundings = new(() => new Surroundings());

    public float radius = 0.5f;

    /// <summary>Includes both round ends.</summary>
    public float height = 2;

    /// <summary>The steepest slope that it can climb, in degrees.</summary>
    public float slopeLimit = 45;
    public float stepHeight = 0.4f;

    Vector3 leftAt = new(float.NaN);
    float fallSpeed;

    public CharacterController() => centre = new(0, 1, 0);

    /// <summary>True if it touched the ground in its last move.</summary>
    public bool IsGrounded { get; private set; }

    /// <summary>The actual speed of the last move.</summary>
    public Vector3 Velocity { get; private set; }

    private protected override (Vector4, Vector3) Measure => (new(radius, height, 0, 0), centre);

    internal override Piece SeenFrom(Vector3 point)
    {
        var scale = Scale;
        float thick = radius * MathF.Max(scale.X, scale.Z);
        return Piece.RoundedBox(Middle(point), new(0, MathF.Max(0, height * scale.Y / 2 - thick), 0), Quaternion.Identity, thick);
    }

    /// <summary>
    /// Moves as far as there is no obstacle. The caller has to apply gravity. A character on the ground, or one that was just placed
    /// somewhere, stays on the ground without it.
    /// </summary>
    public void Move(Vector3 way)
    {
        if (!IsActive || !IsAlive) return;

        var before = Object.Position;
        bool wasPlaced = before != leftAt;
        bool stood = IsGrounded || wasPlaced;
        RiseAboveGround();

        float reach = way.Y > 0 || !stood ? 0 : wasPlaced ? landingReach : stepHeight;
        var around = surroundings.Value;
        var from = Object.PointToWorld(centre);
        var shape = SeenFrom(from);
        around.Look(Object, shape.Bounds.Grown(way.Length() + stepHeight + reach).Moved(from), from);

        var begin = wasPlaced ? around.WayOutFor(shape.Grown(skin)) : Vector3.Zero;
        var end = Walk(around, shape, begin, way, stood ? stepHeight : 0, reach, out bool climbsTooSteep);
        if (climbsTooSteep) end = Walk(around, shape, begin, way, 0, reach, out _);

        Object.Position += end;
        RiseAboveGround();
        leftAt = Object.Position;
        Velocity = Time.Delta == 0 ? Vector3.Zero : (leftAt - before) / Time.Delta;
    }

    /// <summary>Moves at a speed in units per second and applies gravity.</summary>
    public void SimpleMove(Vector3 velocity)
    {
        fallSpeed = IsGrounded ? 0 : fallSpeed + Physics.Gravity.Y * Time.Delta;
        Move((velocity with { Y = fallSpeed }) * Time.Delta);
    }

    /// <summary>Moves over small steps: first up, then forward, and down again.</summary>
    Vector3 Walk(Surroundings around, in Piece shape, Vector3 at, Vector3 way, float step, float reach, out bool climbsTooSteep)
    {
        var level = way with { Y = 0 };
        if (level == Vector3.Zero) step = 0;
        float start = at.Y, rise = MathF.Max(0, way.Y), fall = MathF.Max(0, -way.Y);
        at = Go(around, shape, at, new(0, rise + step, 0), out _);
        float drop = MathF.Max(0, at.Y - start - rise) + fall;
        at = Slide(around, shape, at, level);

        climbsTooSteep = IsGrounded = false;
        var unhindered = at with { Y = at.Y - drop };
        if (drop + reach == 0) return at;
        at = Go(around, shape, at, new(0, -drop - reach, 0), out var ground);
        if (ground is not { } hit) return unhindered;

        IsGrounded = CanStandOn(around, hit, at);
        if (IsGrounded) return at;
        if (at.Y <= unhindered.Y) return unhindered;
        climbsTooSteep = step > 0 && at.Y > start + skin;
        return fall > 0 ? Slide(around, shape, at, new(0, unhindered.Y - at.Y, 0)) : at;
    }

    /// <summary>True if it can stand there. The round foot may touch the edge of something flat.</summary>
    bool CanStandOn(Surroundings around, in Surroundings.Hit hit, Vector3 at)
    {
        float flattest = MathF.Cos(slopeLimit * (MathF.PI / 180)) - 0.001f;
        if (hit.Normal.Y >= flattest) return true;

        var outward = ((hit.Point - at) with { Y = 0 }).Normalised();
        return around.SurfaceBelow(hit.Point + outward * skin + Vector3.UnitY * skin, 3 * skin).Y >= flattest;
    }

    Vector3 Slide(Surroundings around, in Piece shape, Vector3 at, Vector3 way)
    {
        const int mostTurns = 4;
        var left = way;
        for (int i = 0; i < mostTurns && left.LengthSquared() > 1e-8f; i++)
        {
            var stoppedAt = Go(around, shape, at, left, out var wall);
            left -= stoppedAt - at;
            at = stoppedAt;
            if (wall is not { } hit) break;

            // Steep surfaces are walls, which only push sideways.
            var normal = hit.Normal;
            if (way.Y == 0 && normal.Y < MathF.Cos(slopeLimit * (MathF.PI / 180))) normal = (normal with { Y = 0 }).Normalised();
            left -= normal * MathF.Min(0, Vector3.Dot(left, normal));
            if (Vector3.Dot(left, way) <= 0) break;
        }
        return at;
    }

    /// <summary>Moves straight ahead up to the first obstacle.</summary>
    Vector3 Go(Surroundings around, in Piece shape, Vector3 at, Vector3 way, out Surroundings.Hit? stoppedBy)
    {
        stoppedBy = null;
        float length = way.Length();
        if (length == 0) return at;

        var direction = way / length;
        if (!around.Stops(shape.Moved(at), way + direction * skin, out var hit)) return at + way;

        float gap = skin / MathF.Max(0.1f, -Vector3.Dot(direction, hit.Normal));
        float free = hit.Share * (length + skin) - gap;
        if (free >= length) return at + way;

        stoppedBy = hit;
        Tell(hit.Collider);
        return at + direction * MathF.Max(-skin, free);
    }

    void Tell(Collider other)
    {
        var listeners = Object.Components;
        for (int i = 0; i < listeners.Count; i++)
        {
            try
            {
                listeners[i].OnControllerHit(other);
            }
            catch (Exception e)
            {
                Log.Failure(e, listeners[i]);
            }
        }
    }

    void RiseAboveGround()
    {
        float foot = Bounds.Min.Y;
        if (Terrain.GroundUnder(Object.PointToWorld(centre), out float ground) && foot < ground + skin / 2)
            Object.Position += new Vector3(0, ground + skin - foot, 0);
    }
}
