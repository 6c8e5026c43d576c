namespace PexloGames;

/// <summary>Holds parts of the interface for other components.</summary>
public sealed class UIElementContainer : Component
{
    public List<SceneObject> UIElements = [];
}
