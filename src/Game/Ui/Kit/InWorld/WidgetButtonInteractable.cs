namespace PexloGames;

/// <summary>Lets the player click a button that stands in the world.</summary>
public sealed class WidgetButtonInteractable : Component, IRaycastInteractable
{
    public void OnInteraction() => Pointer.Click(Object);
}
