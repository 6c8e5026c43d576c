namespace PexloGames;

/// <summary>Leads to a page of the shop, or to the egg of a dinosaur.</summary>
[Unfinished("it leads to no page, only to the shop")]
public sealed class OpenShopButton : Component
{
    public void SetSelectedDinoInShop(CharacterData characterData, int evolution) { }

    protected override void OnStarted() => Object.Get<Button>()?.Clicks.Set(() => MainSceneUIManager.Instance?.ChangeView(ViewNames.MenuShop));
}
