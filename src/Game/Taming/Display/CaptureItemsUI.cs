/*
 * Makes one button for each canister that craftableContainer lists, and turns a click into
 * OnCaptureItemSelected with that canister; RefreshButtonStates only passes the selection on to
 * the buttons that Populate has made.
 */
namespace PexloGames;

/// <summary>The list of capture canisters, simplest first. The player chooses the one that he throws.</summary>
public sealed class CaptureItemsUI : Component
{
    public Grid captureItemGrid = null!;
    public Template captureItemButtonPrefab = null!;
    public CraftableContainer craftableContainer = null!;

    readonly List<TamingItemButton> captureItemButtons = [];

    public Signal<CraftableItem> OnCaptureItemSelected { get; } = new();

    public CraftableItem[] captureItems => craftableContainer.tamingItems;

    /// <summary>Creates the buttons again.</summary>
    public void Populate()
    {
        foreach (var button in captureItemButtons) Objects.Destroy(button.Object);
        captureItemButtons.Clear();
        foreach (var item in captureItems)
        {
            var button = Interface.AddChild(captureItemGrid.Object, captureItemButtonPrefab).Get<TamingItemButton>()!;
            button.SetTamingItem(item);
            // The handler captures the item of its own pass through the loop, so the signal
            // carries the canister that was given to this button.
            button.Button.Clicks.Set(() => OnCaptureItemSelected.Raise(item));
            captureItemButtons.Add(button);
        }
        captureItemGrid.Reposition();
    }

    public void RefreshButtonStates(CraftableItem? selected)
    {
        foreach (var button in captureItemButtons) button.RefreshButtonState(selected);
    }
}
