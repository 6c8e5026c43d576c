/*
 * Opens one shop page when the button on the same object is clicked. A caller may first store a
 * dinosaur and its level, which ShowShopPage then passes on with the page type.
 */
namespace PexloGames;

/// <summary>Leads to a page of the shop, or to the egg of a dinosaur.</summary>
public sealed class OpenShopButton : Component
{
    public ShopPageType typeToOpen = ShopPageType.Eggs;

    CharacterData? selectedDinoFromShop;
    int selectedDinoEvoLevel = 1;

    /// <summary>
    /// Looked up at each use, so a click does nothing while there is no ShopUI.
    /// </summary>
    static ShopUI? shopPopup => Objects.First<ShopUI>().Alive();

    Button? button => Object.Get<Button>().Alive();

    public void SetSelectedDinoInShop(CharacterData species, int evoLevel) => (selectedDinoFromShop, selectedDinoEvoLevel) = (species, evoLevel);

    [ByName] public void ShowShopPage() => shopPopup?.ShowPage(typeToOpen, clearPreviousPopup: false, selectedDinoFromShop, selectedDinoEvoLevel);

    [ByName] public void Disable() => button.ToggleClickability(false);
    [ByName] public void Enable() => button.ToggleClickability(true);

    protected override void OnStarted() => button?.Clicks.Set(ShowShopPage);
}
