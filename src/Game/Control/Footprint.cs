namespace PexloGames;

/// <summary>The ground that a dinosaur covers: a spine from hips to head, and a radius around it.</summary>
/// <param name="Spine">From the middle to the middle of its round front.</param>
/// <param name="Snout">How far it reaches ahead of where the dinosaur stands.</param>
readonly record struct Footprint(Vector3 Middle, Vector3 Spine, float Radius, float Snout)
{
    /// <summary>Who has no long body is round, and as wide as he is for those who act on him.</summary>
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

    /// <summary>Seen from above. Inside it is below 0.</summary>
    public float DistanceTo(Vector3 point) => ((point - OnSpine(point)) with { Y = 0 }).Length() - Radius;

    /// <summary>The same in space: who flies over it is far away.</summary>
    public float ReachFrom(Vector3 point) => (point - OnSpine(point)).Length() - Radius;

    /// <summary>From skin to skin, below 0 where they overlap; and which way leads away from the other.</summary>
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

    Vector3 OnSpine(Vector3 near) =>
        Spine == Vector3.Zero ? Middle : Middle + Spine * Math.Clamp(Vector3.Dot(near - Middle, Spine) / Spine.LengthSquared(), -1, 1);
}
