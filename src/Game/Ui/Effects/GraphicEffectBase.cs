namespace PexloGames;

/// <summary>The base of effects that need to know when a grid has moved their object.</summary>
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
