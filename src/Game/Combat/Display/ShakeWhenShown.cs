namespace PexloGames;

/// <summary>Jolts the view each time its object appears near the player: the nearer, the harder.</summary>
public sealed class ShakeWhenShown : Component
{
    public ImpulseSource source = null!;

    /// <summary>From this distance on nobody feels the shake.</summary>
    public float reach = 25;

    bool hasAppeared;

    protected override void OnEnabled() => hasAppeared = true;

    // Effects are put in their place after they have appeared.
    protected override void LateTick()
    {
        if (!hasAppeared) return;

        hasAppeared = false;
        if (Game.LocalRider is { } player && 1 - Vector3.Distance(player.Object.Position, Object.Position) / reach is > 0 and var share) source.Generate(share * Vector3.UnitY);
    }
}
