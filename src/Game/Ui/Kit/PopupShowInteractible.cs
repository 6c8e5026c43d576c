namespace PexloGames;

/// <summary>An object in the world that opens a popup when the player clicks it.</summary>
public sealed class PopupShowInteractible : Component, IRaycastInteractable
{
    public POPUPS popupToShow;

    public void OnInteraction()
    {
        if (Enabled) PopupReferenceContainer.Instance?.ShowPopup(popupToShow);
    }
}
