namespace PexloGames;

/// <summary>The shop: a row of tabs and the open page. It opens with the first page unless another one is asked for.</summary>
public sealed partial class ShopUI : UIParent
{
    const float popupLeaveSeconds = 0.25f, layoutSeconds = 0.3f, eggAppearSeconds = 0.4f, eggScrollSeconds = 1;

    /// <summary>The order is that of the tabs.</summary>
    public ShopCurrencies CurrencyAndShop = new();
    public SortAllThings sorter = null!;
    public EggStore eggStore = null!;
    public ShopPageType firstPage = ShopPageType.Eggs;

    ShopPageType pageToShow;

    /// <summary>Raised with the page that was opened.</summary>
    public Signal<Store> OnPageChange { get; } = new();

    /// <summary>Opens a page. The page of eggs begins with the egg from which the dinosaur hatches, or with the best that the player can pay.</summary>
    public void ShowPage(ShopPageType type, bool clearPreviousPopup, CharacterData? characterSelected, int evoLevel)
    {
        pageToShow = type; // before the view shows: it must not open the first page as well
        MainSceneUIManager.Instance?.ChangeView(ViewNames.MenuShop);
        if (clearPreviousPopup) MainSceneUIManager.Instance?.ClearAllPopups();
        Start(DelayToShowPage(clearPreviousPopup ? popupLeaveSeconds : 0, type, characterSelected, evoLevel));
    }

    /// <summary>Opens the page of packs and scrolls to this one.</summary>
    public void ShowPackPage(PackOffer packOffer)
    {
        if (CurrencyAndShop.GetValueOrDefault(ShopPageType.Pack) is not PackStore packs) return;

        Hear(packs.OnBuild, ScrollToPack);
        ShowPage(ShopPageType.Pack, clearPreviousPopup: false, null, 1);

        void ScrollToPack(Store page)
        {
            Unhear(page.OnBuild, ScrollToPack);
            packs.ScrollToPack(packOffer);
        }
    }

    /// <summary>The index of the egg from which this dinosaur is most likely to hatch. 0 is the rarest egg.</summary>
    public int GetEggIndexBasedOnDino(CharacterData species, int evoLevel) => eggStore.GetEggIndexBasedOnDino(species, evoLevel);

    public override void ShowChildren()
    {
        base.ShowChildren();
        if (pageToShow == ShopPageType.None) ShowPage(firstPage, clearPreviousPopup: false, null, 1);
        pageToShow = ShopPageType.None;
    }

    public override void HideChildren()
    {
        eggStore.DestroyDinoPreviews();
        eggStore.HideChances();
        base.HideChildren();
        pageToShow = ShopPageType.None;
    }

    protected override void OnCreated()
    {
        foreach (var page in CurrencyAndShop.Values) Hear(OnPageChange, page.RefreshTab);
    }

    /// <summary>Waits in real time, because the game may be paused.</summary>
    IEnumerator<Wait> DelayToShowPage(float delayTime, ShopPageType type, CharacterData? characterSelected, int evoLevel)
    {
        var page = CurrencyAndShop[type];
        page.Build();
        OnPageChange.Raise(page);
        yield return Wait.RealSeconds(delayTime);

        if (MainSceneUIManager.Instance is not null && !PlayerScreen.IsShowingView(ViewNames.MenuShop)) yield break; // he has left meanwhile
        sorter.ResetScrolls();
        Show();
        int egg = type != ShopPageType.Eggs ? -1 : characterSelected is null ? eggStore.DearestInReach : GetEggIndexBasedOnDino(characterSelected, evoLevel);
        if (characterSelected is null) After(Wait.RealSeconds(layoutSeconds), () => sorter.Sort());
        if (egg < 0 || eggStore.GetEggStorePanelsCenterOnChildComponent() is not { } middle) yield break;

        var panel = eggStore.eggShopPanels[egg];
        if (characterSelected is not null) panel.SetDinoToInitiallyPreview(characterSelected, evoLevel);
        middle.Enabled = true;
        yield return Wait.RealSeconds(eggAppearSeconds);
        middle.CentreOn(panel.Object);
        yield return Wait.RealSeconds(eggScrollSeconds);
        middle.Enabled = false;
    }
}
