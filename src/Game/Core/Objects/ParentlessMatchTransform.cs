namespace PexloGames;

/// <summary>Stays where another object is without being turned or scaled with it.</summary>
public sealed class ParentlessMatchTransform : Component
{
    public SceneObject? target;

    public void SetTarget(SceneObject? targetTransform) => target = targetTransform;

    protected override void Tick()
    {
        if (target.Alive() is { } alive) Object.Position = alive.Position;
    }
}
