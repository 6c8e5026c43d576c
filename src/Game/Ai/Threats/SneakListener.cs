namespace PexloGames;

/// <summary>Tells when the dinosaur beside it catches sight of a player, and when it sees nobody any more.</summary>
public sealed class SneakListener : Component
{
    public AngleBasedDetection angleBasedDetection = null!;

    /// <summary>Whom it saw last; he may have left the game since.</summary>
    SceneObject target = null!;
    bool sees;

    /// <summary>A look that goes straight from one player to another is neither.</summary>
    public event EventHandler<SceneObject>? OnTargetVisible, OnTargetLost;

    protected override void Tick()
    {
        bool saw = sees;
        sees = angleBasedDetection.Target is not null;
        target = angleBasedDetection.Target ?? target;
        if (sees != saw) (sees ? OnTargetVisible : OnTargetLost)?.Invoke(this, target);
    }
}
