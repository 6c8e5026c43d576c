namespace PexloGames;

public enum LayoutOptions { Both, UseHeight, UseWidth, RemoveSpace }

/// <summary>Says how an object wants to be laid out.</summary>
public sealed class UIGridLayout : Component
{
    public LayoutOptions layout;
    public float spaceToRemove;
}
