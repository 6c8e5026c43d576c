namespace PexloGames;

/// <summary>Fits a collider around all widgets below an object, so that they can be clicked as one.</summary>
public sealed class BoxColliderResizer : Component
{
    [ByName]
    public void Resize() => (Object.Get<WidgetCollider>() ?? Object.Add<WidgetCollider>()).Fit();

    protected override void OnEnabled() => Resize();
}
