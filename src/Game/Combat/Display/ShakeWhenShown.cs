namespace PexloGames;

/// <summary>Shakes the camera when its object appears. The shake is stronger near the player.</summary>
public sealed class ShakeWhenShown : Component
{
    public ImpulseSource source = null!;

    /// <summary>The distance up to which the camera shakes.</summary>
    public float reach = 25;

    bool hasAppeared;

    protected override void OnEnabled() => hasAppeared = true;

    // Waits for the end of the frame, because effects are placed after they have appeared.
    protected override void LateTick()
    {
        if (!hasAppeared) return;

        hasAppeared = false;
        if (Game.LocalRider is { } player && 1 - Vector3.Distance(player.Object.Position, Object.Position) / reach is > 0 and var share)
            source.Generate(share * Vector3.UnitY);
    }
}
