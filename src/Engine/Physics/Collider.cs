using System.Numerics;

namespace Engine;

/// <summary>A solid shape, or a trigger that reports what enters it.</summary>
public abstract class Collider : Component
{
    public bool isTrigger;

    bool isOutdated, hasMoved;
    SceneObject? carrier;
    Vector3 leftAt;
    (Vector4, Vector3, bool) lastMeasure;

    /// <summary>The box around it at its current position.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>True if it consists of one shape without dents.</summary>
    internal abstract bool IsConvex { get; }

    /// <summary>Counts how often it was enabled, so that a contact from before is recognised as another one.</summary>
    internal int Visit { get; private set; }

    /// <summary>True if it has moved or is carried by something. Only such colliders can start a contact.</summary>
    internal bool IsMobile => hasMoved || IsCarried;

    internal bool IsCarried => carrier.Alive() is not null;

    /// <summary>The object that moves it: one with a body, a character controller or an agent. Otherwise its own object.</summary>
    internal SceneObject Owner => carrier.Alive() ?? Object;

    /// <summary>All values that define its size.</summary>
    private protected abstract (Vector4, Vector3) Measure { get; }

    private protected Vector3 Scale
    {
        get
        {
            var m = Object.ToWorld;
            return new(new Vector3(m.M11, m.M12, m.M13).Length(), new Vector3(m.M21, m.M22, m.M23).Length(), new Vector3(m.M31, m.M32, m.M33).Length());
        }
    }

    /// <summary>Like <see cref="Physics.Ray"/>, for this collider alone.</summary>
    public bool Ray(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity)
    {
        hit = default;
        direction = direction.Normalised();
        if (!IsActive || !IsAlive || direction == Vector3.Zero || !Meets(origin, direction, length, out float distance, out var normal)) return false;

        hit = new(this, origin + direction * distance, normal, distance);
        return true;
    }

    /// <summary>Adds the shapes that overlap a box, relative to a point.</summary>
    internal abstract void AddPieces(List<Piece> to, in Bounds near, Vector3 seenFrom);

    /// <summary>Adds the shapes that walkers have to avoid or can stand on.</summary>
    internal abstract void AddSolids(List<NavSolid> to);

    /// <summary>Finds the point where a ray hits it.</summary>
    internal abstract bool Meets(Vector3 from, Vector3 direction, float length, out float distance, out Vector3 normal);

    /// <summary>A quick test. True means that they certainly overlap; false says nothing.</summary>
    internal virtual bool SurelyTouches(in Piece other, Vector3 seenFrom) => false;

    /// <summary>Stores its current position.</summary>
    internal virtual void Settle()
    {
        isOutdated = false;
        _ = Object.ToWorld; // after this the object reports its next movement
        carrier = CarrierOf(Object);
    }

    internal void LookForNewShape()
    {
        var (size, centre) = Measure;
        if (lastMeasure == (size, centre, isTrigger)) return;

        lastMeasure = (size, centre, isTrigger);
        Outdate();
    }

    void NoteMove()
    {
        hasMoved = true;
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
        HearWhileOn(Object.Moved, NoteMove);
        ColliderTree.Now.Add(this);
    }

    protected internal override void OnDisabled()
    {
        leftAt = Object.Position;
        ColliderTree.Now.Remove(this);
    }
}
