namespace PexloGames;

/// <summary>Something in the world that answers a tap.</summary>
public interface IRaycastInteractable
{
    void OnInteraction();
}
