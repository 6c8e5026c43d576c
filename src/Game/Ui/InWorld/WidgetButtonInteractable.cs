namespace PexloGames;

/// <summary>A button that stands in the world: a tap on it there counts as a click.</summary>
public sealed class WidgetButtonInteractable : Component, IRaycastInteractable
{
    public void OnInteraction() => Pointer.Click(Object);
}
