/*
 * Maps keys to popup windows and offers itself as the game's instance, so that
 * PopupShowInteractible needs only a key.
 */
namespace PexloGames;

/// <summary>Opens popups by their key.</summary>
public sealed class PopupReferenceContainer : Component
{
    static readonly PerGame<PopupReferenceContainer?> instance = new(() => null);

    public PopupDictionary popupDictionary = [];

    public static PopupReferenceContainer? Instance => instance.Value.Alive();

    [ByName]
    public void ShowPopup(POPUPS popup)
    {
        // A missing key and a destroyed window both end in the error.
        if (popupDictionary.GetValueOrDefault(popup).Alive() is { } window) window.Show();
        else Debug.LogError($"No entry for key {popup}", this);
    }

    protected override void OnCreated() => instance.Value = this;
}
