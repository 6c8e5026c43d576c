namespace PexloGames;

/// <summary>Fades a member of a herd in and out, when it is new and at the edge of the range in which the herd exists.</summary>
public sealed class HerdHaze : Component
{
    const float secondsToClear = 1.5f;

    /// <summary>
    /// Distances from the edge of the range at which a member begins to fade and has disappeared. A long mount leaves the range before
    /// its rider.
    /// </summary>
    const float fadeFromEdge = 11, goneFromEdge = 6;

    SphereCollider range = null!;
    Dino dino = null!;
    float haze;

    public void Begin(SphereCollider herdsRange)
    {
        (range, dino) = (herdsRange, Object.Get<Dino>()!);
        Show(1);
    }

    protected override void Tick() => Show(MathF.Max(dino.IsCaptured ? 0 : At(range), haze - Time.Delta / secondsToClear));

    /// <summary>How much the members of a herd are faded at the player's distance, from 0 to 1.</summary>
    public static float At(SphereCollider range) =>
        !range.IsAlive || Game.LocalRider is not { } player ? 0
        : Numbers.Share(range.radius - fadeFromEdge, range.radius - goneFromEdge, Vector3.Distance(player.Object.Position, range.Object.Position));

    void Show(float share)
    {
        if (share == haze) return;

        haze = share;
        if (haze > 0) Dither.Set(Object, haze);
        else Dither.End(Object);
    }
}
