namespace PexloGames;

/// <summary>The ground area of a body, for keeping distance: a capsule given by a spine and a radius.</summary>
/// <param name="Spine">From the middle to the middle of its round front.</param>
/// <param name="Snout">How far it reaches ahead of where the dinosaur stands.</param>
readonly record struct Footprint(Vector3 Middle, Vector3 Spine, float Radius, float Snout)
{
    /// <summary>A body without a lying capsule collider gets a circle with its radius as a target.</summary>
    public static Footprint Of(SceneObject body)
    {
        if (body.Get<CapsuleCollider>() is not { isLying: true } skin)
        {
            float reach = body.Get<ITargetData>()?.Radius ?? 0;
            return new(body.Position, default, reach, reach);
        }

        float scale = body.LocalScale.Z, rump = skin.height / 2 * scale, radius = skin.radius * scale;
        float snout = MathF.Max(rump, (body.Get<Dino>()?.snout ?? 0) * scale);
        var ahead = (body.Forward with { Y = 0 }).Normalised();
        return new(body.Position + ahead * ((snout - rump) / 2), ahead * MathF.Max(0, (snout + rump) / 2 - radius), radius, snout);
    }

    /// <summary>The tail of who lies near that place, or can't get up. The others swing theirs out of the way, and have none here.</summary>
    public static Footprint? TailNear(Vector3 place, SceneObject body)
    {
        const float longest = 15;
        if (Vector3.Distance(place, body.Position) > longest) return null;

        bool rests = body.Get<InjuredDino>() is { IsTargettable: true } || body.Get<Animator>()?.GetBool(AnimationManager.LYING) == true;
        return rests ? TailOf(body) : null;
    }

    /// <summary>The tail where it is now.</summary>
    public static Footprint? TailOf(SceneObject body)
    {
        const float thickness = 0.2f;
        if (body.Get<EntityRigTracking>() is not { } places) return null;

        Vector3 root = places.Get(Point.TailBase).Position, tip = places.Get(Point.TailTip).Position;
        return new((root + tip) / 2, ((tip - root) / 2) with { Y = 0 }, thickness, 0);
    }

    /// <summary>The same body where it would stand at another place.</summary>
    public Footprint At(Vector3 place, Vector3 ahead)
    {
        float half = Spine.Length();
        return this with { Middle = place + ahead * (Snout - half - Radius), Spine = ahead * half };
    }

    public float Length => 2 * (Spine.Length() + Radius);

    /// <summary>The horizontal distance from the edge; negative inside.</summary>
    public float DistanceTo(Vector3 point) => ((point - OnSpine(point)) with { Y = 0 }).Length() - Radius;

    /// <summary>Like <see cref="DistanceTo"/>, but in three dimensions, so that a point high above counts as far away.</summary>
    public float ReachFrom(Vector3 point) => (point - OnSpine(point)).Length() - Radius;

    /// <summary>True if the body stands in a straight way, or so near to it, where that runs lower than its top.</summary>
    public bool StandsBetween(Vector3 from, Vector3 to, float top, float room)
    {
        const int steps = 10;

        for (int i = 0; i <= steps; i++)
            if (Vector3.Lerp(from, to, i / (float)steps) is var at && at.Y < top && DistanceTo(at) < room) return true;
        return false;
    }

    /// <summary>The distance between the edges of both bodies, negative if they overlap, and the direction away from the other one.</summary>
    public float GapTo(in Footprint other, out Vector3 away)
    {
        const int rounds = 3;
        var (mine, his) = (Middle, other.Middle);
        for (int i = 0; i < rounds; i++)
        {
            his = other.OnSpine(mine);
            mine = OnSpine(his);
        }
        var apart = (mine - his) with { Y = 0 };
        away = (apart.Length() > 0.05f ? apart : (Middle - other.Middle) with { Y = 0 }).Normalised();
        return apart.Length() - Radius - other.Radius;
    }

    /// <summary>The next point on the shorter way round this body: one of its corners, or the goal if nothing lies in between.</summary>
    public Vector3 WayRound(Vector3 from, Vector3 goal, float shoulders, float room)
    {
        var along = Spine == Vector3.Zero ? Vector3.UnitZ : Spine.Normalised();
        var ahead = along * (Spine.Length() + Radius + room);
        var aside = Vector3.Cross(Vector3.UnitY, along) * (Radius + room);
        ReadOnlySpan<Vector3> corners = [Middle + ahead + aside, Middle + ahead - aside, Middle - ahead - aside, Middle - ahead + aside];
        float squeezed = MathF.Min(shoulders, DistanceTo(from) - 0.05f); // he may touch it already
        if (IsFree(from, goal, squeezed)) return goal;

        var (first, least) = (goal, float.PositiveInfinity);
        for (int start = 0; start < corners.Length; start++)
            if (IsFree(from, corners[start], squeezed))
                for (int turn = 1; turn < corners.Length; turn += 2) // both ways round
                {
                    float length = Vector3.Distance(from, corners[start]);
                    int at = start;
                    for (int passed = 1; passed < corners.Length && !IsFree(corners[at], goal, shoulders); passed++)
                    {
                        int next = (at + turn) % corners.Length;
                        length += Vector3.Distance(corners[at], corners[next]);
                        at = next;
                    }
                    length += Vector3.Distance(corners[at], goal);
                    if (length < least) (first, least) = (corners[start], length);
                }
        return first;
    }

    bool IsFree(Vector3 from, Vector3 to, float shoulders) =>
        new Footprint((from + to) / 2, ((to - from) / 2) with { Y = 0 }, shoulders, 0).GapTo(this, out _) >= 0;

    Vector3 OnSpine(Vector3 near) =>
        Spine == Vector3.Zero ? Middle : Middle + Spine * Math.Clamp(Vector3.Dot(near - Middle, Spine) / Spine.LengthSquared(), -1, 1);
}
