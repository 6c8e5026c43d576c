namespace PexloGames;

/// <summary>Raises events when the dinosaur beside it sees a player and when it has lost him.</summary>
public sealed class SneakListener : Component
{
    public AngleBasedDetection angleBasedDetection = null!;

    /// <summary>The last player it saw, who may have left the game.</summary>
    SceneObject target = null!;
    bool sees;

    /// <summary>Neither is raised if the dinosaur's attention changes from one player directly to another.</summary>
    public Signal<object?, SceneObject> OnTargetVisible { get; } = new();
    public Signal<object?, SceneObject> OnTargetLost { get; } = new();

    protected override void Tick()
    {
        bool saw = sees;
        sees = angleBasedDetection.Target is not null;
        target = angleBasedDetection.Target ?? target;
        if (sees != saw) (sees ? OnTargetVisible : OnTargetLost).Raise(this, target);
    }
}
