namespace PexloGames;

/// <summary>Lets all widgets below an object be touched as one.</summary>
public sealed class BoxColliderResizer : Component
{
    [ByName]
    public void Resize() => (Object.Get<WidgetCollider>() ?? Object.Add<WidgetCollider>()).Fit();
}
