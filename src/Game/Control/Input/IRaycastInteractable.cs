namespace PexloGames;

/// <summary>An object in the world that reacts to clicks.</summary>
public interface IRaycastInteractable
{
    void OnInteraction();
}
