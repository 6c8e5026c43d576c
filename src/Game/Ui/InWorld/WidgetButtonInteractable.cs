namespace PexloGames;

/// <summary>Lets the player click a button that stands in the world.</summary>
[SceneKit]
public sealed class WidgetButtonInteractable : Component, IRaycastInteractable
{
    public void OnInteraction() => Pointer.Click(Object);
}
