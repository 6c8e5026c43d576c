namespace PexloGames;

public enum LayoutOptions { Both, UseHeight, UseWidth, RemoveSpace }

/// <summary>Holds the layout that an object asks for.</summary>
public sealed class UIGridLayout : Component
{
    public LayoutOptions layout;
    public float spaceToRemove;
}
