/*
 * Locks or unlocks the buttons that open the shop's pages, passing over the pages in
 * CurrencyAndShop one by one.
 */
namespace PexloGames;

public partial class ShopUI
{
    [ByName] public void LockTabs() => ToggleTabs(false);
    [ByName] public void UnlockTabs() => ToggleTabs(true);

    void ToggleTabs(bool clickable)
    {
        foreach (var page in CurrencyAndShop.Values)
        {
            if (clickable) page.EnableOpenShopButton();
            else page.DisableOpenShopButton();
        }
    }
}
