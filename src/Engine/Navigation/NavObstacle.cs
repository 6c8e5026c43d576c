using System.Numerics;

namespace Engine;

/// <summary>An obstacle. Agents avoid it when they meet it, or if it carves, they plan their paths around it.</summary>
public sealed class NavObstacle : Component
{
    const float leastMove = 0.2f; // smaller movements do not change the map

    public bool isCarving;

    /// <summary>True for small obstacles, which agents avoid without leaving their path.</summary>
    public bool isSlight;
    public Vector3 centre;

    /// <summary>0 uses the size of the collider beside it.</summary>
    public Vector3 size;

    /// <summary>The area that is currently removed from the map.</summary>
    internal NavCarving? Carved { get; private set; }

    internal Bounds Bounds => size == default && Object.Get<Collider>() is { } collider
        ? collider.Bounds
        : Bounds.Around(centre, size == default ? Vector3.One : size).Through(Object.ToWorld);

    /// <summary>The shape from above: a line from the centre to the middle of the round front, and the radius around it.</summary>
    internal (Vector2 Spine, float Radius) Outline
    {
        get
        {
            if (size != default || Object.Get<CapsuleCollider>() is not { isLying: true } body) return (default, MathF.Max(Bounds.Size.X, Bounds.Size.Z) / 2);

            var spine = (Object.Forward with { Y = 0 }).Normalised() * MathF.Max(0, body.height / 2 - body.radius);
            return (new(spine.X, spine.Z), body.radius);
        }
    }

    /// <summary>Checks whether it has moved or changed.</summary>
    internal bool HasChanged()
    {
        var now = isCarving ? Shape() : (NavCarving?)null;
        if (now is { } here && Carved is { } there ? here.IsNear(there, leastMove) : now is null && Carved is null) return false;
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
        var place = Object.ToWorld;
        var forward = Object.Forward;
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
