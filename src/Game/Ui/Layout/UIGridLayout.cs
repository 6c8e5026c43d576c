namespace PexloGames;

[SceneKit]
public enum LayoutOptions { Both, UseHeight, UseWidth, RemoveSpace }

/// <summary>Holds the layout that an object asks for.</summary>
[SceneKit]
public sealed class UIGridLayout : Component
{
    public LayoutOptions layout;
    public float spaceToRemove;
}
