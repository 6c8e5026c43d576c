using System.Numerics;

namespace Engine;

/// <summary>A shape that others run into, or, as a trigger, notice that they have entered.</summary>
public abstract class Collider : Component
{
    public bool isTrigger;

    readonly Action moved;
    bool isOutdated, hasMoved;
    SceneObject? carrier;
    Vector3 leftAt;
    (Vector4, Vector3, bool) lastMeasure;

    protected Collider() => moved = () =>
    {
        hasMoved = true;
        Outdate();
    };

    /// <summary>The box around it, where it stands at this moment.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>All in one piece, without dents.</summary>
    internal abstract bool IsConvex { get; }

    /// <summary>Counts how often it was switched on, so that a contact knows whether it still is the same stay.</summary>
    internal int Visit { get; private set; }

    /// <summary>It was somewhere else before, or something takes it along. Only such things meet others.</summary>
    internal bool IsMobile => hasMoved || IsCarried;

    internal bool IsCarried => carrier.Alive() is not null;

    /// <summary>The object that takes it along: one with a body, a character or an agent. Without such, its own.</summary>
    internal SceneObject Owner => carrier.Alive() ?? Object;

    /// <summary>Whatever its size follows from.</summary>
    private protected abstract (Vector4, Vector3) Measure { get; }

    private protected Vector3 Scale
    {
        get
        {
            var m = Object.ToWorld;
            return new(new Vector3(m.M11, m.M12, m.M13).Length(), new Vector3(m.M21, m.M22, m.M23).Length(), new Vector3(m.M31, m.M32, m.M33).Length());
        }
    }

    /// <summary>As a query for all colliders, but for this one alone.</summary>
    public bool Ray(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity)
    {
        hit = default;
        direction = direction.Normalised();
        if (!IsActive || !IsAlive || direction == Vector3.Zero || !Meets(origin, direction, length, out float distance, out var normal)) return false;

        hit = new(this, origin + direction * distance, normal, distance);
        return true;
    }

    /// <summary>The parts that reach into a box, seen from a point.</summary>
    internal abstract void AddPieces(List<Piece> to, in Bounds near, Vector3 seenFrom);

    /// <summary>What one has to walk around, or could stand on.</summary>
    internal abstract void AddSolids(List<NavSolid> to);

    /// <summary>Where a ray of some length meets it.</summary>
    internal abstract bool Meets(Vector3 from, Vector3 direction, float length, out float distance, out Vector3 normal);

    /// <summary>A quick yes, where one is to be had, to whether something reaches into it.</summary>
    internal virtual bool SurelyTouches(in Piece other, Vector3 seenFrom) => false;

    /// <summary>Takes note of where it is.</summary>
    internal virtual void Settle()
    {
        isOutdated = false;
        _ = Object.ToWorld; // from now on the object tells when it moves again
        carrier = CarrierOf(Object);
    }

    internal void LookForNewShape()
    {
        var (size, centre) = Measure;
        if (lastMeasure == (size, centre, isTrigger)) return;

        lastMeasure = (size, centre, isTrigger);
        Outdate();
    }

    void Outdate()
    {
        if (isOutdated) return;
        isOutdated = true;
        ColliderTree.Now.Outdate(this);
    }

    static SceneObject? CarrierOf(SceneObject? o)
    {
        if (o.Alive() is not { } here) return null;
        return here.Get<RigidBody>() is not null || here.Get<CharacterController>() is not null || here.Get<NavAgent>() is not null
            ? here : CarrierOf(here.Parent);
    }

    protected internal override void OnEnabled()
    {
        hasMoved |= Visit++ > 0 && Object.Position != leftAt;
        var (size, centre) = Measure;
        lastMeasure = (size, centre, isTrigger);
        Object.Moved += moved;
        ColliderTree.Now.Add(this);
    }

    protected internal override void OnDisabled()
    {
        Object.Moved -= moved;
        leftAt = Object.Position;
        ColliderTree.Now.Remove(this);
    }
}
