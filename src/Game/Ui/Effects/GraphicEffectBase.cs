namespace PexloGames;

/// <summary>An effect that hears when the grid around it puts things elsewhere.</summary>
public abstract class GraphicEffectBase : Component
{
    Grid? grid;

    protected virtual void OnGridReposition() { }

    protected override void OnCreated()
    {
        grid = Object.GetAbove<Grid>();
        grid.Alive()?.Repositioned.Add(OnGridReposition);
    }

    protected override void OnDestroyed() => grid.Alive()?.Repositioned.Remove(OnGridReposition);
}
