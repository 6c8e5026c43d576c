namespace PexloGames;

/// <summary>Follows the position of another object but not its rotation and scale.</summary>
public sealed class ParentlessMatchTransform : Component
{
    public SceneObject? target;

    public void SetTarget(SceneObject? targetTransform) => target = targetTransform;

    protected override void Tick()
    {
        if (target.Alive() is { } alive) Object.Position = alive.Position;
    }
}
