namespace PexloGames;

/// <summary>Moves a widget into the place of a neighbour who is not there.</summary>
public sealed class ClosesGap : Component
{
    public Widget moved = null!;
    public SceneObject neighbour = null!;

    /// <summary>How far it moves to the right while the neighbour does not show.</summary>
    public float way;

    protected override void Tick() => moved.x = neighbour.ActiveSelf ? 0 : way;
}
