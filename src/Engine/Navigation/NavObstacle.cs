using System.Numerics;

namespace Engine;

/// <summary>Something in the way. Agents push past it, or, if it carves, plan their ways around it.</summary>
public sealed class NavObstacle : Component
{
    const float noticed = 0.2f; // who moves less is not worth new ways

    public bool isCarving;

    /// <summary>Agents go round it, but do not step aside when it comes to them.</summary>
    public bool isSlight;
    public Vector3 centre;

    /// <summary>Without a size it is as large as the collider beside it.</summary>
    public Vector3 size;

    /// <summary>What the ways go around at present.</summary>
    internal NavCarving? Carved { get; private set; }

    internal Bounds Bounds => size == default && Object.Get<Collider>() is { } collider
        ? collider.Bounds
        : Bounds.Around(centre, size == default ? Vector3.One : size).Through(Object.ToWorld);

    /// <summary>Seen from above: from its middle to the middle of its round front, and how far it reaches around that.</summary>
    internal (Vector2 Spine, float Radius) Outline
    {
        get
        {
            if (size != default || Object.Get<CapsuleCollider>() is not { isLying: true } body) return (default, MathF.Max(Bounds.Size.X, Bounds.Size.Z) / 2);

            var spine = (Object.Forward with { Y = 0 }).Normalised() * MathF.Max(0, body.height / 2 - body.radius);
            return (new(spine.X, spine.Z), body.radius);
        }
    }

    /// <summary>Looks where it is now.</summary>
    internal bool HasChanged()
    {
        var now = isCarving ? Shape() : (NavCarving?)null;
        if (now is { } here && Carved is { } there ? here.IsNear(there, noticed) : now is null && Carved is null) return false;
        Carved = now;
        return true;
    }

    NavCarving Shape()
    {
        if (size == default)
        {
            var bounds = Bounds;
            return new(bounds.Centre, bounds.Size / 2, 0);
        }
        var (place, forward) = (Object.ToWorld, Object.Forward);
        var scale = new Vector3(new Vector3(place.M11, place.M12, place.M13).Length(), new Vector3(place.M21, place.M22, place.M23).Length(),
            new Vector3(place.M31, place.M32, place.M33).Length());
        return new(Object.PointToWorld(centre), size * scale / 2, MathF.Atan2(forward.X, forward.Z));
    }

    protected internal override void OnEnabled()
    {
        Carved = null;
        NavWorld.Now.Obstacles.Add(this);
    }

    protected internal override void OnDisabled() => NavWorld.Now.Forget(this);
}
