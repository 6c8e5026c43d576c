namespace PexloGames;

/// <summary>
/// Lets a member of a herd come out of the haze and go back into it, instead of being there or gone from one moment to the next:
/// when it is new, and while the player is at the edge of the range within which the herd exists.
/// </summary>
public sealed class HerdHaze : Component
{
    const float secondsToClear = 1.5f;

    /// <summary>How far inside the range it begins to fade, and where it is gone: a long mount leaves the range before its rider.</summary>
    const float fadesFrom = 11, goneAt = 6;

    SphereCollider range = null!;
    Dino dino = null!;
    float haze;

    public void Begin(SphereCollider herdsRange)
    {
        (range, dino) = (herdsRange, Object.Get<Dino>()!);
        Show(1);
    }

    protected override void Tick() => Show(MathF.Max(dino.IsCaptured ? 0 : At(range), haze - Time.Delta / secondsToClear));

    /// <summary>How much of it lies over a herd, as far away as the player is.</summary>
    public static float At(SphereCollider range) =>
        !range.IsAlive || Game.LocalRider is not { } player ? 0
        : Numbers.Share(range.radius - fadesFrom, range.radius - goneAt, Vector3.Distance(player.Object.Position, range.Object.Position));

    void Show(float share)
    {
        if (share == haze) return;

        haze = share;
        if (haze > 0) Dither.Set(Object, haze);
        else Dither.End(Object);
    }
}
