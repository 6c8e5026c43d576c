namespace PexloGames;

/// <summary>Parts of the interface that others look up here.</summary>
public sealed class UIElementContainer : Component
{
    public List<SceneObject> UIElements = [];
}
