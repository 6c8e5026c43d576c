namespace PexloGames;

/// <summary>Moves a widget into the place of its neighbour while that one is hidden.</summary>
public sealed class ClosesGap : Component
{
    public Widget moved = null!;
    public SceneObject neighbour = null!;

    /// <summary>The distance to the right.</summary>
    public float way;

    protected override void Tick() => moved.x = neighbour.ActiveSelf ? 0 : way;
}
