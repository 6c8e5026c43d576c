/*
 * Sells the option that is selected on the current tab for gems. OnGemUnlockPressed picks it, and
 * the two purchase methods hand Buy one callback that unlocks it and one that puts it on. The
 * second runs only after the payment: it logs the purchase, makes the option the last owned one
 * and refreshes the tab.
 */
using static PexloGames.AppearanceDatabaseSO;

namespace PexloGames;

public sealed partial class CharacterAppearanceUI
{
    void OnGemUnlockPressed()
    {
        if (InStartScene)
        {
            Tell.Player("Sorry, you'll have to wait till you pass the tutorial to buy this");
            return;
        }
        // The skintone tab has no case here, and a tab whose selection is null matches none, so
        // the press then does nothing.
        switch (tabSwitcher.CurrentTabIndex)
        {
            case HAIR_STYLE_TAB_INDEX when currentlySelectedHairStyle is { } style:
                ProcessAppearanceOptionGemPurchase("HairStyle", style.name, style, () => previousSelectedUnlockedHairStyle = style);
                break;
            case HAIR_COLOUR_TAB_INDEX when currentlySelectedHairColor is { } colour:
                ProcessAppearanceOptionGemPurchase("HairColor", colour.name, colour, () => previousSelectedUnlockedHairColor = colour);
                break;
            case OUTFIT_TAB_INDEX when currentlySelectedOutfit is { } outfit:
                ProcessAppearanceOptionGemPurchase("Outfit", outfit.name, outfit, () => previousSelectedUnlockedOutfit = outfit);
                break;
            case COMPANION_TAB_INDEX when currentlySelectedCompanion.Alive() is { } companion:
                ProcessCompanionGemPurchase(companion);
                break;
        }
    }

    void ProcessAppearanceOptionGemPurchase(string type, string name, IAppearanceOption selectedOption, Action assignPreviouslySelectedUnlockOption) =>
        Buy(selectedOption.GemCost, () => UnlockAccessory(selectedOption), () =>
    {
        SocialNetworkAppEventLogger.LogOutfitPurchase(type, name, selectedOption.GemCost);
        AnalyticsEventLogger.LogOutfitPurchase(type, name, selectedOption.GemCost);
        // Has to come before RefreshContent, which dresses the person in the previousSelected
        // options and would otherwise put the old one back on.
        assignPreviouslySelectedUnlockOption();
        RefreshContent(tabSwitcher.CurrentTabIndex);
    });

    void ProcessCompanionGemPurchase(Companion companion) => Buy(companion.gemCost, companion.Unlock, () =>
    {
        SocialNetworkAppEventLogger.LogCompanionPurchase(companion.Object.Name, companion.gemCost);
        AnalyticsEventLogger.LogCompanionPurchase(companion.Object.Name, companion.gemCost);
        CompanionManager.SetSelectedCompanion(companion);
        // The companion handed in is the copy shown on a card, while the field holds templates.
        previousSelectedUnlockedCompanion = TemplateOf(companion);
        RefreshContent(tabSwitcher.CurrentTabIndex);
    });

    static void Buy(int price, Action unlock, Action wear)
    {
        var gems = SupplyContainer.Instance.Gems;
        Confirmation.AskIfDear(gems, price, () =>
        {
            // The unlocking goes along with the payment; if Pay returns false, nothing is logged
            // or worn.
            if (!Till.Pay(gems, price, unlock))
            {
                OversightModel.Instance.ShowInfo("Not enough gems!");
                return;
            }
            SoundManager.Instance?.PlaySpendGems();
            wear();
        });
    }
}
