namespace PexloGames;

/// <summary>Holds parts of the interface for other components.</summary>
[SceneKit]
public sealed class UIElementContainer : Component
{
    public List<SceneObject> UIElements = [];
}
