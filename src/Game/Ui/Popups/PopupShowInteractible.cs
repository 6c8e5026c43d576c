namespace PexloGames;

/// <summary>A thing of the world that opens a popup when the player taps it.</summary>
public sealed class PopupShowInteractible : Component, IRaycastInteractable
{
    public POPUPS popupToShow;

    public void OnInteraction()
    {
        if (Enabled) PopupReferenceContainer.Instance?.ShowPopup(popupToShow);
    }
}
