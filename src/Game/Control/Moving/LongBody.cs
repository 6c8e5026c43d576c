namespace PexloGames;

/// <summary>
/// Keeps the body of a mount out of walls, fences and trunks. The navigation mesh only limits its middle, while head, flanks and tail
/// reach further.
/// </summary>
static class LongBody
{
    const float aboveGround = 0.6f, steepestGround = 0.6f, legs = 0.8f, thickness = 0.7f, secondsAhead = 0.1f, headOnCosine = -0.9f, wayOutSpeed = 3;

    /// <summary>Bridges are left out, because their planks and rails would stop the body.</summary>
    static readonly LayerMask solid = LayerMask.Of("Default", "Terrain", "Obstacle", "Tree");

    /// <summary>Returns the velocity along the obstacles that the body touches, and the way out for parts that are inside one.</summary>
    public static (Vector3 Velocity, Vector3 WayOut) KeepOut(SceneObject root, CapsuleCollider body, Vector3 velocity)
    {
        float radius = body.radius * thickness;
        var middle = body.Object.Position + body.Object.Up * (radius + aboveGround);
        var ahead = body.Object.Forward * (body.height / 2 - radius);
        if (Vector3.Dot(velocity, root.Forward) < 0) ahead = -ahead;

        var wayOut = Vector3.Zero;
        Feel(middle + ahead, radius);
        Feel(middle, radius);
        if (radius > legs) Feel(body.Object.Position + body.Object.Up * (legs + aboveGround), legs); // the belly of a tall one is over the fence
        return (velocity, wayOut * wayOutSpeed * Time.Delta);

        void Feel(Vector3 at, float radius)
        {
            var free = Physics.WayOut(at, radius, solid, TriggerRule.Ignore);
            if (free.Y <= steepestGround * free.Length() && free != Vector3.Zero)
            {
                free.Y = 0;
                Stop(free.Normalised());
                if (free.LengthSquared() > wayOut.LengthSquared()) wayOut = free;
            }
            if (IsBlocked(at, radius, velocity * secondsAhead, out var away)) Stop(PastThinThings(at, radius, away));
        }

        bool IsBlocked(Vector3 at, float radius, Vector3 way, out Vector3 away)
        {
            bool isWall = Physics.Sweep(at, radius, way, out var hit, solid, TriggerRule.Ignore) && hit.Normal.Y <= steepestGround && !IsBank(hit);
            away = (hit.Normal with { Y = 0 }).Normalised();
            return isWall;
        }

        // A thin pole in front of the snout must not stop the animal.
        Vector3 PastThinThings(Vector3 at, float radius, Vector3 away)
        {
            if (Vector3.Dot(away, velocity.Normalised()) > headOnCosine) return away;

            var aside = Vector3.Cross(Vector3.UnitY, away);
            if (Vector3.Dot(aside, velocity) < 0) aside = -aside;
            if (!IsBlocked(at + aside * radius, radius, -away * radius, out _)) return (away + aside).Normalised();
            return IsBlocked(at - aside * radius, radius, -away * radius, out _) ? away : (away - aside).Normalised();
        }

        void Stop(Vector3 away) => velocity -= away * MathF.Min(0, Vector3.Dot(velocity, away));
    }

    /// <summary>True if an obstacle turns or stops the body on that way.</summary>
    public static bool HoldsOff(SceneObject root, CapsuleCollider body, Vector3 way)
    {
        var (free, wayOut) = KeepOut(root, body, way);
        return free != way || wayOut != Vector3.Zero;
    }

    /// <summary>True if somebody who stands there reaches into an obstacle, with any part between snout and rump.</summary>
    public static bool Touches(in Footprint body)
    {
        float radius = body.Radius * thickness;
        int parts = (int)MathF.Ceiling(body.Spine.Length() / radius);
        for (int part = -parts; part <= parts; part++)
        {
            var at = LandingPlace.OnGround(body.Middle + (parts == 0 ? default : body.Spine * part / parts)) + Vector3.UnitY * (radius + aboveGround);
            var free = Physics.WayOut(at, radius, solid, TriggerRule.Ignore);
            if (free.Y <= steepestGround * free.Length() && free != Vector3.Zero) return true;
        }
        return false;
    }

    /// <summary>True if no obstacle is in the way of its middle.</summary>
    public static bool IsFree(CapsuleCollider body, Vector3 way)
    {
        float radius = body.radius * thickness;
        var from = body.Object.Position + body.Object.Up * (radius + aboveGround);
        return !Physics.Sweep(from, radius, way, out var hit, solid, TriggerRule.Ignore) || hit.Normal.Y > steepestGround || IsBank(hit);
    }

    /// <summary>True for a rising bank, whose uneven surface would count as a wall for a low head.</summary>
    static bool IsBank(in RayHit hit)
    {
        const float belowTrunks = 0.2f;
        return hit.Terrain.Alive() is { } land
            && hit.Point.Y < land.Object.Position.Y + land.HeightAt(hit.Point) + belowTrunks && land.NormalAt(hit.Point).Y > steepestGround;
    }
}
