namespace PexloGames;

/// <summary>Opens a page of the shop. With a dinosaur, it shows the egg from which that one hatches.</summary>
public sealed partial class OpenShopButton : Component
{
    public ShopPageType typeToOpen = ShopPageType.Eggs;

    CharacterData? selectedDinoFromShop;
    int selectedDinoEvoLevel = 1;

    static ShopUI? shopPopup => Objects.First<ShopUI>().Alive();

    Button? button => Object.Get<Button>().Alive();

    public void SetSelectedDinoInShop(CharacterData species, int evoLevel)
    {
        selectedDinoFromShop = species;
        selectedDinoEvoLevel = evoLevel;
    }

    [ByName] public void ShowShopPage() => shopPopup?.ShowPage(typeToOpen, clearPreviousPopup: false, selectedDinoFromShop, selectedDinoEvoLevel);

    protected override void OnStarted() => button?.Clicks.Set(ShowShopPage);
}
